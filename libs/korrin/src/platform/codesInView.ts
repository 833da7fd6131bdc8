import { useEffect, useEffectEvent, useRef } from 'react';

export type CodeKind = 'qr' | 'code-128' | 'code-39';

export interface Code {
  text: string;
  kind: CodeKind;
}

const GONE_AFTER = 1000;
const LOOK_EVERY = 250;

/**
 * Cameras tell of each code by itself, many times a second, and of none once it has gone. This gathers what is in the picture
 * and tells when that changes. While the camera rests, everything stays as it was.
 */
export const useCodesInView = (isActive: boolean, onCodes: (codes: Code[]) => void) => {
  const held = useRef(new Map<string, Code & { seenAt: number }>());
  const tell = () => onCodes([...held.current.values()].map(({ text, kind }) => ({ text, kind })));
  const tellOfLoss = useEffectEvent(tell);

  useEffect(() => {
    if (!isActive) return;
    const codes = held.current;
    for (const code of codes.values()) code.seenAt = Date.now();
    const timer = setInterval(() => {
      const gone = [...codes.values()].filter(({ seenAt }) => Date.now() - seenAt > GONE_AFTER);
      for (const { text } of gone) codes.delete(text);
      if (gone.length > 0) tellOfLoss();
    }, LOOK_EVERY);
    return () => clearInterval(timer);
  }, [isActive]);

  return (text: string, kind: CodeKind): void => {
    const isNew = !held.current.has(text);
    held.current.set(text, { text, kind, seenAt: Date.now() });
    if (isNew) tell();
  };
};

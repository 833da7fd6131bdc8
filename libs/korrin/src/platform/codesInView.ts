import { useEffect, useEffectEvent, useRef } from 'react';

export type CodeKind = 'qr' | 'code-128' | 'code-39';

export interface Code {
  text: string;
  kind: CodeKind;
}

const GONE_AFTER = 1000;
const LOOK_EVERY = 250;

/**
 * A camera reports each code separately, many times a second, and never reports that a code has gone. This hook collects the
 * codes in the picture, and calls `onCodes` when they change. While the camera is paused, the collected codes stay.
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

import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton, CloseButton } from '@korrin/components/headerButtons';
import { useEditor } from '@korrin/components/useEditor';
import { TRAFFIC_SHAPING_LIMIT_VALUES } from '@korrin/domain/shaping';
import { kilobitsToMebibitsInt } from '@korrin/domain/traffic';

interface LimitEditorOptions {
  /** The limit to change, in bits per second; `undefined` for a new limit. */
  limit: number | undefined;
  /** Returns an error text if a limit, in bits per second, isn't possible. */
  check?: (limit: number) => string | undefined;
  /** Called with the limit in the cloud's units. */
  save: (limit: number) => Promise<unknown>;
}

/** The editor, with its header, of a screen that sets one limit. */
export const useLimitEditor = ({ limit, check, save }: LimitEditorOptions) => {
  const isNew = limit === undefined;
  const held = isNew ? 0 : TRAFFIC_SHAPING_LIMIT_VALUES.indexOf(limit);
  // For a limit that the slider doesn't have, the slider starts at the lowest step.
  const isOther = held < 0;
  const editor = useEditor({
    stored: { position: Math.max(held, 0) },
    savesUnchanged: isNew || isOther,
    check: ({ position }) => check?.(TRAFFIC_SHAPING_LIMIT_VALUES[position]),
    save: ({ position }) => save(kilobitsToMebibitsInt(TRAFFIC_SHAPING_LIMIT_VALUES[position])),
  });
  const isChanged = !isNew && (isOther || editor.isChanged);
  useEditorHeader({ ...editor, isChanged }, { LeaveButton: isNew || isChanged ? CancelButton : CloseButton });
  return {
    editor,
    position: editor.draft?.position ?? 0,
    setPosition: (position: number) => editor.edit({ position }),
  };
};

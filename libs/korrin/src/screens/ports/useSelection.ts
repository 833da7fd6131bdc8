import { useEditor } from '@korrin/components/useEditor';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

type Value = string | number;

export interface SelectionParams {
  title: string;
  description?: string;
  options: readonly { label: string; value: Value; sublabel?: string }[];
  initialValue?: Value | null;
  /** Called when the choice is saved. */
  onSelect?(value: Value): void;
}

/** A number and its text are the same choice. */
const textOf = (value: Value | null | undefined) => (value === undefined || value === null ? '' : `${value}`);

/** The state of a selection screen, to be passed to `useEditorHeader`. */
export const useSelection = ({ title, initialValue = null, onSelect }: SelectionParams) => {
  const navigation = useNavigation();
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  const editor = useEditor<{ value: Value | null }>({
    stored: { value: initialValue },
    save: async ({ value }) => {
      if (value !== null) onSelect?.(value);
    },
  });
  const value = editor.draft?.value;
  const isChanged = textOf(value) !== textOf(initialValue);
  return {
    ...editor,
    value,
    select: (next: Value) => editor.edit({ value: next }),
    isChanged,
    canSave: isChanged && !editor.isSaving,
  };
};

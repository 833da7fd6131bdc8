import { InputModal, type InputModalAlert } from '@korrin/components/InputModal';
import { showFailure } from '@korrin/domain/dialogs';
import { GeneralStatus } from '@korrin/domain/enums';
import { failureText } from '@korrin/domain/failures';
import { useRef, useState } from 'react';

interface SettingPromptProps {
  title: string;
  isOpen: boolean;
  onClose: () => void;
  /** The text in the field each time the prompt opens. */
  stored: string;
  save: (text: string) => Promise<unknown>;
  autoCapitalize?: 'none' | 'sentences';
}

/** Asks for the new text of a setting. If saving fails, the prompt stays open and shows why. */
export const SettingPrompt = ({
  title,
  isOpen,
  onClose,
  stored,
  save,
  autoCapitalize,
}: SettingPromptProps) => {
  const [text, setText] = useState(stored);
  const [alert, setAlert] = useState<InputModalAlert | null>(null);
  const [isSaving, setIsSaving] = useState(false);
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    setText(stored);
    setAlert(null);
    setIsSaving(false);
  }

  /** How often the prompt was closed. The user may close it while it saves, and open it again before the response arrives. */
  const closings = useRef(0);
  const close = () => {
    closings.current += 1;
    onClose();
  };
  const submit = async () => {
    const before = closings.current;
    setIsSaving(true);
    setAlert(null);
    try {
      await save(text);
      if (before === closings.current) close();
    } catch (failure) {
      if (before !== closings.current) return showFailure(failure);
      setIsSaving(false);
      setAlert({ status: GeneralStatus.bad, message: failureText(failure) });
    }
  };

  return (
    <InputModal
      autoFocus
      visible={isOpen}
      title={title}
      value={text}
      alert={alert}
      loading={isSaving}
      autoCapitalize={autoCapitalize}
      onChangeText={(typed) => {
        setText(typed);
        setAlert(null);
      }}
      onPrimaryPress={submit}
      onSubmitEditing={submit}
      onExit={close}
    />
  );
};

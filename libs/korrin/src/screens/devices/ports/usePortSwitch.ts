import { ResponseError } from '@korrin/api/request';
import { useTask } from '@korrin/components/useTask';
import { showToast } from '@korrin/design/toast';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';

interface PortSwitch {
  /** As the port has it. */
  stored: boolean | undefined;
  save: (isOn: boolean) => Promise<unknown>;
  /** What is said once it is saved. */
  said: (isOn: boolean) => string;
}

/** A switch that is saved as soon as it is moved, and moves back when that fails. Its result is for a `Toggle`. */
export const usePortSwitch = ({ stored = false, save, said }: PortSwitch) => {
  const [checked, setChecked] = useState(stored);
  const [seen, setSeen] = useState(stored);
  // The port's other editor, or somebody else, may have changed it.
  if (stored !== seen) {
    setSeen(stored);
    setChecked(stored);
  }
  const saving = useTask(
    async (isOn: boolean) => {
      setChecked(isOn);
      await save(isOn);
      showToast(said(isOn));
    },
    (failure) => {
      setChecked(checked);
      if (isSessionEnd(failure)) return;
      const isReadOnly = failure instanceof ResponseError && failure.isReadOnly;
      showToast(isReadOnly ? failureText(failure) : I18n.t('PORTS.SETTINGS.PROBLEM'));
    },
  );
  return { checked, onValueChange: (isOn: boolean) => void saving.run(isOn) };
};

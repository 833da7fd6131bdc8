import { ResponseError } from '@korrin/api/request';
import { useTask } from '@korrin/components/useTask';
import { showToast } from '@korrin/design/toast';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';

interface PortSwitch {
  /** The port's current setting. */
  stored: boolean | undefined;
  save: (isOn: boolean) => Promise<unknown>;
  /** Returns the text of the toast after saving. */
  said: (isOn: boolean) => string;
}

/** Returns the props of a `Toggle` that saves each change at once, and switches back if that fails. */
export const usePortSwitch = ({ stored = false, save, said }: PortSwitch) => {
  const [checked, setChecked] = useState(stored);
  const [seen, setSeen] = useState(stored);
  // The setting may have been changed on another screen, or by another administrator.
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

import { showToast } from '@korrin/design/toast';
import { I18n } from '@korrin/i18n/translator';
import { useRef, useState } from 'react';

interface PortSwitch {
  /** As the port has it when its screen opens. */
  stored: boolean | undefined;
  save: (isOn: boolean) => Promise<unknown>;
  /** What is said once it is saved. */
  said: (isOn: boolean) => string;
}

/** A switch that is saved as soon as it is moved, and moves back when that fails. Its result is for a `Toggle`. */
export const usePortSwitch = ({ stored = false, save, said }: PortSwitch) => {
  const [checked, setChecked] = useState(stored);
  const isSaving = useRef(false);
  const onValueChange = async (isOn: boolean) => {
    if (isSaving.current) return;
    isSaving.current = true;
    setChecked(isOn);
    try {
      await save(isOn);
      showToast(said(isOn));
    } catch {
      setChecked(checked);
      showToast(I18n.t('PORTS.SETTINGS.PROBLEM'));
    }
    isSaving.current = false;
  };
  return { checked, onValueChange };
};

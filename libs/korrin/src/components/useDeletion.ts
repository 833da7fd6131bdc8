import { showFailure } from '@korrin/domain/dialogs';
import { useNavigation } from '@react-navigation/native';
import { useRef, useState } from 'react';

/** Deletes what a screen edits, once, and closes the screen. A failure is told, and the screen stays. */
export const useDeletion = (remove: () => Promise<unknown>) => {
  const navigation = useNavigation();
  const isBusy = useRef(false);
  const [isDeleting, setIsDeleting] = useState(false);
  const run = async () => {
    if (isBusy.current) return;
    isBusy.current = true;
    setIsDeleting(true);
    try {
      await remove();
      if (navigation.isFocused()) navigation.goBack();
    } catch (reason) {
      isBusy.current = false;
      setIsDeleting(false);
      await showFailure(reason);
    }
  };
  return { isDeleting, remove: () => void run() };
};

import { useNavigation } from '@react-navigation/native';
import { useRef } from 'react';
import { useTask } from './useTask';

/** Deletes what a screen edits and closes the screen. After a failure, the screen stays open. */
export const useDeletion = (remove: () => Promise<unknown>) => {
  const navigation = useNavigation();
  // The screen can still be pressed while it slides away.
  const isGone = useRef(false);
  const deletion = useTask(async () => {
    if (isGone.current) return;
    await remove();
    isGone.current = true;
    if (navigation.isFocused()) navigation.goBack();
  });
  return { isDeleting: deletion.isPending, remove: () => void deletion.run() };
};

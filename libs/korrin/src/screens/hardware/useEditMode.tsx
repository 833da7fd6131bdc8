import { DoneButton, EditButton } from '@korrin/components/headerButtons';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { useLayoutEffect, useState } from 'react';

/** Puts Close, and Edit or Done, into the header of a list. Tells whether its rows can be deleted. */
export const useEditMode = (): boolean => {
  const navigation = useCloseButton({ side: 'headerLeft' });
  const [isEditing, setIsEditing] = useState(false);
  useLayoutEffect(() => {
    const Button = isEditing ? DoneButton : EditButton;
    navigation.setOptions({ headerRight: () => <Button onPress={() => setIsEditing(!isEditing)} /> });
  }, [navigation, isEditing]);
  return isEditing;
};

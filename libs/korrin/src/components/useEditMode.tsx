import { useLayoutEffect, useState } from 'react';
import { LayoutAnimation } from 'react-native';
import { DoneButton, EditButton } from './headerButtons';
import { useCloseButton } from './useCloseButton';

/**
 * Puts Edit or Done into the header of a list, and Close unless it has a way back. Tells whether its rows can be deleted.
 */
export const useEditMode = ({ hasClose = true } = {}): boolean => {
  const navigation = useCloseButton({ side: 'headerLeft', isShown: hasClose });
  const [isEditing, setIsEditing] = useState(false);
  useLayoutEffect(() => {
    const Button = isEditing ? DoneButton : EditButton;
    const toggle = () => {
      LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
      setIsEditing(!isEditing);
    };
    navigation.setOptions({ headerRight: () => <Button onPress={toggle} /> });
  }, [navigation, isEditing]);
  return isEditing;
};

import { useLayoutEffect, useState } from 'react';
import { LayoutAnimation } from 'react-native';
import { DoneButton, EditButton } from './headerButtons';
import { useCloseButton } from './useCloseButton';

/** Adds Edit or Done to the header of a list, and Close if `hasClose` is true. Returns whether the rows can be deleted now. */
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

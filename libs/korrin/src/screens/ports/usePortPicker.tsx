import { TextButton } from '@korrin/components/headerButtons';
import { useScreenNavigation } from '@korrin/components/navigation';
import { I18n } from '@korrin/i18n/translator';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { LayoutAnimation } from 'react-native';

/**
 * Lets the user pick ports of a list to edit them. A button in the header starts the selection. After a port is picked, pressing
 * the same button opens the editor.
 */
export const usePortPicker = <Port,>(openEditor: (ports: readonly Port[]) => void) => {
  const navigation = useScreenNavigation();
  const [selectMode, setSelectMode] = useState(false);
  const [picked, setPicked] = useState<readonly Port[]>([]);
  const count = picked.length;

  const press = useEffectEvent(() => {
    if (count > 0) return openEditor(picked);
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setSelectMode(!selectMode);
  });
  useLayoutEffect(() => {
    const settings = I18n.t('SETTINGS_WORD');
    const selecting = count > 0 ? `${settings} (${count})` : I18n.t('CANCEL');
    navigation.setOptions({
      headerRight: () => <TextButton title={selectMode ? selecting : settings} onPress={() => press()} />,
    });
  }, [navigation, selectMode, count]);

  return { selectMode, picked, setPicked };
};

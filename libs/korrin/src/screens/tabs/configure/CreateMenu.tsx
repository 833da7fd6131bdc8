/*
 * Puts a plus button into the header of the screen that renders it, and draws a sheet with a
 * button for each choice. The header is drawn by the navigator and the sheet by the screen, so the
 * two share only the `sheet` ref: the plus presents the sheet, and cancelling or choosing
 * dismisses it.
 */
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { I18n } from '@korrin/i18n/translator';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useRef } from 'react';

interface CreateMenuProps {
  /**
   * The titles also serve as React keys, so they must differ within one menu.
   */
  choices: readonly { title: string; onPress: () => void }[];
}

/** The plus in the header of a settings screen, and the sheet that it opens. */
export const CreateMenu = ({ choices }: CreateMenuProps) => {
  const navigation = useNavigation();
  const sheet = useRef<BottomSheetMethods>(null);
  const close = () => sheet.current?.dismiss();
  // A layout effect sets the button before the screen is painted. It needn't run again when
  // `choices` change, because the header reads the ref only when pressed, and the choices are
  // drawn in the sheet.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <Box paddingRight="sm">
          <Button.Icon
            icon="Plus"
            color="inverse.text.base"
            aria-label={I18n.t('ADD')}
            onPress={() => sheet.current?.present()}
          />
        </Box>
      ),
    });
  }, [navigation]);
  return (
    <ContentSheet ref={sheet}>
      <BottomSheet.Header title={I18n.t('CONFIGURE.CREATE.ACTION_SHEET_TITLE')} onCancelPress={close} />
      <BottomSheet.Content>
        <Box gap="md">
          {choices.map(({ title, onPress }) => (
            <Button
              key={title}
              kind="tertiary"
              text={title}
              onPress={() => {
                // Dismissed first, so that the sheet isn't left open over a screen to which
                // `onPress` navigates.
                close();
                onPress();
              }}
            />
          ))}
        </Box>
      </BottomSheet.Content>
    </ContentSheet>
  );
};

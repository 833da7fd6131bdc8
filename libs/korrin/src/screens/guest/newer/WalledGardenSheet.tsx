/*
 * Takes one address in a bottom sheet, checks it, and hands it to the caller through `onEnter`. It
 * saves nothing itself. A refused address keeps the sheet open with the text in place, so that it
 * can be corrected, while an accepted or empty one closes the sheet.
 */
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { useBottomSheetModalMethods } from '@korrin/design/BottomSheet/shared';
import { Card } from '@korrin/design/Card';
import { Input } from '@korrin/design/Input';
import { Notification } from '@korrin/design/Notification';
import { Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { type Ref, useRef, useState } from 'react';
import { validateWalledGardenRange } from '../splashState';

const t = makeTranslator({ scope: 'EXTERNALLY_HOSTED_SCREEN.WALLED_GARDEN' });

interface WalledGardenSheetProps {
  ref?: Ref<BottomSheetMethods>;
  /**
   * Receives the trimmed address, and isn't called for an empty field. Duplicates are left to the
   * caller.
   */
  onEnter: (address: string) => void;
}

/** Asks for an address that guests can reach before they are let in. */
export const WalledGardenSheet = ({ ref, onEnter }: WalledGardenSheetProps) => {
  // `close` needs a ref of its own to dismiss the sheet; the hook below links it with the caller's
  // `ref`, through which the sheet is presented.
  const sheet = useRef<BottomSheetMethods>(null);
  useBottomSheetModalMethods(ref, sheet);
  const [address, setAddress] = useState('');
  const [isRefused, setIsRefused] = useState(false);

  // Clears the state as well, because the component stays mounted after the sheet is dismissed and
  // would otherwise reopen with the old text and error.
  const close = () => {
    setAddress('');
    setIsRefused(false);
    sheet.current?.dismiss();
  };
  const enter = () => {
    if (address && validateWalledGardenRange(address)) return setIsRefused(true);
    if (address) onEnter(address.trim());
    close();
  };
  // The header's reset button serves as the button that confirms the address.
  return (
    <BottomSheet.Modal ref={sheet} index={0} snapPoints={['CONTENT_HEIGHT']}>
      <BottomSheet.Header
        title={t('TITLE')}
        cancelLabel={I18n.t('CANCEL')}
        onCancelPress={close}
        resetLabel={t('ENTER')}
        onResetPress={enter}
      />
      <BottomSheet.Content>
        <Card>
          {isRefused && (
            <Notification.Inline
              status="negative"
              message={t('ERROR')}
              onDismiss={() => setIsRefused(false)}
            />
          )}
          <Text size="p3">{t('DESCRIPTION')}</Text>
          <Input
            aria-label={t('TITLE')}
            autoCapitalize="none"
            autoCorrect={false}
            value={address}
            onChangeText={setAddress}
            onSubmitEditing={enter}
          />
        </Card>
      </BottomSheet.Content>
    </BottomSheet.Modal>
  );
};

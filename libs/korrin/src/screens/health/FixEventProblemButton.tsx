/*
 * Draws a hammer icon that offers a remedy for a device event. A hook derives the suggestion from
 * the event; its presence decides both the icon's colour and whether it can be pressed. A press
 * only opens a dialog, which receives the suggested action.
 */
import type { DeviceEvent } from '@korrin/api/resources/networkEvents';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { showAlert } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { StyleSheet, View } from 'react-native';
import { type FixSuggestion, useFixSuggestionForNetworkEvent } from './fixSuggestion';

const t = makeTranslator({ scope: 'NETWORK_EVENT_SUGGESTION' });

/**
 * Title and text share one key: a `messageKey` of `FOO` needs the translations `FOO.TITLE` and
 * `FOO.MESSAGE`. Only the message gets the options filled in.
 */
const propose = ({ action, messageKey, messageOptions }: FixSuggestion) =>
  showAlert(t(`${messageKey}.TITLE`), t(`${messageKey}.MESSAGE`, messageOptions), action, {
    negativeText: I18n.t('CANCEL'),
  });

interface FixEventProblemButtonProps {
  event: DeviceEvent;
  /**
   * Set on the outer view; the icon gets the same id with `.ICON` appended, so `row` gives
   * `row.ICON`.
   */
  testID: string;
}

/** Proposes how to fix the cause of an event. Disabled if there is nothing to propose. */
export const FixEventProblemButton = ({ event, testID }: FixEventProblemButtonProps) => {
  const { border, icon } = useThemeColors();
  const suggestion = useFixSuggestionForNetworkEvent(event);
  return (
    <View testID={testID}>
      <TavrinIcon
        name="hammer"
        size="xs"
        testID={`${testID}.ICON`}
        containerStyle={styles.icon}
        color={suggestion ? icon.tabBar.selected : border.borderColor}
        onPress={suggestion && (() => propose(suggestion))}
      />
    </View>
  );
};

const styles = StyleSheet.create({ icon: { padding: SPACING.tiny } });

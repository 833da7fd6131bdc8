/*
 * Turns a help context into a pressable icon and, on a press, into an alert. `readContextHelp`
 * supplies the topic, whose title and message are keys within the translator's scope. A context
 * without a topic draws nothing.
 */
import { SPACING } from '@korrin/domain/constants';
import { showAlert } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { BASE_PALETTE } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { Features, readContextHelp } from './contextHelpTopics';
import { TavrinIcon } from './TavrinIcon';
import { useAnalytics } from './useAnalytics';

const t = makeTranslator({ scope: 'CONTEXT_HELP' });

interface ContextHelpProps {
  context?: Features;
  withHorizontalPadding?: boolean;
}

/** A small help icon. Pressing it explains the text beside the icon. */
export const ContextHelp = ({ context = Features.noHelp, withHorizontalPadding }: ContextHelpProps) => {
  const logEvent = useAnalytics();
  const topic = readContextHelp(context);
  // `useAnalytics` has to stay above this return, because React needs the same hooks in each
  // render, even if `context` changes to one without a topic.
  if (!topic) return null;

  const explain = () => {
    // Logged as the alert is requested, so the event counts presses of the icon, whichever button
    // is chosen afterwards.
    logEvent('context_help', { context });
    showAlert(t(topic.title), t(topic.message), topic.showDoc, {
      positiveText: t('LEARN_MORE_LINK'),
      negativeText: t('DISMISS'),
    });
  };
  return (
    <View style={[styles.box, withHorizontalPadding && styles.padded]}>
      <TavrinIcon
        name={topic.icon}
        size="xs"
        color={BASE_PALETTE.gray60Lighter}
        testID="CONTEXT_HELP.BUTTON"
        onPress={explain}
        accessibilityLabel={t(topic.title)}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  padded: { paddingHorizontal: SPACING.small },
});

export default ContextHelp;

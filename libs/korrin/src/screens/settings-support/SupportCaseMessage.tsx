/*
 * Draws one message of a support conversation as a bubble with its author and age below. The
 * author is worked out once from the comment and the user's possible names, and that result
 * decides the side, the colours and the label.
 */
import { KvoText } from '@korrin/components/KvoText';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { SupportCaseAbstractedIdentifiers } from '@korrin/store/reducers/support';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import type { SupportCaseInteraction } from './supportCaseInfo';
import { authorOf, timeSince } from './supportCaseTexts';

const t = makeTranslator({ scope: 'SUPPORT_CENTER.MESSAGE' });

interface SupportCaseMessageProps {
  possibleUserNames: readonly string[];
  comment: SupportCaseInteraction;
}

/** A message of a support case: the user's on the right, support's on the left. */
export const SupportCaseMessage = ({ possibleUserNames, comment }: SupportCaseMessageProps) => {
  // The author is also a translation key: t(author) looks it up under SUPPORT_CENTER.MESSAGE, so
  // each value that authorOf can return needs a text there.
  const author = authorOf(comment, possibleUserNames);
  const isOwn = author === SupportCaseAbstractedIdentifiers.you;
  return (
    <View style={[styles.message, isOwn && styles.own]}>
      <View style={[styles.bubble, isOwn ? styles.ownBubble : styles.supportBubble]}>
        <KvoText selectable screenStyles={isOwn && styles.ownText}>
          {comment.commentBody}
        </KvoText>
      </View>
      <KvoText textStyle="smallSecondary">
        {t(author)}
        {timeSince(comment.createdDate)}
      </KvoText>
    </View>
  );
};

/**
 * The message takes 80% of the width and its bubble only what the text needs. One lower corner of
 * the bubble is less round, on the side where the message stands.
 */
const styles = StyleSheet.create({
  message: { width: '80%', alignItems: 'flex-start', marginBottom: SPACING.default },
  own: { alignSelf: 'flex-end', alignItems: 'flex-end' },
  // Lets a long URL, which has no spaces, continue on the next line.
  bubble: { maxWidth: '100%', borderRadius: 16, padding: SPACING.medium, marginBottom: SPACING.tiny },
  ownBubble: { backgroundColor: LEGACY_COLORS.comparePurple, borderBottomRightRadius: 4 },
  supportBubble: { backgroundColor: LEGACY_COLORS.comparePurpleLightest, borderBottomLeftRadius: 4 },
  ownText: { color: 'white' },
});

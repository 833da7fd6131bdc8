/*
 * Shows a pressable row that slides up with an invitation, for as long as the store doesn't say
 * that it is hidden. A press runs `onPress` through `useTask`; an answer of true dispatches
 * `hideMessageBanner`, and the selector's new value then makes the banner render nothing.
 */
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { SlideUpContainer } from '@korrin/components/SlideUpContainer';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useTask } from '@korrin/components/useTask';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getHideMessageBanner } from '@korrin/store/selectors/preferences';
import { StyleSheet } from 'react-native';

interface MessageBannerProps {
  message: string;
  /** Resolves with true if the user has accepted the invitation. */
  onPress: () => Promise<boolean>;
}

/** An invitation at the bottom of a screen. After the user has accepted it, it's never shown again. */
export const MessageBanner = ({ message, onPress }: MessageBannerProps) => {
  const { hideMessageBanner } = useActions();
  const { primary } = useThemeColors().navigation;
  const isHidden = useAppSelector(getHideMessageBanner);
  // With an answer of false the flag in the store stays untouched, so the banner remains and can
  // be pressed again.
  const { run } = useTask(async () => {
    if (await onPress()) hideMessageBanner();
  });
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // whether or not the banner is hidden.
  if (isHidden) return null;

  return (
    <SlideUpContainer>
      <ListRow
        onPress={run}
        rowStyles={[styles.row, { backgroundColor: primary }]}
        leftStyle={styles.message}
        rightStyle={styles.arrow}
        accessory={<TavrinIcon name="chevron-right" size="s" color="white" />}
      >
        <KvoText textStyle="activeTab" screenStyles={styles.text}>
          {message}
        </KvoText>
      </ListRow>
    </SlideUpContainer>
  );
};

const styles = StyleSheet.create({
  row: { padding: SPACING.default, alignItems: 'center' },
  message: { flex: 1, width: 'auto' },
  arrow: { width: 'auto', flexGrow: 0 },
  text: { color: 'white' },
});

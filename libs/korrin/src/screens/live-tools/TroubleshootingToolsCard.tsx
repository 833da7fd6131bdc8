/*
 * Lays out the tools that it gets as children side by side in a titled card, and adds a row for
 * more tools below the card if there is a handler for it.
 */
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { I18n } from '@korrin/i18n/translator';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface TroubleshootingToolsCardProps {
  children?: ReactNode;
  /**
   * Without this, the row isn't rendered at all, rather than shown as disabled.
   */
  onMoreToolsPress?: () => void;
}

/** Frames a row of live tools. */
export const TroubleshootingToolsCard = ({ children, onMoreToolsPress }: TroubleshootingToolsCardProps) => (
  <View>
    <SummaryCard heading={I18n.t('LIVE_TOOLS.TROUBLESHOOTING_TOOLS')}>
      <View style={styles.tools}>{children}</View>
    </SummaryCard>
    {onMoreToolsPress && (
      <DisclosureRow isFullButton bottomSeparator onPress={onMoreToolsPress}>
        {I18n.t('TROUBLESHOOT_MORE_TOOLS')}
      </DisclosureRow>
    )}
  </View>
);

/**
 * `flex-start` keeps the tools level at the top when one is taller than its neighbours.
 */
const styles = StyleSheet.create({
  tools: { flexDirection: 'row', justifyContent: 'space-around', alignItems: 'flex-start' },
});

export default TroubleshootingToolsCard;

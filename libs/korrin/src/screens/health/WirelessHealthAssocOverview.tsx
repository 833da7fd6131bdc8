/*
 * Shows how connection attempts fare at each stage, in one of two layouts that `appSelect` picks.
 * The exported component selects the counts from the store, turns them into ordered stages with a
 * failure share, and passes these on with a flag for whether any attempt was counted. Both layouts
 * draw the same `StatusColumn` when there is data, but one prints the share that didn't fail and
 * the other the share that did.
 */
import { KvoText } from '@korrin/components/KvoText';
import { StatusIcon } from '@korrin/components/StatusIcon';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { formatPercent } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { appSelect } from '@korrin/platform/build';
import { useAppSelector } from '@korrin/store/hooks';
import { getConnectionStats, type WirelessHealthProps } from '@korrin/store/selectors/wirelessHealth';
import { StyleSheet, View } from 'react-native';
import { getDisplayableConnectionStats, getStatusFromRatio, hasConnectionStats } from './connectionStats';

const lumo = makeTranslator({ scope: 'ASSOCIATION_STATS' });
const enterprise = makeTranslator({ scope: 'NETWORK_OVERVIEW.WIRELESS_HEALTH.ASSOC_OVERVIEW' });

/**
 * Keyed by the stage ids from `getDisplayableConnectionStats`. A stage added there needs an entry
 * here as well, or `lumo` gets undefined as its key.
 */
const stepTexts: Readonly<Record<string, Parameters<typeof lumo>[0]>> = {
  assoc: 'ASSOCIATION_STEPS.ASSOC',
  auth: 'ASSOCIATION_STEPS.PSK',
  dhcp: 'ASSOCIATION_STEPS.DHCP',
  dns: 'ASSOCIATION_STEPS.DNS',
};

type Stages = ReturnType<typeof getDisplayableConnectionStats>;

interface OverviewProps {
  stages: Stages;
  hasData: boolean;
}

/** A dot for each stage, on the line that joins them. */
const StatusColumn = ({ stages }: { stages: Stages }) => {
  // The line is absolutely positioned and rendered before the icons, so it takes no space in the
  // column and the icons are drawn over it.
  const { border } = useThemeColors();
  return (
    <View style={styles.column}>
      <View style={[styles.thread, { backgroundColor: border.borderColor }]} />
      {stages.map(({ stage, failed }) => (
        <StatusIcon key={stage} status={getStatusFromRatio(failed)} />
      ))}
    </View>
  );
};

const LumoOverview = ({ stages, hasData }: OverviewProps) => {
  // Without attempts the shares are 0 / 0, which is NaN, so this return keeps `1 - failed` from
  // being formatted.
  if (!hasData) return <KvoText textStyle="secondary">{lumo('NO_DATA')}</KvoText>;
  return (
    <View style={styles.row}>
      <StatusColumn stages={stages} />
      <View style={styles.texts}>
        {stages.map(({ stage, failed }) => (
          <View key={stage} style={styles.step}>
            <KvoText textStyle="defaultBold" screenStyles={styles.share}>
              {formatPercent(1 - failed)}
            </KvoText>
            <KvoText screenStyles={styles.stepText}>{lumo(stepTexts[stage])}</KvoText>
          </View>
        ))}
      </View>
    </View>
  );
};

/**
 * Names and icons appear even without data: the NaN shares then give each icon the dormant status,
 * and the last column holds a text instead of the shares. With 5 DNS failures in 100 attempts this
 * layout formats 0.05, the other one 0.95.
 */
const EnterpriseOverview = ({ stages, hasData }: OverviewProps) => (
  <View style={styles.row}>
    <View style={styles.names}>
      {stages.map(({ stage, name }) => (
        <KvoText key={stage}>{name}</KvoText>
      ))}
    </View>
    <StatusColumn stages={stages} />
    <View style={styles.texts}>
      {hasData ? (
        stages.map(({ stage, failed }) => (
          <KvoText key={stage}>{`${formatPercent(failed)} ${enterprise('FAIL')}`}</KvoText>
        ))
      ) : (
        <KvoText textStyle="secondary">{enterprise('NO_DATA')}</KvoText>
      )}
    </View>
  </View>
);

/**
 * Both entries take the same props, so the component below needn't know which layout is in use.
 */
const Overview = appSelect({ lumo: LumoOverview, enterprise: EnterpriseOverview });

/** How far clients get when they connect: all clients of the site, a single client, or the clients of one access point. */
export const WirelessHealthAssocOverview = (props: WirelessHealthProps) => {
  const stats = useAppSelector((state) => getConnectionStats(state, props));
  return <Overview stages={getDisplayableConnectionStats(stats)} hasData={hasConnectionStats(stats)} />;
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', columnGap: SPACING.default },
  column: { justifyContent: 'space-around', alignItems: 'center' },
  thread: { position: 'absolute', top: SPACING.default, bottom: SPACING.default, width: 1 },
  names: { alignItems: 'flex-end', rowGap: SPACING.small },
  texts: { flex: 1, justifyContent: 'space-around', rowGap: SPACING.small },
  step: { flexDirection: 'row', alignItems: 'center', columnGap: SPACING.small },
  share: { minWidth: 64 },
  stepText: { flex: 1 },
});

export default WirelessHealthAssocOverview;

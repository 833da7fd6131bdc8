/*
 * Shows what is known about a switch port as cards: its live traffic and power, its kind and link
 * speed, and its VLANs. The cards for port and VLAN information turn the record into pairs of
 * label and text, which one shared component lays out as rows. The live card shows measurements in
 * boxes instead. Missing values become a dash or the word for none before they are rendered, so
 * the rows need no handling of gaps.
 */
import { KvoText } from '@korrin/components/KvoText';
import { QuickStatusBox } from '@korrin/components/QuickStatusBox';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { SummaryList } from '@korrin/components/SummaryList';
import { WrappingRow } from '@korrin/components/WrappingRow';
import { SPACING } from '@korrin/domain/constants';
import {
  currentTrafficLabels,
  DASH,
  isSFPPortType,
  type LivePortSample,
  type PrivateSwitchPort,
  type TrafficSample,
} from '@korrin/domain/portHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'PORTS' });

/**
 * Both texts are ready to be shown. The label also becomes part of the row's test id, so it should
 * be unique within a card.
 */
interface Fact {
  label: string;
  value: string;
}

interface FactsProps {
  heading: string;
  facts: readonly Fact[];
}

/** Facts about a port, each beside its name. */
export const PortFacts = ({ heading, facts }: FactsProps) => (
  <SummaryList<Fact>
    disableBottomBorder
    heading={heading}
    contentRows={facts}
    customRenderRow={({ label, value }) => (
      <View style={styles.row} testID={`PORT_ROW.${label}`}>
        <KvoText textStyle="secondary" screenStyles={styles.label}>
          {label}
        </KvoText>
        <KvoText screenStyles={styles.value}>{value}</KvoText>
      </View>
    )}
  />
);

/**
 * The power is given in thousandths of a watt, so 4500 is shown as 4.5. For 0 or no value, the
 * card shows a dash and leaves out the unit.
 */
interface LiveInfoCardProps {
  traffic: readonly TrafficSample[];
  milliwatts?: number;
}

/** The current traffic of a port, and the power that it supplies. */
export const LiveInfoCard = ({ traffic, milliwatts }: LiveInfoCardProps) => {
  const { curTraffic, units } = currentTrafficLabels(traffic);
  return (
    <SummaryCard heading={t('LIVE_INFO')}>
      <WrappingRow>
        <QuickStatusBox subText={t('CURRENT_USAGE')} value={curTraffic} category={units} />
        <QuickStatusBox
          subText={t('POWER')}
          value={milliwatts ? String(milliwatts / 1000) : DASH}
          category={milliwatts ? t('POWER_UNITS') : undefined}
        />
      </WrappingRow>
    </SummaryCard>
  );
};

/**
 * The uplink is checked first, so an uplink in an SFP socket is called an uplink and not SFP.
 */
const kindOf = ({ is_uplink, type }: PrivateSwitchPort): string => {
  if (is_uplink) return t('UPLINK');
  return isSFPPortType(type) ? 'SFP' : t('LAN_ACCESS');
};

export const PortInfoCard = ({ port }: { port: PrivateSwitchPort & LivePortSample }) => (
  <PortFacts
    heading={t('PORT_INFO')}
    facts={[
      { label: t('TYPE'), value: kindOf(port) },
      { label: t('LINK_SPEED'), value: port.liveStatus || DASH },
    ]}
  />
);

const vlan = makeTranslator({ scope: 'PORTS.VLAN_INFO' });

/**
 * Besides null and undefined, this treats 0 and an empty text as none, since 0 is no VLAN.
 */
const orNone = (value: string | number | null | undefined): string => (value ? `${value}` : I18n.t('NONE'));

/**
 * A trunk has a native VLAN and a list of allowed ones, an access port its own VLAN and one for
 * voice. The replacement evens out the spaces after commas, so "1,7" and "1,  7" both become "1,
 * 7".
 */
const vlanFacts = (port: PrivateSwitchPort): Fact[] =>
  port.is_trunk
    ? [
        { label: vlan('PORT_MODE'), value: vlan('TRUNK_MODE.NAME') },
        { label: vlan('TRUNK_MODE.NATIVE_VLAN'), value: orNone(port.native_vid) },
        {
          label: vlan('TRUNK_MODE.ALLOWED_VLANS'),
          value: orNone(port.allowed_vlans?.replace(/,\s*/g, ', ')),
        },
      ]
    : [
        { label: vlan('PORT_MODE'), value: vlan('ACCESS_MODE.NAME') },
        { label: vlan('ACCESS_MODE.VLAN'), value: orNone(port.vid) },
        { label: vlan('ACCESS_MODE.VOICE_VLAN'), value: orNone(port.voice_vid) },
      ];

export const VlanInfoCard = ({ port }: { port: PrivateSwitchPort }) => (
  <PortFacts heading={vlan('TITLE')} facts={vlanFacts(port)} />
);

/**
 * With 2 and 3 as shares, the label gets two fifths of the width left beside the gap, and values
 * line up across rows.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    columnGap: SPACING.small,
    marginHorizontal: SPACING.default,
    marginBottom: SPACING.default,
  },
  label: { flex: 2 },
  value: { flex: 3 },
});

import { InlineAlert } from '@korrin/components/alerts';
import { ContextHelp } from '@korrin/components/ContextHelp';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoDataFooter } from '@korrin/components/placeholders';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SwitchRow } from '@korrin/components/switchRows';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { CLIENT, CLIENTS, SPACING } from '@korrin/domain/constants';
import { ask, showActionSheet } from '@korrin/domain/dialogs';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { documentationUrl } from '@korrin/domain/links';
import { placeOf } from '@korrin/domain/sameContent';
import { LAYER_7_GROUPS, TRAFFIC_SHAPING_MEBIBITS_INTEGERED } from '@korrin/domain/shaping';
import { mergeQZRules, mergeSSIDRules, removeRules, UNLIMITED } from '@korrin/domain/shapingRules';
import { formatTransferBits } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { TrafficShapingRule } from '@korrin/store/records';
import {
  type BandwidthLimit,
  defaultTrafficShapingRulesEnabled,
  PER_SSID_BANDWIDTH,
  securityBandwidthLimits,
  securityTrafficShapingRules,
} from '@korrin/store/selectors/networkSettings';
import { getNetworkHasAppliance } from '@korrin/store/selectors/organizations';
import {
  perClientBandwidthLimitsOnSSIDsSelector,
  perSSIDBandwidthLimitsSelector,
  slimSsidsByIdSelector,
  trafficShapingRulesOnSSIDsSelector,
} from '@korrin/store/selectors/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useEditMode } from '../../hardware/useEditMode';
import { useChangeHeldRules } from '../shapingRules';
import { BandwidthRow } from './BandwidthRow';
import { categoryLabel, rateOf } from './limitSteps';

const t = makeTranslator({ scope: 'SET_USAGE' });

type Entry = TrafficShapingRule | BandwidthLimit;

interface Deletion {
  entry: Entry;
  /** Its place in the list of its section. */
  place: number;
  /** None for the gateway's. */
  ssidNumber?: number;
}

interface Draft {
  defaultRulesEnabled: boolean;
  deleted: Deletion | null;
}

const isRule = (entry: Entry): entry is TrafficShapingRule => 'definitions' in entry;
type Ssid = ReturnType<typeof slimSsidsByIdSelector>[number];

const describeRule = ({ identifier = '', perClientBandwidthLimits }: TrafficShapingRule) => {
  const category = LAYER_7_GROUPS[identifier];
  const { settings, bandwidthLimits } = perClientBandwidthLimits;
  const held = bandwidthLimits?.limitUp ?? UNLIMITED;
  return (
    category && {
      title: categoryLabel(category),
      subtitle:
        settings === 'custom'
          ? t('LIMIT_SUBTITLE', { limit: formatTransferBits(rateOf(held)), client_word: I18n.t(CLIENT) })
          : t('QOS_APPLIED'),
      limit: TRAFFIC_SHAPING_MEBIBITS_INTEGERED[held],
    }
  );
};

/** The row of a limit; none for a rule of applications that this app doesn't know. */
const describe = (entry: Entry, ssid?: Ssid) => {
  if (isRule(entry)) return describeRule(entry);
  const words = { client_word: I18n.t(CLIENT) };
  if (ssid && entry.identifier === PER_SSID_BANDWIDTH) {
    const limit = formatTransferBits(entry.limit ?? rateOf(ssid.perSsidBandwidthLimitUp));
    return {
      title: t('PER_SSID_BANDWIDTH_LIMIT_TITLE'),
      subtitle: t('SSID_LIMIT_SUBTITLE', { limit }),
      limit: entry.limit,
    };
  }
  const limit = formatTransferBits(entry.limit ?? rateOf(ssid?.perClientBandwidthLimitUp));
  return {
    title: t('PER_CLIENT_BANDWIDTH_LIMIT_TITLE', words),
    subtitle: t('LIMIT_SUBTITLE', { limit, ...words }),
    limit: entry.limit,
  };
};

/** Reads what limits the site, or one of its Wi-Fi networks. */
const useLimits = (ssidNumber: number | undefined) => {
  const networkId = useCurrentNetworkId() ?? '';
  const actions = useActions();
  const hasGateway = useAppSelector(getNetworkHasAppliance) !== false;
  const configured = Object.keys(useAppSelector(slimSsidsByIdSelector)).map(Number);
  const numbers = ssidNumber === undefined ? configured : [ssidNumber];
  const site = useReading(
    () =>
      Promise.all<unknown>([
        actions.getSsids(networkId),
        hasGateway && actions.getQZTrafficShapingRules(),
        hasGateway && ssidNumber === undefined && actions.getQZTrafficShapingSettings(),
      ]),
    networkId,
  );
  // The first answer may bring Wi-Fi networks that the store didn't hold yet.
  const ssids = useReading(
    () => Promise.all(numbers.map((number) => actions.getSSIDTrafficShapingRules(number))),
    numbers.join(),
    numbers.length === 0,
  );
  return { hasGateway, reading: [site, ssids] };
};

/** Deletes one limit. The others stay as the cloud holds them. */
const useDelete = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { setQZTrafficShapingSettings, setSsid } = useActions();
  const change = useChangeHeldRules();
  return ({ entry, place, ssidNumber }: Deletion): Promise<unknown> => {
    if (isRule(entry)) return change(ssidNumber, (rules) => removeRules(rules, placeOf(rules, entry, place)));
    if (ssidNumber === undefined) {
      return setQZTrafficShapingSettings({
        globalBandwidthLimits: { limitUp: UNLIMITED, limitDown: UNLIMITED },
      });
    }
    return setSsid(networkId, {
      number: ssidNumber,
      ...(entry.identifier === PER_SSID_BANDWIDTH
        ? { perSsidBandwidthLimitUp: UNLIMITED, perSsidBandwidthLimitDown: UNLIMITED }
        : { perClientBandwidthLimitUp: UNLIMITED, perClientBandwidthLimitDown: UNLIMITED }),
    });
  };
};

interface SectionProps {
  heading: string;
  /** What can be limited here, in words, with the way to it. */
  choices: readonly (readonly [text: string, open: () => void])[];
  rows: readonly ReactNode[];
}

const Section = ({ heading, choices, rows }: SectionProps) => (
  <>
    <SectionListHeader
      withHorizontalMargin
      heading={heading}
      testID={heading}
      onPress={() =>
        showActionSheet(
          choices.map(([text]) => text),
          (index) => choices[index][1](),
          { title: t('TITLE') },
        )
      }
    />
    {rows}
    <NoDataFooter data={rows} noDataString={t('NO_SETTINGS')} />
  </>
);

export interface SetUsageParams {
  /** Shows the limits of one Wi-Fi network alone. */
  ssidNumber?: number;
}

/** Every limit of the site, and the ways to new ones. */
export const SetUsageScreen = ({ ssidNumber: onlySsid }: SetUsageParams) => {
  const { navigate } = useScreenNavigation();
  const networkId = useCurrentNetworkId() ?? '';
  const { updateQZTrafficShapingRules } = useActions();
  const remove = useDelete();
  const isEditing = useEditMode({ hasClose: false });
  const [showsQos, setShowsQos] = useState(true);
  const { hasGateway, reading } = useLimits(onlySsid);
  const isDefault = useAppSelector(defaultTrafficShapingRulesEnabled) ?? false;
  const gatewayRules = useAppSelector(securityTrafficShapingRules);
  const gatewayLimit = useAppSelector(securityBandwidthLimits);
  const ssids = useAppSelector(slimSsidsByIdSelector);
  const ssidRules = useAppSelector(trafficShapingRulesOnSSIDsSelector);
  const clientLimits = useAppSelector(perClientBandwidthLimitsOnSSIDsSelector);
  const totalLimits = useAppSelector(perSSIDBandwidthLimitsSelector);

  const editor = useEditor<Draft>({
    stored: { defaultRulesEnabled: hasGateway && isDefault, deleted: null },
    reading,
    save: async ({ deleted, defaultRulesEnabled }) => {
      try {
        await (deleted ? remove(deleted) : updateQZTrafficShapingRules({ defaultRulesEnabled }, networkId));
      } catch (failure) {
        if (!isSessionEnd(failure)) void ask(failureText(failure));
      }
    },
  });

  const rowsOf = (entries: readonly Entry[], ssid?: Ssid): ReactNode[] =>
    entries.flatMap((entry, place) => {
      const row = describe(entry, ssid);
      if (!row) return [];
      const { title, subtitle, limit } = row;
      const scope = { ssidNumber: ssid?.number, onTitle: ssid?.name ?? t('EVERYWHERE') };
      const open = () => {
        if (isRule(entry)) {
          const { identifier: group = '' } = entry;
          navigate('LimitApplicationUsage', { ...scope, group, editLimit: limit });
        } else if (ssid && entry.identifier === PER_SSID_BANDWIDTH) {
          navigate('LimitSSIDUsage', { ...scope, ssidNumber: ssid.number, editLimitDown: limit });
        } else navigate('LimitClientUsage', { ...scope, editLimit: limit });
      };
      return (
        <BandwidthRow
          key={place}
          title={title}
          subtitle={subtitle}
          onPress={open}
          isEditing={isEditing}
          onDelete={() => void editor.apply({ deleted: { entry, place, ssidNumber: ssid?.number } })}
        />
      );
    });

  const gatewaySection = () => {
    const scope = { onTitle: t('EVERYWHERE') };
    return (
      <Section
        heading={I18n.t('BLOCK_CONTENT.EVERYWHERE')}
        choices={[
          [
            t('SET_LIMIT_FOR_QZ_ACTION', { clients_word: I18n.t(CLIENTS) }),
            () => navigate('LimitClientUsage', scope),
          ],
          [t('SET_LIMIT_BY_APPLICATION_ACTION'), () => navigate('LimitApplicationUsageList', scope)],
        ]}
        rows={rowsOf(mergeQZRules(gatewayRules, gatewayLimit))}
      />
    );
  };
  const ssidSection = ([key, entries]: [string, Entry[]]) => {
    const ssid = ssids[Number(key)];
    if (!ssid) return null;
    const { number: ssidNumber, name } = ssid;
    const scope = { ssidNumber, onTitle: I18n.t('ON_FOO_SECTION_HEADER', { section_name: name }) };
    const words = { clients_word: I18n.t(CLIENTS), ssid_name: name };
    return (
      <Section
        key={key}
        heading={I18n.t('ON_SSID_SECTION_HEADER', { section_name: name })}
        choices={[
          [t('SET_LIMIT_FOR_SSID_ACTION', words), () => navigate('LimitClientUsage', scope)],
          [t('SET_LIMIT_BY_APPLICATION_ACTION'), () => navigate('LimitApplicationUsageList', scope)],
          [t('SET_LIMIT_PER_SSID', words), () => navigate('LimitSSIDUsage', scope)],
        ]}
        rows={rowsOf(entries, ssid)}
      />
    );
  };

  return (
    <EditorScreen editor={editor}>
      <View style={styles.intro}>
        <KvoText screenStyles={styles.introText}>{t('SUBTITLE')}</KvoText>
        <ContextHelp context="usageLimits" />
      </View>
      {hasGateway && (
        <SwitchRow
          context="defaultQoS"
          value={editor.draft?.defaultRulesEnabled}
          onValueChange={(defaultRulesEnabled) => void editor.apply({ defaultRulesEnabled })}
        >
          {t('DEFAULT_TRAFFIC_SHAPING.TOGGLE.TITLE')}
        </SwitchRow>
      )}
      <InlineAlert
        visible={showsQos}
        onExit={() => setShowsQos(false)}
        alertTitle={t('QOS.TITLE')}
        alertMessage={t('QOS.MESSAGE')}
        primaryButtonText={I18n.t('LEARN_MORE')}
        onPrimaryPress={documentationUrl}
      />
      {hasGateway && isDefault ? (
        <KvoText screenStyles={styles.text}>{t('DEFAULT_TRAFFIC_SHAPING.ENABLED_MESSAGE')}</KvoText>
      ) : (
        <>
          {hasGateway && onlySsid === undefined && (gatewayRules || gatewayLimit) && gatewaySection()}
          {Object.entries(
            mergeSSIDRules<TrafficShapingRule, BandwidthLimit>(
              ssidRules,
              clientLimits,
              totalLimits,
              onlySsid,
            ),
          ).map(ssidSection)}
        </>
      )}
    </EditorScreen>
  );
};

const styles = StyleSheet.create({
  intro: { flexDirection: 'row', alignItems: 'center', margin: SPACING.default, columnGap: SPACING.small },
  introText: { flex: 1 },
  text: { margin: SPACING.default },
});

export default SetUsageScreen;

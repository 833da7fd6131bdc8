/*
 * Lists the usage limits of a site and its Wi-Fi networks, and is where limits are added, opened
 * and deleted. `useReadLimits` loads them into the store, `useSections` groups them from there,
 * and `Section` turns a group into rows and picks the screen that edits a limit. Deletions travel
 * the other way: a row reports its entry, index and SSID number, and `SetUsageScreen` runs the
 * request as a task. While the gateway's default rules are on, a message takes the place of the
 * sections.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { ContextHelp } from '@korrin/components/ContextHelp';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoDataFooter } from '@korrin/components/placeholders';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SwitchRow } from '@korrin/components/switchRows';
import { useEditMode } from '@korrin/components/useEditMode';
import { useEditor } from '@korrin/components/useEditor';
import { useTask } from '@korrin/components/useTask';
import { CLIENTS, SPACING } from '@korrin/domain/constants';
import { ask, showActionSheet } from '@korrin/domain/dialogs';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { documentationUrl } from '@korrin/domain/links';
import { mergeQZRules, mergeSSIDRules } from '@korrin/domain/shapingRules';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import {
  defaultTrafficShapingRulesEnabled,
  PER_SSID_BANDWIDTH,
  securityBandwidthLimits,
  securityTrafficShapingRules,
} from '@korrin/store/selectors/networkSettings';
import {
  perClientBandwidthLimitsOnSSIDsSelector,
  perSSIDBandwidthLimitsSelector,
  slimSsidsByIdSelector,
  trafficShapingRulesOnSSIDsSelector,
} from '@korrin/store/selectors/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BandwidthRow } from './BandwidthRow';
import { describeEntry, isRule, type LimitEntry } from './limitEntries';
import { type Deletion, useDeleteLimit, useReadLimits } from './useUsageLimits';

const t = makeTranslator({ scope: 'SET_USAGE' });

interface SectionProps {
  entries: readonly LimitEntry[];
  /** `undefined` for the limits of the whole site. */
  ssid?: { number: number; name: string };
  /** True while rows can be deleted. */
  isEditing: boolean;
  /**
   * Gets the row's index along with its entry, since the rules in the cloud may have moved by the
   * time of the deletion.
   */
  onDelete: (deletion: Deletion) => void;
}

/** The limits of the site or of one Wi-Fi network, with a button that adds a limit. */
const Section = ({ entries, ssid, isEditing, onDelete }: SectionProps) => {
  const { navigate } = useScreenNavigation();
  // 0 is a valid SSID number, so the code below tests `ssid` and not the truth of `ssidNumber`.
  const ssidNumber = ssid?.number;
  const section_name = ssid?.name;
  const everywhere = t('EVERYWHERE');

  const add = () => {
    const onTitle = ssid ? I18n.t('ON_FOO_SECTION_HEADER', { section_name }) : everywhere;
    const words = { clients_word: I18n.t(CLIENTS), ssid_name: section_name };
    // The order of the choices must match `open`, which gets the index of the chosen text: 0 for
    // the limit per client, 1 for applications, 2 for the limit that a network's clients share.
    const choices = [t(ssid ? 'SET_LIMIT_FOR_SSID_ACTION' : 'SET_LIMIT_FOR_QZ_ACTION', words)];
    choices.push(t('SET_LIMIT_BY_APPLICATION_ACTION'));
    // Comes last so that indexes 0 and 1 mean the same with and without a Wi-Fi network.
    if (ssid) choices.push(t('SET_LIMIT_PER_SSID', words));
    const open = (choice: number) => {
      if (choice === 0) navigate('LimitClientUsage', { ssidNumber, onTitle });
      else if (choice === 1) navigate('LimitApplicationUsageList', { ssidNumber, onTitle });
      else if (ssid) navigate('LimitSSIDUsage', { ssidNumber: ssid.number, onTitle });
    };
    showActionSheet(choices, open, { title: t('TITLE') });
  };

  // `limit` is `undefined` for a rule that sets no custom limit. The screen for applications then
  // opens without a present limit.
  const edit = (entry: LimitEntry, limit: number | undefined) => {
    const onTitle = ssid?.name ?? everywhere;
    if (isRule(entry)) {
      // Rows of foreign rules have no `onPress`, so a rule that gets here has an identifier that
      // `LAYER_7_GROUPS` knows.
      const { identifier: group = '' } = entry;
      navigate('LimitApplicationUsage', { ssidNumber, onTitle, group, editLimit: limit });
    } else if (ssid && entry.identifier === PER_SSID_BANDWIDTH) {
      // Both kinds of limits for all traffic lack `definitions`, so the identifier tells the
      // shared limit of a network from the limit per client.
      navigate('LimitSSIDUsage', { ssidNumber: ssid.number, onTitle, editLimitDown: limit });
    } else navigate('LimitClientUsage', { ssidNumber, onTitle, editLimit: limit });
  };

  // `place` has to be the index in the unfiltered entries, because `useDeleteLimit` looks for the
  // rule with it. As rules precede the other limits, it is also the rule's index among the rules
  // alone.
  const rows = entries.map((entry, place) => ({ ...describeEntry(entry), entry, place }));
  const heading = ssid
    ? I18n.t('ON_SSID_SECTION_HEADER', { section_name })
    : I18n.t('BLOCK_CONTENT.EVERYWHERE');
  // A foreign rule can't be opened, but it can still be deleted.
  return (
    <>
      <SectionListHeader withHorizontalMargin heading={heading} testID={heading} onPress={add} />
      {rows.map(({ entry, place, title, subtitle, limit, isForeign }) => (
        <BandwidthRow
          key={place}
          title={title}
          subtitle={subtitle}
          onPress={isForeign ? undefined : () => edit(entry, limit)}
          isEditing={isEditing}
          onDelete={() => onDelete({ entry, place, ssidNumber })}
        />
      ))}
      <NoDataFooter data={rows} noDataString={t('NO_SETTINGS')} />
    </>
  );
};

/**
 * Returns the gateway's section, if there is one, ahead of those of the Wi-Fi networks.
 */
const useSections = (onlySsid: number | undefined, hasGateway: boolean) => {
  const gatewayRules = useAppSelector(securityTrafficShapingRules);
  const gatewayLimit = useAppSelector(securityBandwidthLimits);
  const ssids = useAppSelector(slimSsidsByIdSelector);
  // The selectors are hooks although they stand among the arguments. They must stay unconditional,
  // so that their order is the same in every render.
  const ofSsids = mergeSSIDRules<LimitEntry, LimitEntry>(
    useAppSelector(trafficShapingRulesOnSSIDsSelector),
    useAppSelector(perClientBandwidthLimitsOnSSIDsSelector),
    useAppSelector(perSSIDBandwidthLimitsSelector),
    onlySsid,
  );
  // The comparison with `undefined` matters: `!onlySsid` would take SSID 0 for the whole site and
  // show the gateway's limits there. One of the two gateway values in the store is enough for the
  // section.
  const showsGateway = hasGateway && onlySsid === undefined && (gatewayRules || gatewayLimit);
  // Integer-like keys come out of `Object.entries` in ascending order, so networks 0, 2 and 10 are
  // listed in that order.
  return [
    ...(showsGateway ? [{ ssid: undefined, entries: mergeQZRules(gatewayRules, gatewayLimit) }] : []),
    ...Object.entries(ofSsids).flatMap(([number, entries]) => {
      const ssid = ssids[Number(number)];
      // Limits of a network that the store doesn't hold are dropped, since their section would
      // have no name.
      return ssid ? { ssid, entries } : [];
    }),
  ];
};

export interface SetUsageParams {
  /** Shows the limits of one Wi-Fi network alone. */
  ssidNumber?: number;
}

const tellFailure = (failure: unknown) => {
  // The end of a session gets no dialog here; other failures are told.
  if (!isSessionEnd(failure)) void ask(failureText(failure));
};

/** The usage limits of the site and of its Wi-Fi networks. */
export const SetUsageScreen = ({ ssidNumber }: SetUsageParams) => {
  const networkId = useCurrentNetworkId() ?? '';
  const { updateQZTrafficShapingRules } = useActions();
  const deletion = useTask(useDeleteLimit(), tellFailure);
  const isEditing = useEditMode({ hasClose: false });
  // Lives in the component's state, so a dismissed hint is back when the screen is mounted anew.
  const [showsQos, setShowsQos] = useState(true);
  const { hasGateway, reading } = useReadLimits(ssidNumber);
  const sections = useSections(ssidNumber, hasGateway);
  // Anything but `true` from the selector counts as off, and without a gateway the default rules
  // can't hide the sections of the Wi-Fi networks.
  const isDefault = useAppSelector(defaultTrafficShapingRulesEnabled) === true && hasGateway;

  const editor = useEditor({
    stored: { defaultRulesEnabled: isDefault },
    reading,
    // Runs through `editor.apply` as soon as the switch is flipped, without a separate step for
    // saving.
    save: ({ defaultRulesEnabled }) => updateQZTrafficShapingRules({ defaultRulesEnabled }, networkId),
    tellFailure,
  });
  // Joins the two tasks of this screen. It also holds back the text about missing settings, which
  // would be premature while limits are still being read.
  const isPending = editor.isPending || deletion.isPending;

  // Below the alert there is one of three contents: the message about default rules, the sections,
  // or, once nothing is pending and there are no sections, the text about missing settings.
  return (
    <EditorScreen editor={{ isPending }}>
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
      {isDefault && (
        <KvoText screenStyles={styles.text}>{t('DEFAULT_TRAFFIC_SHAPING.ENABLED_MESSAGE')}</KvoText>
      )}
      {!isDefault &&
        sections.map(({ ssid, entries }) => (
          <Section
            key={ssid?.number ?? 'gateway'}
            ssid={ssid}
            entries={entries}
            isEditing={isEditing}
            onDelete={(limit) => void deletion.run(limit)}
          />
        ))}
      {!isDefault && !isPending && sections.length === 0 && (
        <KvoText screenStyles={styles.text}>{t('NO_SETTINGS')}</KvoText>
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

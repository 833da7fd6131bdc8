/*
 * Edits the speed limit, DSCP tag and priority of one category of applications, on the gateway or
 * on one SSID. `useScope` picks the rules and the per-client limit that apply and reloads the
 * rules; the component derives a stored draft from them for `useEditor`. The controls change the
 * draft through `edit`, `check` compares it with the per-client limit, and `save` builds a new
 * rule set from it. The slider works in positions, which are indexes into
 * `TRAFFIC_SHAPING_LIMIT_VALUES`, and the limits themselves are bits per second.
 */
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { PickerModalRow } from '@korrin/components/PickerModal';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { UsageRow } from '@korrin/components/UsageRow';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { CLIENT, SPACING } from '@korrin/domain/constants';
import {
  LAYER_7_GROUPS,
  TRAFFIC_SHAPING_LIMIT_VALUES,
  TRAFFIC_SHAPING_USAGE_INCREMENTS,
} from '@korrin/domain/shaping';
import { applicationLimitConflicts, makeTrafficShapingRuleSet } from '@korrin/domain/shapingRules';
import { formatAndParseKibibytes } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { TrafficShapingRule } from '@korrin/store/records';
import {
  securityBandwidthLimits,
  securityTrafficShapingRules,
} from '@korrin/store/selectors/networkSettings';
import { timespanNameSelector } from '@korrin/store/selectors/preferences';
import {
  perClientBandwidthLimitsOnSSIDsSelector,
  trafficShapingRulesOnSSIDsSelector,
} from '@korrin/store/selectors/ssids';
import { applicationUsageSelector } from '@korrin/store/selectors/usage';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CheckBoxRow } from '../../home/templates/ExportRows';
import { useChangeHeldRules } from '../shapingRules';
import { LimitSlider } from './LimitSlider';
import { describeEntry } from './limitEntries';
import { categoryLabel, stepText } from './limitSteps';

const t = makeTranslator({ scope: 'LIMIT_APPLICATION_USAGE' });

/**
 * A function and not a constant, so that the labels are translated when the picker is drawn and
 * not when the module loads.
 */
const priorities = () => [
  { value: 'high', label: t('QOS_SETTINGS.PRIORITY_VALUES.HIGH') },
  { value: 'normal', label: t('QOS_SETTINGS.PRIORITY_VALUES.NORMAL') },
  { value: 'low', label: t('QOS_SETTINGS.PRIORITY_VALUES.LOW') },
];

export interface LimitApplicationUsageParams {
  /** The cloud's id of the category. */
  group: string;
  /** Without it, the rule holds for the whole site. */
  ssidNumber?: number;
  /** The present limit in bits per second. */
  editLimit?: number;
  /**
   * The heading above the category, which tells the user where the limit will apply.
   */
  onTitle: string;
}

interface Draft {
  /** The limit's position on the slider. */
  position: number;
  /**
   * If false, the rule is saved without a limit. `position` stays in the draft, so ticking the box
   * again brings the earlier choice back.
   */
  isEnforced: boolean;
  /**
   * Is `null` if neither the SSID nor the gateway has a tag, which the text field shows as empty.
   */
  dscpTag: TrafficShapingRule['dscpTagValue'];
  /**
   * Can be changed for the gateway only, but is handed over when an SSID's rule is saved too.
   */
  priority: string;
}

/** The present limits of the gateway or the SSID that the rule is for. */
const useScope = (ssidNumber: number | undefined) => {
  // All four selectors run whatever the scope is, because hooks can't depend on a condition. The
  // choice between gateway and SSID is made on their results.
  const networkId = useCurrentNetworkId();
  const { getQZTrafficShapingRules, getSSIDTrafficShapingRules } = useActions();
  const gatewayRules = useAppSelector(securityTrafficShapingRules);
  const ssidRules = useAppSelector(trafficShapingRulesOnSSIDsSelector);
  const gatewayLimit = useAppSelector(securityBandwidthLimits);
  const ssidLimits = useAppSelector(perClientBandwidthLimitsOnSSIDsSelector);
  // Compared with `undefined`, since an SSID with the number 0 would otherwise be taken for the
  // gateway.
  const isGateway = ssidNumber === undefined;
  // Is `undefined` while the store has no rules for this scope. The editor takes that as a sign
  // that there is no stored draft yet.
  const rules = isGateway ? gatewayRules : ssidRules[ssidNumber];
  // Saving replaces the whole rule, so the editor must not start from an outdated copy.
  const reading = useReading(
    () => (isGateway ? getQZTrafficShapingRules() : getSSIDTrafficShapingRules(ssidNumber)),
    networkId,
  );
  // The limit for a client's traffic as a whole, against which `check` measures the limit for the
  // category.
  const clientLimit = (isGateway ? gatewayLimit : ssidLimits[ssidNumber])?.limit;
  return { isGateway, rules, gatewayRules, reading, clientLimit };
};

/** Limits how fast each client may use one category of applications, and sets the priority of their traffic. */
export const LimitApplicationUsage = ({
  group,
  ssidNumber,
  editLimit,
  onTitle,
}: LimitApplicationUsageParams) => {
  const { isGateway, rules, gatewayRules, reading, clientLimit } = useScope(ssidNumber);
  const change = useChangeHeldRules();
  // `group` must be a key of `LAYER_7_GROUPS`, since `keyName` is read from the result without a
  // check.
  const category = LAYER_7_GROUPS[group];
  const usages = useAppSelector((state) =>
    applicationUsageSelector(state, { groupApplications: true, ssidNumber }),
  );
  // A category without traffic has no row in the list, so its usage and percentage count as 0.
  const { usage = 0, percent = 0 } = usages.find((row) => row.group === category.keyName) ?? {};
  const timespan = useAppSelector(timespanNameSelector);
  const [isPicking, setIsPicking] = useState(false);

  // Rules are matched by the category's id, while the usage rows above are matched by its
  // `keyName`.
  const isFor = ({ identifier }: TrafficShapingRule) => identifier === group;
  const rule = rules?.find(isFor);
  // A new rule for an SSID starts with the DSCP tag and the priority of the gateway's rule.
  const gatewayRule = gatewayRules?.find(isFor);
  // The loaded rule's limit comes first: another administrator may have changed it since the list showed `editLimit`.
  const presentLimit = (editLimit !== undefined && rule && describeEntry(rule).limit) || editLimit;
  // The limit's index on the slider. It is -1 if the screen was opened without `editLimit`, as for
  // a new limit, or if the limit isn't one of the slider's values, such as one that was set
  // elsewhere.
  const held = presentLimit === undefined ? -1 : TRAFFIC_SHAPING_LIMIT_VALUES.indexOf(presentLimit);
  // In both of these cases the slider starts at a position that doesn't show the limit in force.
  // The user must be able to save that position as it is, so the draft counts as changed from the
  // start.
  const alwaysCounts = held < 0;
  // There is no stored draft until the rules are known. A `held` of -1 becomes position 0, while a
  // limit at index 4 starts at position 4. The tag comes from the scope's own rule if there is
  // one, then from the gateway's, and is otherwise `null`; the priority comes from the gateway's
  // rule in either scope and falls back to `normal`.
  const editor = useEditor<Draft>({
    stored: rules
      ? {
          position: Math.max(held, 0),
          isEnforced: rule?.perClientBandwidthLimits?.settings === 'custom',
          dscpTag: (rule ?? gatewayRule)?.dscpTagValue ?? null,
          priority: gatewayRule?.priority ?? 'normal',
        }
      : undefined,
    reading,
    savesUnchanged: alwaysCounts,
    // Returns the error text, or a falsy value if nothing conflicts. An unenforced limit is
    // checked as `undefined`, so the hidden position of the slider can't cause an error.
    check: (draft) => {
      const limit = draft.isEnforced ? TRAFFIC_SHAPING_LIMIT_VALUES[draft.position] : undefined;
      const highest = applicationLimitConflicts(limit, clientLimit);
      return (
        highest &&
        t(isGateway ? 'HIGHER_CLIENT_RESTRICTION_QZ_ERROR' : 'HIGHER_CLIENT_RESTRICTION_ERROR', {
          client_word: I18n.t(CLIENT),
          max_limit: highest,
        })
      );
    },
    // The new set is built from `current`, which `change` supplies, and not from the `rules` of
    // this render. An unenforced limit is passed as `undefined`, but the tag and the priority are
    // still passed on.
    save: ({ position, isEnforced, dscpTag, priority }) =>
      change(ssidNumber, (current) =>
        makeTrafficShapingRuleSet(
          isEnforced ? TRAFFIC_SHAPING_LIMIT_VALUES[position] : undefined,
          group,
          category.keyName,
          current,
          dscpTag,
          priority,
        ),
      ),
  });
  // The header gets the same exception as `savesUnchanged`; with the editor's own `isChanged` it
  // would treat a new limit as having nothing to save.
  useEditorHeader({ ...editor, isChanged: editor.isChanged || alwaysCounts }, { LeaveButton: CancelButton });
  // Stands in until the stored draft exists, so that the controls below can be drawn without
  // checks. Its values amount to a rule with no limit, no tag and normal priority.
  const { edit, draft = { position: 0, isEnforced: false, dscpTag: null, priority: 'normal' } } = editor;

  // While no limit is enforced, the slider is disabled and stands at
  // `TRAFFIC_SHAPING_USAGE_INCREMENTS` instead of the draft's position. With position 3, unticking
  // the box moves it there and ticking it again returns it to 3. The priority row appears for the
  // gateway only.
  return (
    <EditorScreen editor={editor}>
      <ConfigHeader title={t('DESCRIPTION')} />
      <SectionListHeader withHorizontalMargin heading={onTitle} />
      <UsageRow
        usage={usage}
        percent={percent}
        usageSuffix={`${formatAndParseKibibytes(usage).unit} ${t('USAGE_TIMESPAN', { timespan })}`}
        numberOfLines={0}
      >
        {categoryLabel(category)}
      </UsageRow>
      <CheckBoxRow
        testID="ENFORCE_USAGE_LIMIT"
        selected={draft.isEnforced}
        onPress={() => edit({ isEnforced: !draft.isEnforced })}
      >
        {t('ENFORCE_USAGE_LIMIT')}
      </CheckBoxRow>
      <LimitSlider
        disabled={!draft.isEnforced}
        position={draft.isEnforced ? draft.position : TRAFFIC_SHAPING_USAGE_INCREMENTS}
        onChange={(position) => edit({ position })}
      >
        {draft.isEnforced ? stepText(draft.position) : t('RULE_LIMIT_NOT_ENFORCED')}
      </LimitSlider>
      <View style={styles.qos}>
        <KvoText textStyle="subheading" accessibilityRole="header">
          {t('QOS_SETTINGS.TITLE')}
        </KvoText>
        <UnderlinedTextInput
          title={t('QOS_SETTINGS.DSCP_TAG_VALUE')}
          keyboardType="decimal-pad"
          value={String(draft.dscpTag ?? '')}
          onChangeText={(dscpTag) => edit({ dscpTag })}
        />
      </View>
      {isGateway && (
        <PickerModalRow
          label={t('QOS_SETTINGS.PRIORITY')}
          subtitle={t('QOS_SETTINGS.PRIORITY_SET_TO', {
            priority: priorities().find(({ value }) => value === draft.priority)?.label,
          })}
          title={t('QOS_SETTINGS.PRIORITY_MODAL_TITLE')}
          items={priorities()}
          selectedValue={draft.priority}
          visible={isPicking}
          onPress={() => setIsPicking(true)}
          onExit={() => setIsPicking(false)}
          onValueSelect={(priority) => {
            // The picker may report no value. The priority then stays as it is, and the picker
            // closes in either case.
            if (priority) edit({ priority });
            setIsPicking(false);
          }}
        />
      )}
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ qos: { margin: SPACING.default, rowGap: SPACING.small } });

export default LimitApplicationUsage;

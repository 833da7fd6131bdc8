/*
 * Edits one traffic shaping rule inside a rule set that is stored as a whole. Saving or deleting
 * therefore means computing a new list of rules: useChangeRules chooses between the gateway's set
 * and an SSID's, puts the rules in screen order and hands them to a change function. The fields
 * share one draft from useEditor, some through the form context and others through edit. The kind
 * of set also decides whether the last field is the PCP tag or the priority.
 */
import { useScreenParams } from '@korrin/components/navigation';
import { ChoiceField } from '@korrin/components/newer/ChoiceField';
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { useEditor } from '@korrin/components/useEditor';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Form } from '@korrin/design/form';
import { LimitUsageCard } from '@korrin/design/shared/LimitUsageCard';
import { Picker } from '@korrin/design/shared/Picker';
import { isSameContent, withoutEntry } from '@korrin/domain/sameContent';
import { PCP_TAG_OPTIONS, TRAFFIC_SHAPING_LIMIT_VALUES } from '@korrin/domain/shaping';
import { formatTransferBitsPerSecond } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { analytics } from '@korrin/platform/analytics';
import { useNavigation } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { PickField } from '../../devices/PickField';
import { useChangeRuleSets } from '../shapingRules';
import { CategoriesField } from './CategoriesField';
import { DSCPTagField } from './DSCPTagPicker';
import { RuleForm } from './RuleForm';
import {
  categoryConflict,
  orderRulesByPcPTag,
  orderRulesByPriority,
  readRule,
  type ShapingRule,
  type ShapingRuleSet,
  writeRule,
} from './shapingRuleForm';

const t = makeTranslator({ scope: 'CONFIGURE.TRAFFIC_SHAPING.RULE' });

export interface TrafficShapingRuleParams {
  /** The rules, in the order in which the previous screen lists them. */
  ruleSet: ShapingRuleSet;
  /** The index of the rule to edit; absent for a new rule. */
  ruleIndex?: number;
  /** Absent for the gateway's rules. */
  ssidNumber?: number;
}

const PRIORITIES = ['high', 'normal', 'low'].map((priority) => ({ value: priority, title: priority }));

/**
 * Takes the complete list and returns the complete new one. Any rule left out of the result is
 * removed from the set.
 */
type Change = (rules: ShapingRule[]) => ShapingRule[];

/** Returns a function that changes the rules of the gateway or the SSID. The change gets them in their order on the screen. */
const useChangeRules = ({ ruleSet, ssidNumber }: TrafficShapingRuleParams) => {
  const { changeGatewayRules, changeSsidRules } = useChangeRuleSets();
  return (change: Change) => {
    // Compares with undefined because 0 is a number too and must count as an SSID. The gateway's
    // other settings are kept by the spread, and only the rules are replaced.
    if (ssidNumber === undefined)
      return changeGatewayRules((set) => ({ ...set, rules: change(orderRulesByPriority(set.rules)) }));
    // Taken from the set the screen was opened with, not from the one that the change function
    // receives.
    const { defaultRulesEnabled, trafficShapingEnabled } = ruleSet;
    return changeSsidRules(ssidNumber, (set) => ({
      // These settings are the same for all SSIDs. They are written again, since the last change may have failed for this SSID.
      defaultRulesEnabled,
      trafficShapingEnabled,
      rules: change(orderRulesByPcPTag<ShapingRule>(set.rules)),
    }));
  };
};

/**
 * The type is derived from what readRule returns, so the draft here can't drift from the one the
 * screen edits.
 */
interface LimitFieldProps {
  editor: ReturnType<typeof useEditor<ReturnType<typeof readRule>>>;
  initial: number;
}

/** The speed that each client may reach. */
const LimitField = ({ editor, initial }: LimitFieldProps) => {
  const sheet = useRef<BottomSheetMethods>(null);
  // Before there is a draft, the stored index applies. The operator ?? keeps an index of 0, which
  // || would replace.
  const limitIndex = editor.draft?.limitIndex ?? initial;
  // Undefined if the index lies outside the table. The field then gets an empty text and shows its
  // placeholder.
  const rate = TRAFFIC_SHAPING_LIMIT_VALUES[limitIndex];
  const reset = () => editor.edit({ limitIndex: initial });
  const close = () => sheet.current?.dismiss();
  // The Form in the sheet gets the same editor.form as the one in RuleForm, so the card in the
  // sheet and the fields outside work on one draft.
  return (
    <>
      <PickField
        label={t('USAGE_LIMIT.LABEL')}
        value={rate === undefined ? '' : formatTransferBitsPerSecond(rate)}
        placeholder={t('USAGE_LIMIT.EMPTY')}
        helperText={t('DESCRIPTION_OPTIONAL')}
        onPress={() => sheet.current?.present()}
      />
      <ContentSheet ref={sheet}>
        <BottomSheet.Header
          title={t('USAGE_LIMIT.LABEL')}
          onCancelPress={() => {
            // Closing alone would leave the new limit in the draft, from where the Save button in
            // the header would store it.
            reset();
            close();
          }}
          onResetPress={reset}
        />
        <BottomSheet.Content>
          <Box gap="sm">
            <Form {...editor.form}>
              <LimitUsageCard title={t('USAGE_LIMIT.SUBTITLE')} />
            </Form>
            <Button text={I18n.t('SAVE')} disabled={limitIndex === initial} onPress={close} />
          </Box>
        </BottomSheet.Content>
      </ContentSheet>
    </>
  );
};

/**
 * Value and setter come from the parent, unlike in DSCPTagField, which takes its value from the
 * form context.
 */
interface PcpFieldProps {
  value: number | null;
  onChange: (tag: number | null) => void;
}

/**
 * As with DSCP, null has a description of its own, under the key ending in "null".
 */
const describePcp = (tag: number | null) => t(`PCP.TAG_DESCRIPTION.${String(tag)}`);

/** The PCP tag, which tells switches how urgent the traffic is. */
const PcpField = ({ value, onChange }: PcpFieldProps) => {
  const picker = useRef<BottomSheetMethods>(null);
  return (
    <>
      <PickField
        label={t('PCP.LABEL')}
        value={describePcp(value)}
        helperText={t('DESCRIPTION_OPTIONAL')}
        onPress={() => picker.current?.present()}
      />
      <Picker
        ref={picker}
        snapPoints={['CONTENT_HEIGHT']}
        options={PCP_TAG_OPTIONS.map((tag) => ({
          value: tag,
          label: tag === null ? I18n.t('NONE') : String(tag),
          description: describePcp(tag),
        }))}
        selectedOption={{ value }}
        onSelectOption={onChange}
      />
    </>
  );
};

/** Adds, changes or deletes a rule for some kinds of traffic. */
export const TrafficShapingRuleScreen = () => {
  const params = useScreenParams<'TrafficShapingRule'>();
  const { ruleSet, ruleIndex, ssidNumber } = params;
  const navigation = useNavigation();
  const isForSsid = ssidNumber !== undefined;
  // The index is valid only for the order in this ruleSet. That is why changes elsewhere get their
  // rules sorted in screen order first.
  const edited = ruleIndex === undefined ? undefined : ruleSet.rules[ruleIndex];
  const initial = readRule(edited);

  const changeRules = useChangeRules(params);
  // Gives the list without the edited rule. For a new rule there is nothing to take out, and the
  // list stays as it is. Deleting uses this function directly as its change, and saving uses it as
  // one step.
  const withoutEdited: Change = (rules) => (edited ? withoutEntry(rules, edited, ruleIndex) : rules);
  const editor = useEditor({
    stored: initial,
    // Works on the rules that the change receives, not on those in the parameters, which may be
    // out of date by now.
    save: (form) =>
      changeRules((rules) => {
        const changed = writeRule(form, isForSsid, edited);
        // The rule is already there if an earlier press of Save has stored it and only the response was lost.
        if (rules.some((rule) => isSameContent(rule, changed))) return rules;
        // The old version has to go before the conflict check, or the rule would conflict with its
        // own categories.
        const others = withoutEdited(rules);
        // Another administrator may have added a rule meanwhile.
        const conflict = categoryConflict(form.applications, others);
        // Throwing means that this change returns no list, so a category can't end up in two
        // rules.
        if (conflict) throw new Error(conflict);
        // A changed rule moves to the end: editing B in [A, B, C] returns [A, C, B] with the new B
        // last.
        return [...others, changed];
      }),
  });
  // Until the editor has a draft, the stored values stand in for it, so the PCP field can be drawn
  // at once.
  const { draft = initial, edit, isChanged } = editor;

  // An effect event sees the values of the latest render. The header button can thus be set once
  // and still report the current isChanged.
  const cancel = useEffectEvent(() => {
    void analytics.logEvent('traffic_shaping_rule_cancel', {
      isNew: edited !== undefined,
      isDirty: isChanged,
    });
    navigation.goBack();
  });
  // A layout effect runs before the screen is painted, so the header doesn't first appear without
  // Cancel. The navigation object is its only dependency, so typing in the form doesn't set the
  // header again.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <Button.Nav text={I18n.t('CANCEL')} onPress={() => cancel()} />,
    });
  }, [navigation]);

  // The edited rule is left out by identity, which works because it was taken from this same
  // array. For a new rule, edited is undefined and all rules stay in the check.
  return (
    <RuleForm editor={editor} onDelete={edited && (() => changeRules(withoutEdited))}>
      <CategoriesField otherRules={ruleSet.rules.filter((rule) => rule !== edited)} />
      <LimitField editor={editor} initial={initial.limitIndex} />
      <DSCPTagField isChanged={isChanged} />
      {isForSsid ? (
        <PcpField value={draft.pcpTag} onChange={(pcpTag) => edit({ pcpTag })} />
      ) : (
        <ChoiceField
          name="priority"
          label={t('PRIORITY.LABEL')}
          options={PRIORITIES}
          required={t('PRIORITY.REQUIRED')}
        />
      )}
    </RuleForm>
  );
};

export default TrafficShapingRuleScreen;

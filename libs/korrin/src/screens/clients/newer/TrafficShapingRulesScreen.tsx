/*
 * Lists the traffic shaping rules of the gateway or of one SSID, and opens the editor to add or
 * change a rule. The gateway's set is read in both cases, because the two toggles show the
 * gateway's choice between default and custom rules; the list comes from whichever set the screen
 * was opened for. Flipping a toggle goes through an editor that writes the choice to the
 * configured SSIDs first and to the gateway last. The rules are sorted before they are shown, and
 * the editor gets that same sorted list together with a position in it.
 */
import {
  type ApplianceTrafficShapingRules,
  useApplianceTrafficShapingRules,
} from '@korrin/api/resources/applianceFirewall';
import { useSsidTrafficShapingRules } from '@korrin/api/resources/ssidPolicies';
import { useConfiguredLumoSsids } from '@korrin/api/resources/ssids';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { useNetworkBackButton } from '@korrin/components/newer/useBackButton';
import { useEditor } from '@korrin/components/useEditor';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { RefreshControl } from '@korrin/design/RefreshControl';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import type { Reading } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useRef } from 'react';
import { useChangeRuleSets } from '../shapingRules';
import {
  getLimitTranslation,
  orderRulesByPcPTag,
  orderRulesByPriority,
  ruleTitle,
  type ShapingRule,
} from './shapingRuleForm';

const t = makeTranslator({ scope: 'CONFIGURE.TRAFFIC_SHAPING' });

export interface TrafficShapingRulesParams {
  applianceOrSSID: 'appliance' | 'ssid';
  /**
   * Needed when `applianceOrSSID` is 'ssid'. Zero is a valid number, so test for `undefined`
   * rather than for a falsy value.
   */
  ssidNumber?: number;
}

/** Explains why each client should have a usage limit. */
const UsageLimitsExplained = () => {
  // The sheet is opened and closed through this ref and not through state. The optional calls do
  // nothing while the ref is still empty.
  const sheet = useRef<BottomSheetMethods>(null);
  return (
    <Box alignItems="flex-start">
      <Button kind="tertiary" text={t('USAGE_LIMITS.TITLE')} onPress={() => sheet.current?.present()} />
      <ContentSheet ref={sheet}>
        <BottomSheet.Header title={t('USAGE_LIMITS.HEADER')} />
        <BottomSheet.Content>
          <Box gap="sm">
            <Heading size="h3">{t('USAGE_LIMITS.TITLE')}</Heading>
            <Text>{t('USAGE_LIMITS.MESSAGE')}</Text>
            <Button text={t('USAGE_LIMITS.CLOSE')} onPress={() => sheet.current?.dismiss()} />
          </Box>
        </BottomSheet.Content>
      </ContentSheet>
    </Box>
  );
};

/** Reads and changes whether the default rules apply. The gateway and each Wi-Fi network store this choice separately. */
const useRulesChoice = (
  gatewayRules: Reading & { data?: ApplianceTrafficShapingRules },
  shownRules: Reading,
) => {
  // These are the networks that must hear of a new choice. The query is also one of the editor's
  // readings: if the list couldn't be read, the `?? []` below would otherwise let a save reach the
  // gateway alone.
  const ssids = useConfiguredLumoSsids({ networkId: useCurrentNetworkId() });
  const { changeGatewayRules, changeSsidRules } = useChangeRuleSets();
  const { data } = gatewayRules;
  // `stored` stays undefined until the gateway's rules have arrived, so there is no draft to show
  // or change before that.
  const editor = useEditor({
    stored: data && { defaultRulesEnabled: data.defaultRulesEnabled },
    reading: [gatewayRules, shownRules, ssids],
    save: async ({ defaultRulesEnabled }) => {
      // The two flags are opposites: choosing custom rules gives `defaultRulesEnabled: false` and
      // `trafficShapingEnabled: true`. Only the SSIDs get both; the gateway's set is written with
      // the first one alone.
      const choice = { defaultRulesEnabled, trafficShapingEnabled: !defaultRulesEnabled };
      const numbers = ssids.data?.map(({ number }) => number) ?? [];
      // The callback spreads the set it is given and replaces just the two flags, so each SSID
      // keeps its own rules. `Promise.all` rejects as soon as one write fails, and the gateway's
      // write below is then not reached.
      await Promise.all(numbers.map((number) => changeSsidRules(number, (set) => ({ ...set, ...choice }))));
      // The toggles show the gateway's choice. It's saved last, so they stay as they were if saving fails for an SSID.
      await changeGatewayRules((set) => ({ ...set, defaultRulesEnabled }));
    },
  });
  // Until there is a draft, the default rules count as turned on. `isPending` is true for that
  // time, which keeps the toggles disabled and this assumed value from being changed.
  return {
    defaultRulesEnabled: editor.draft?.defaultRulesEnabled ?? true,
    // Takes the new state of the default rules, not that of the toggle that was pressed. The
    // toggle for custom rules therefore passes the negated value.
    choose: (defaultRulesEnabled: boolean) => void editor.apply({ defaultRulesEnabled }),
    isPending: editor.isPending || !editor.draft,
  };
};

/** The rules that set speed limits and priorities for some traffic of a gateway or a Wi-Fi network. */
export const TrafficShapingRulesScreen = () => {
  const { applianceOrSSID, ssidNumber } = useScreenParams<'TrafficShapingRules'>();
  const isForSsid = applianceOrSSID === 'ssid';
  const { navigate } = useNewerNavigation();
  const networkId = useCurrentNetworkId();
  useNetworkBackButton();

  const gateway = useApplianceTrafficShapingRules({ networkId });
  // Hooks must run in the same order on each render, so this one is called for a gateway too,
  // where `ssidNumber` may be undefined.
  const ssid = useSsidTrafficShapingRules({ networkId, ssidNumber });
  const shown = isForSsid ? ssid : gateway;
  // The toggles follow `gateway` even on an SSID's screen. `shown` is handed over as a further
  // reading, which for a gateway is the same query twice.
  const { defaultRulesEnabled, choose, isPending } = useRulesChoice(gateway, shown);
  // Both orders put the highest first. SSID rules with the tags 0, none and 7 come out as 7, none,
  // 0, because a missing tag weighs 1; a gateway rule without a priority counts as normal.
  const rules: ShapingRule[] = isForSsid
    ? orderRulesByPcPTag(ssid.data?.rules ?? [])
    : orderRulesByPriority(gateway.data?.rules ?? []);

  // `rules` is also empty when reading failed, so the data itself is checked. Without that, a rule
  // could be added to a list that nobody has seen.
  const canEdit = !defaultRulesEnabled && !isPending && shown.data !== undefined;
  // `ruleIndex` is a position in the sorted `rules`, not in the list as the API returned it, so
  // both must be passed on together. Without an index, the editor is opened for a new rule.
  const openEditor = (ruleIndex?: number) =>
    navigate('TrafficShapingRule', {
      ruleSet: { defaultRulesEnabled, trafficShapingEnabled: !defaultRulesEnabled, rules },
      ruleIndex,
      ssidNumber: isForSsid ? ssidNumber : undefined,
    });
  // The gateway is fetched again for an SSID as well, since the toggles depend on it. The SSID's
  // rules are left out on a gateway's screen, where there may be no number to ask for.
  const refresh = () => {
    void gateway.refetch();
    if (isForSsid) void ssid.refetch();
  };

  // Both toggles show one value, the second one negated, so exactly one of them is on, and turning
  // either off turns the other on. For an SSID they can't be changed, while its rules still can be
  // if `canEdit` allows it. The note that no rules were added waits for `shown.data`, so it
  // doesn't appear while the rules are loading or after reading failed.
  return (
    <Screen
      addDefaultPadding
      refreshControl={
        <RefreshControl refreshing={gateway.isRefetching || ssid.isRefetching} onRefresh={refresh} />
      }
    >
      <Heading>{t('TITLE', { type: t(isForSsid ? 'SSID' : 'APPLIANCE') })}</Heading>
      <Text>{isForSsid ? `${t('DESCRIPTION')} ${t('SSID_DISCLAIMER')}` : t('DESCRIPTION')}</Text>
      <UsageLimitsExplained />
      <List>
        <List.Item
          title={t('DEFAULT_RULES.TITLE')}
          description={t('DEFAULT_RULES.DESCRIPTION')}
          leftAccessory={<Icon name="DesktopTower" size={22} />}
          rightAccessory={
            <Toggle
              checked={defaultRulesEnabled}
              disabled={isForSsid || isPending}
              onValueChange={(isOn) => choose(isOn)}
            />
          }
        />
      </List>
      <List>
        <List.Item
          title={t('CUSTOM_RULES.TITLE')}
          description={t('CUSTOM_RULES.DESCRIPTION')}
          leftAccessory={<Icon name="DesktopTower" size={22} />}
          rightAccessory={
            <Toggle
              checked={!defaultRulesEnabled}
              disabled={isForSsid || isPending}
              onValueChange={(isOn) => choose(!isOn)}
            />
          }
        />
        <List.Item
          title={t('CUSTOM_RULES.RULES.TITLE')}
          // For a Wi-Fi network, the text at the top already says that the gateway decides whether these rules apply.
          description={defaultRulesEnabled && !isForSsid ? t('CUSTOM_RULES.RULES.TURNED_OFF') : undefined}
          rightAccessory={
            <Button
              kind="tertiary"
              text={t('CUSTOM_RULES.RULES.ADD_RULE')}
              trailingIcon="Plus"
              disabled={!canEdit}
              onPress={() => openEditor()}
            />
          }
        />
        {rules.map((rule, index) => (
          <List.Item
            key={index}
            title={ruleTitle(rule)}
            description={getLimitTranslation(rule)}
            rightAccessory={
              <Button
                kind="tertiary"
                text={t('CUSTOM_RULES.RULES.EDIT_RULE')}
                aria-label={`${t('CUSTOM_RULES.RULES.EDIT_RULE')}: ${ruleTitle(rule)}`}
                disabled={!canEdit}
                onPress={() => openEditor(index)}
              />
            }
          />
        ))}
        {rules.length === 0 && shown.data && <List.Item description={t('CUSTOM_RULES.RULES.NONE_ADDED')} />}
      </List>
    </Screen>
  );
};

export default TrafficShapingRulesScreen;

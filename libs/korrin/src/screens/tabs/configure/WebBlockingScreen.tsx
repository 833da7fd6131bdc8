/*
 * Lists blocked websites with the places where each is blocked, and leads to the screen for adding
 * or editing one. `useRuleLists` delivers one list of rules for each place; `mergeRuleLists` turns
 * them into one entry for each website, and the optional `ssid` then narrows these down. What is
 * drawn depends on the state of the readings: a failure comes first, then loading or the websites,
 * and last the note that there are none.
 */
import { refreshAfter } from '@korrin/api/queries';
import { useChangeApplianceL7FirewallRules } from '@korrin/api/resources/applianceFirewall';
import { useChangeSsidL7FirewallRules } from '@korrin/api/resources/ssidPolicies';
import type { Ssid } from '@korrin/api/resources/ssids';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { List } from '@korrin/design/List';
import { RefreshControl } from '@korrin/design/RefreshControl';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { failedOf } from '@korrin/domain/readings';
import { toList } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { ALL_SSIDS } from '@korrin/store/session';
import { type BlockedWebsite, mergeRuleLists, websiteName } from './blockedWebsites';
import { useRuleLists } from './useRuleLists';

const t = makeTranslator({ scope: 'SSID_SCREEN.TABS.PREFERENCES.WEB_BLOCKING' });

export interface WebBlockingParams {
  /** Shows only the websites that are blocked for this Wi-Fi network. */
  ssid?: Pick<Ssid, 'name' | 'number'>;
}

/**
 * The gateway's list is checked first, because it covers the whole site and makes any single Wi-Fi
 * network beside it irrelevant.
 */
const placesOf = ({ ssidNumbers }: BlockedWebsite, ssids: readonly Ssid[]): string => {
  if (ssidNumbers.includes(ALL_SSIDS)) return t('ALL_NETWORKS');
  // Comparing the numbers of entries is enough because `mergeRuleLists` collects the places in a
  // set, so none appears twice. With three Wi-Fi networks, [0, 1, 2] is shown as all of them,
  // while [0, 2] is shown by name.
  if (ssidNumbers.length === ssids.length)
    return I18n.t('SSIDS_ROW_LIST.ALL_SSIDS', { ssidTotal: ssids.length });
  // Filtering `ssids` gives the names in the order of the Wi-Fi networks, not in the order in
  // which the rules were merged.
  return toList(ssids.filter(({ number }) => ssidNumbers.includes(number)).map(({ name }) => name));
};

/** The websites that are blocked anywhere at the site or, with `ssid`, those that are blocked for that Wi-Fi network. */
export const WebBlockingScreen = () => {
  // A screen that was opened without parameters has none at all, hence the empty object.
  const { ssid } = useScreenParams<'WebBlocking'>() ?? {};
  const { navigate } = useNewerNavigation();
  const { lists, ssids, reading, isLoading, isRefetching } = useRuleLists();
  // A website on the gateway's list is blocked for each Wi-Fi network too, so it stays. For Wi-Fi
  // network 1, a website blocked at [1, 3] is kept and one blocked at [0] is dropped.
  const websites = mergeRuleLists(lists).filter(
    ({ ssidNumbers }) => !ssid || ssidNumbers.includes(ALL_SSIDS) || ssidNumbers.includes(ssid.number),
  );
  const refresh = () => refreshAfter(useChangeApplianceL7FirewallRules, useChangeSsidL7FirewallRules);

  const drawWebsite = (website: BlockedWebsite) => {
    const { value, ssidNumbers } = website;
    // Passes on all places of the website, even when the screen shows a single Wi-Fi network, so
    // that the editor knows where else it is blocked. The row and its button share this function.
    const edit = () =>
      navigate('BlockWebsite', {
        isAdd: false,
        isConfiguredEverywhere: ssidNumbers.includes(ALL_SSIDS),
        ssidNumbers,
        url: value,
      });
    // The label of the button includes the website, since a screen reader would otherwise announce
    // the same "Edit" for each row.
    return (
      <List.Item
        key={value}
        title={websiteName(value)}
        description={value}
        hidePressable
        isSpokenFor
        onPress={edit}
        rightAccessory={
          <Button
            kind="tertiary"
            text={I18n.t('EDIT')}
            aria-label={`${I18n.t('EDIT')}: ${value}`}
            onPress={edit}
          />
        }
      >
        <Text color="light">{placesOf(website, ssids)}</Text>
      </List.Item>
    );
  };
  const drawWebsites = () => {
    // If one of the lists couldn't be loaded, the others would look complete.
    if (failedOf(reading).length > 0) return <Waiting reading={reading} />;
    // While loading, the list is drawn even without websites. The note below therefore appears
    // only when loading has ended without a failure and nothing was found.
    if (isLoading || websites.length > 0)
      return <List loading={isLoading && { numberOfRows: 3 }}>{websites.map(drawWebsite)}</List>;
    return (
      <Card>
        <Text>{I18n.t('NOT_ADDED')}</Text>
      </Card>
    );
  };
  // A website added from the view of the whole site starts as blocked everywhere; with `ssid` it
  // doesn't.
  return (
    <Screen
      addDefaultPadding
      refreshControl={<RefreshControl refreshing={isRefetching} onRefresh={() => void refresh()} />}
    >
      <Box paddingBottom="sm" bottomDividerBorder>
        <Heading size="h1">{t('TITLE')}</Heading>
      </Box>
      <Text>{t('DESCRIPTION')}</Text>
      <Box flexDirection="row" alignItems="center" justifyContent="space-between">
        <Heading>{I18n.t('BLOCK_CONTENT.SUBTITLE')}</Heading>
        <Button
          kind="tertiary"
          text={I18n.t('ADD')}
          trailingIcon="Plus"
          onPress={() => navigate('BlockWebsite', { isAdd: true, isConfiguredEverywhere: !ssid })}
        />
      </Box>
      {drawWebsites()}
    </Screen>
  );
};

export default WebBlockingScreen;

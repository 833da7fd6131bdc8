/*
 * Lists the QoS rules of the current network's switches and leads to the screen that edits one. A
 * single query feeds everything: its data become the rows, and its flags choose between
 * placeholder rows, a failure notice and the card for an empty list. Edit passes the whole rule
 * along as a parameter, while Add passes none, which makes the other screen start a new rule.
 */
import { type SwitchQoSRule, useSwitchQoSRules } from '@korrin/api/resources/switchQosRules';
import { useNewerNavigation } from '@korrin/components/navigation';
import { useNetworkBackButton } from '@korrin/components/newer/useBackButton';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { List } from '@korrin/design/List';
import { RefreshControl } from '@korrin/design/RefreshControl';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { failedOf } from '@korrin/domain/readings';
import { switchRuleTexts } from '@korrin/domain/switchQos';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { NO_DSCP } from './switchQosForm';

const t = makeTranslator({ scope: 'CONFIGURE.SWITCH_QOS' });

/** The QoS rules by which a site's switches tag traffic, so that urgent traffic goes first. */
export const SwitchQoSRulesScreen = () => {
  const { navigate } = useNewerNavigation();
  const networkId = useCurrentNetworkId();
  useNetworkBackButton();
  const reading = useSwitchQoSRules({ networkId });
  // isLoading puts three placeholder rows into the list, whereas isRefetching only turns the
  // indicator of the pull gesture.
  const { data, isLoading, isRefetching, refetch } = reading;
  // The fallback lets the rows be drawn before there are data. It also hides whether data arrived,
  // so the card for an empty list tests data itself: undefined shows no card, a loaded empty array
  // does.
  const rules = data ?? [];

  const drawRule = (rule: SwitchQoSRule) => {
    // The API marks a rule without a tag by NO_DSCP, and the texts expect null for it. The
    // replacement is made in a copy, so Edit still passes on the rule as it was read.
    const { title, lines } = switchRuleTexts({ ...rule, dscp: rule.dscp === NO_DSCP ? null : rule.dscp });
    return (
      <List.Item
        key={rule.id}
        title={title}
        description={lines}
        rightAccessory={
          <Button
            kind="tertiary"
            text={I18n.t('EDIT')}
            aria-label={`${I18n.t('EDIT')}: ${title}`}
            onPress={() => navigate('SwitchQoSRule', { rule })}
          />
        }
      />
    );
  };
  // The failure notice and the list don't exclude each other: if a refetch fails while earlier
  // rules are still there, both are drawn.
  return (
    <Screen
      addDefaultPadding
      refreshControl={<RefreshControl refreshing={isRefetching} onRefresh={() => void refetch()} />}
    >
      <Heading>{t('TITLE')}</Heading>
      <Text>{t('DESCRIPTION')}</Text>
      <Box flexDirection="row" alignItems="center" justifyContent="space-between">
        <Heading size="h3">{t('RULES')}</Heading>
        <Button
          kind="tertiary"
          text={I18n.t('ADD')}
          trailingIcon="Plus"
          onPress={() => navigate('SwitchQoSRule', {})}
        />
      </Box>
      {failedOf(reading).length > 0 && <Waiting reading={reading} />}
      {(isLoading || rules.length > 0) && (
        <List loading={isLoading && { numberOfRows: 3 }}>{rules.map(drawRule)}</List>
      )}
      {data?.length === 0 && (
        <Card>
          <Text>{I18n.t('NOT_ADDED')}</Text>
        </Card>
      )}
    </Screen>
  );
};

export default SwitchQoSRulesScreen;

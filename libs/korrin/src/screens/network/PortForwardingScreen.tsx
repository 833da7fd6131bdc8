/*
 * Shows the port forwarding rules of the current network in a table where they can be opened,
 * added and deleted. One query feeds the rows, the refresh control and the spinner. A rule has no
 * identifier of its own here, so its place in the queried array stands in for one: a press on a
 * row passes that index to the rule screen, while the section header opens the same screen without
 * an index. Deleting runs as a task that hands the rule and its place to the function from
 * `useChangeRules`.
 */
import { type PortForwardingRule, usePortForwardingRules } from '@korrin/api/resources/applianceFirewall';
import { FullScreenContainerView } from '@korrin/components/containers';
import { EditableRow } from '@korrin/components/EditableRow';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoDataFooter } from '@korrin/components/placeholders';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useEditMode } from '@korrin/components/useEditMode';
import { useTask } from '@korrin/components/useTask';
import { SPACING } from '@korrin/domain/constants';
import { withoutEntry } from '@korrin/domain/sameContent';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';
import { StyleSheet } from 'react-native';
import { type HeldRule, useChangeRules } from './portForwardingRules';

const t = makeTranslator({ scope: 'PORT_FORWARDING' });

/**
 * The range text is used only if both ports contain a hyphen. With "8000-8010" on both sides the
 * range text appears, but "80" together with "8000-8010" still gets the text for a single port.
 */
const describePorts = ({ localPort, publicPort, protocol }: PortForwardingRule): string => {
  const areRanges = localPort.includes('-') && publicPort.includes('-');
  return t(areRanges ? 'RULE_DESCRIPTION_PORT_RANGE' : 'RULE_DESCRIPTION_SINGLE_PORT', {
    localPort,
    publicPort,
    protocol: protocol.toUpperCase(),
  });
};

/** Lists the port forwarding rules, through which the internet reaches clients of the site. */
const PortForwardingScreen = () => {
  const { navigate } = useScreenNavigation();
  const isEditing = useEditMode({ hasClose: false });
  const query = usePortForwardingRules({ networkId: useCurrentNetworkId() });
  // Stays undefined until the query has data. The delete handler does nothing in that case, and
  // the footer gets the undefined value too, not an empty list.
  const rules = query.data?.rules;
  const changeRules = useChangeRules();
  // The entry is removed from the list that `changeRules` passes in, not from the `rules` of this
  // render. The rule travels with its place because an index alone would point at another rule if
  // the two lists differed.
  const deletion = useTask(({ rule, place }: HeldRule) =>
    changeRules((held) => withoutEntry(held, rule, place)),
  );

  // The row keys end with the index, as in "tcp,8080,0", so two rules with the same protocol and
  // public port still get different keys. The price is that deleting a row changes the keys of all
  // rows below it.
  return (
    <FullScreenContainerView>
      <KvoTable
        data={rules}
        reading={query}
        hasSeparators
        onRefresh={query.refetch}
        refreshing={query.isLoading}
        keyExtractor={({ protocol, publicPort }, index) => [protocol, publicPort, index].join()}
        renderRow={(rule, place) => (
          <EditableRow
            isEditing={isEditing}
            // The table adds its own `onPress` to `rule`, so use the entry of `rules`.
            onDelete={() => void (rules && deletion.run({ place, rule: rules[place] }))}
          >
            <SimpleDisclosureRow
              subtitle={describePorts(rule)}
              onPress={() => navigate('PortForwardingRule', { ruleIndex: place })}
            >
              {rule.name}
            </SimpleDisclosureRow>
          </EditableRow>
        )}
        ListHeaderComponent={
          <>
            <KvoText textStyle="secondary" screenStyles={styles.subtitle}>
              {t('SUBTITLE')}
            </KvoText>
            <SectionListHeader
              withHorizontalMargin
              heading={t('SECTION_HEADER')}
              onPress={() => navigate('PortForwardingRule')}
            />
          </>
        }
        ListFooterComponent={<NoDataFooter data={rules} noDataString={t('NO_RULES')} />}
      />
      <LoadingSpinner visible={query.isLoading || deletion.isPending} />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ subtitle: { margin: SPACING.default, marginBottom: 0 } });

export default PortForwardingScreen;

/*
 * Lists the switch QoS rules of the current network and lets the user open, add or delete them.
 * The query supplies the rows, and `switchRuleTexts` turns each rule into its title and lines. A
 * press passes the whole rule to the editing screen, while the section header passes empty
 * parameters, which that screen takes as a new rule. Deleting goes by the rule's id, through a
 * task whose pending state shows the spinner.
 */
import {
  type SwitchQoSRule,
  useDeleteSwitchQoSRule,
  useSwitchQoSRules,
} from '@korrin/api/resources/switchQosRules';
import { FullScreenContainerView } from '@korrin/components/containers';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { EditableRow } from '@korrin/components/EditableRow';
import { KvoTable } from '@korrin/components/KvoTable';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoDataFooter } from '@korrin/components/placeholders';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useEditMode } from '@korrin/components/useEditMode';
import { useTask } from '@korrin/components/useTask';
import { switchRuleTexts } from '@korrin/domain/switchQos';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';

const t = makeTranslator({ scope: 'SWITCH_QOS_LIST' });

/** The rules by which a site's switches give traffic a DSCP tag, which stands for its priority. */
export const SwitchQoSRulesListScreen = () => {
  const { navigate } = useScreenNavigation();
  const isEditing = useEditMode({ hasClose: false });
  const networkId = useCurrentNetworkId();
  const query = useSwitchQoSRules({ networkId });
  const { data } = query;
  const { mutateAsync } = useDeleteSwitchQoSRule();
  // Without a network the task fails before any request is made. Awaiting the mutation keeps the
  // task pending, and so the spinner visible, until the deletion has finished.
  const deletion = useTask(async (ruleId: string) => {
    if (!networkId) throw new Error();
    await mutateAsync({ networkId, ruleId });
  });

  // Must be given an entry of `data`, not the table's row object: the rule becomes a navigation
  // parameter and, on the next screen, the base of the draft, so an added `onPress` would travel
  // along.
  const drawRule = (rule: SwitchQoSRule) => {
    const { title, lines } = switchRuleTexts(rule);
    return (
      <EditableRow isEditing={isEditing} onDelete={() => void deletion.run(rule.id)}>
        <SimpleDisclosureRow
          subtitle={lines}
          onPress={() => navigate('SwitchQoSRule', { rule })}
          testID={`SWITCH_QOS_RULE_${rule.id}`}
        >
          {title}
        </SimpleDisclosureRow>
      </EditableRow>
    );
  };
  // The table gets an empty list while there is no data, but the footer gets `data` itself, so it
  // can tell rules that haven't been read from a list that is empty. The `data &&` in `renderRow`
  // also covers the first case, in which there is no entry to look up.
  return (
    <FullScreenContainerView>
      <KvoTable
        data={data ?? []}
        hasSeparators
        keyExtractor={({ id }) => id}
        // The table adds its own `onPress` to the row, so use the entry of `data`.
        renderRow={(_, index) => data && drawRule(data[index])}
        reading={query}
        ListHeaderComponent={
          <>
            <DefaultHeader title={t('HEADER.TITLE')} description={t('HEADER.SUBTITLE')} />
            <SectionListHeader
              withHorizontalMargin
              heading={t('TABLE_TITLE')}
              onPress={() => navigate('SwitchQoSRule', {})}
            />
          </>
        }
        ListFooterComponent={<NoDataFooter data={data} noDataString={I18n.t('NONE')} />}
      />
      <LoadingSpinner visible={query.isLoading || deletion.isPending} />
    </FullScreenContainerView>
  );
};

export default SwitchQoSRulesListScreen;

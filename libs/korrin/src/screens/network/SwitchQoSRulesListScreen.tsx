import {
  type SwitchQoSRule,
  useDeleteSwitchQoSRule,
  useSwitchQoSRules,
} from '@korrin/api/resources/switchPorts';
import { FullScreenContainerView } from '@korrin/components/containers';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { EditableRow } from '@korrin/components/EditableRow';
import { KvoTable } from '@korrin/components/KvoTable';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoData } from '@korrin/components/placeholders';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useEditMode } from '@korrin/components/useEditMode';
import { switchRuleTexts } from '@korrin/domain/switchQos';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useRef } from 'react';

const t = makeTranslator({ scope: 'SWITCH_QOS_LIST' });

/** The rules by which the switches of a site mark traffic. */
export const SwitchQoSRulesListScreen = () => {
  const { navigate } = useScreenNavigation();
  const isEditing = useEditMode({ hasClose: false });
  const networkId = useCurrentNetworkId();
  const { data, isLoading, error, refetch } = useSwitchQoSRules({ networkId });
  const { mutateAsync, isPending } = useDeleteSwitchQoSRule();

  const isBusy = useRef(false);
  const remove = async (ruleId: string) => {
    if (isBusy.current || !networkId) return;
    isBusy.current = true;
    // A rule that could not be deleted is still in the list, which is read again either way.
    await mutateAsync({ networkId, ruleId }).catch(() => refetch());
    isBusy.current = false;
  };

  const drawRule = (rule: SwitchQoSRule) => {
    const { title, lines } = switchRuleTexts(rule);
    return (
      <EditableRow isEditing={isEditing} onDelete={() => void remove(rule.id)}>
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
  return (
    <FullScreenContainerView>
      <KvoTable
        data={data ?? []}
        hasSeparators
        keyExtractor={({ id }) => id}
        // The table hands its own press over with each row, which is no part of the rule.
        renderRow={(_, index) => data && drawRule(data[index])}
        isFailure={!data && Boolean(error)}
        failureComponent={<NoData onPress={() => void refetch()} />}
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
      />
      <LoadingSpinner visible={isLoading || isPending} />
    </FullScreenContainerView>
  );
};

export default SwitchQoSRulesListScreen;

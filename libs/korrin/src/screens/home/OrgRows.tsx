/*
 * Draws one organisation of a chooser, in a plain and in an extended form. The plain form is a
 * single row that passes its organisation to onPress. The extended form falls back to the plain
 * one for all but the current organisation, which it draws as a drop-down of its sites. Choosing a
 * site ends in setNetwork, but a change to another site has to go through afterExitQuestions
 * first. The rows keep no state of their own and report choices through callbacks.
 */
import { DropDownRow } from '@korrin/components/DropDownRow';
import { KvoRowSeparator } from '@korrin/components/KvoRowSeparator';
import { KvoText } from '@korrin/components/KvoText';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { StatusIcon } from '@korrin/components/StatusIcon';
import { SPACING } from '@korrin/domain/constants';
import type { GeneralStatus } from '@korrin/domain/enums';
import { afterExitQuestions } from '@korrin/domain/exitQuestions';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { Organization } from '@korrin/store/records';
import { StyleSheet, View } from 'react-native';
import { withCurrentFirst } from './orgStatuses';

const t = makeTranslator({ scope: 'SETTINGS.ADVANCED.CHANGE_LUMO_ORG' });

/** An organisation from the cloud's list, or one from the global search, which has a `networkId` but no `url`. */
export interface ListedOrg extends Organization {
  networkId?: string;
}

interface OrgRowProps {
  org: ListedOrg;
  orgStatus: GeneralStatus;
  onPress: (org: ListedOrg) => void;
  testID?: string;
}

export const OrgRowEnterprise = ({ org, orgStatus, onPress, testID }: OrgRowProps) => (
  <SimpleDisclosureRow icon={<StatusIcon status={orgStatus} />} onPress={() => onPress(org)} testID={testID}>
    {org.name}
  </SimpleDisclosureRow>
);

interface Network {
  id: string;
  name: string;
}

interface OrgRowLumoProps extends OrgRowProps {
  currentOrgId?: string;
  numberOfOrgs: number;
  currentNetworkId?: string | null;
  /** The sites of the current organisation. */
  networkData?: readonly Network[];
  setNetwork: (networkId: string) => unknown;
  setReqPending?: (isPending: boolean) => void;
}

const Heading = ({ children }: { children: string }) => (
  <>
    <KvoText textStyle="label" screenStyles={styles.heading}>
      {children}
    </KvoText>
    <KvoRowSeparator />
  </>
);

/** The current organisation opens a list of its sites. A press on any other organisation chooses it. */
export const OrgRowLumo = ({
  currentOrgId,
  numberOfOrgs,
  currentNetworkId,
  networkData = [],
  setNetwork,
  setReqPending,
  ...row
}: OrgRowLumoProps) => {
  // What is left in row are the fields of OrgRowProps, so it can be passed to the plain row as it
  // is.
  const { org, orgStatus } = row;
  // Without a current organisation no id matches, and each row takes the plain form.
  if (org.id !== currentOrgId) return <OrgRowEnterprise {...row} />;

  const choose = (networkId: string) => {
    // Choosing the current site again changes nothing, so no questions are needed. The spinner
    // must not start here either, because it ends only with a change of site.
    if (networkId === currentNetworkId) return setNetwork(networkId);
    // Both steps wait for the callback, so the spinner doesn't start before the change of site
    // goes ahead.
    return afterExitQuestions(() => {
      // The spinner ends when the site changes.
      setReqPending?.(true);
      setNetwork(networkId);
    });
  };
  // The second heading introduces the organisations that the list draws below this row. With a
  // single organisation there are none, so it is left out.
  return (
    <View>
      <Heading>{t('CURRENT')}</Heading>
      <DropDownRow
        title={org.name}
        icon={
          <View style={styles.icon}>
            <StatusIcon status={orgStatus} />
          </View>
        }
        titleTextStyle={styles.name}
        noMargin
        testID="ORG_LIST.NETWORK_DROPDOWN"
      >
        {withCurrentFirst(networkData, currentNetworkId ?? undefined).map(({ id, name }) => (
          <SimpleDisclosureRow key={id} hideDisclosureIcon onPress={() => choose(id)}>
            <KvoText
              textStyle={id === currentNetworkId ? 'activeTab' : 'default'}
              screenStyles={id === currentNetworkId && styles.current}
            >
              {name}
            </KvoText>
          </SimpleDisclosureRow>
        ))}
      </DropDownRow>
      {numberOfOrgs > 1 && <Heading>{t('OTHER')}</Heading>}
    </View>
  );
};

const styles = StyleSheet.create({
  heading: { margin: SPACING.default, marginBottom: SPACING.small },
  // In line with the rows of the other organisations.
  icon: { marginLeft: SPACING.default },
  name: { marginLeft: SPACING.medium },
  current: { fontWeight: '600' },
});

import { EditableRow } from '@korrin/components/EditableRow';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { ListRow } from '@korrin/components/ListRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoDataFooter } from '@korrin/components/placeholders';
import { useEditMode } from '@korrin/components/useEditMode';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { SPACING } from '@korrin/domain/constants';
import { isRecord, isString } from '@korrin/domain/guards';
import { placeOf } from '@korrin/domain/sameContent';
import { getHostFromUrl } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { L7FirewallRule } from '@korrin/store/records';
import { securityWebBlockingRules } from '@korrin/store/selectors/networkSettings';
import { firewallLayerRulesOnSSIDsSelector, slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { StyleSheet } from 'react-native';
import { BlockScopeHeader } from './BlockScopeHeader';
import { useBlockedSites, useChangeBlockedSites } from './blockedSites';

const t = makeTranslator({ scope: 'BLOCK_CONTENT' });

/** Applications, which are blocked elsewhere, are no text. */
const textOf = (value: unknown): string => {
  const text = isRecord(value) ? value.name : value;
  return isString(text) ? text : '';
};

interface Deletion {
  deleted: { rule: L7FirewallRule; ruleNumber: number; ssidNumber?: number } | null;
}

interface BlockedSitesProps {
  ssidNumber?: number;
  isEditing: boolean;
  onDelete: (deleted: Deletion['deleted']) => void;
}

const BlockedSites = ({ ssidNumber, isEditing, onDelete }: BlockedSitesProps) => {
  const { navigate } = useScreenNavigation();
  const rules = useBlockedSites(ssidNumber);
  const scope = { ssidNumber, isQZ: ssidNumber === undefined };
  return (
    <>
      <BlockScopeHeader ssidNumber={ssidNumber} onAdd={() => navigate('BlockWebsite', scope)} />
      {rules.map((rule, ruleNumber) => {
        const text = textOf(rule.value);
        const site = getHostFromUrl(text) ?? t('DEFAULT_DOMAIN');
        return (
          <EditableRow
            key={ruleNumber}
            isEditing={isEditing}
            onDelete={() => onDelete({ rule, ruleNumber, ssidNumber })}
          >
            <ListRow
              subtitle1={text}
              rowStyles={styles.row}
              leftStyle={styles.text}
              onPress={
                isString(rule.value) ? () => navigate('BlockWebsite', { ...scope, ruleNumber }) : undefined
              }
            >
              {t('BLOCK_FOO', { blocked_url: site.toUpperCase() })}
            </ListRow>
          </EditableRow>
        );
      })}
      <NoDataFooter data={rules} noDataString={t('NO_RESTRICTIONS')} />
    </>
  );
};

/** The Wi-Fi networks whose lists are known, and before them the whole site. */
const useScopes = (ssidNumber: number | undefined): (number | undefined)[] => {
  const hasGatewayList = Boolean(useAppSelector(securityWebBlockingRules));
  const lists = useAppSelector(firewallLayerRulesOnSSIDsSelector) ?? {};
  if (ssidNumber !== undefined) return [ssidNumber];
  return [...(hasGatewayList ? [undefined] : []), ...Object.keys(lists).map(Number)];
};

/** The websites that nobody reaches, in one Wi-Fi network or in all of them. */
export const BlockContentScreen = ({ ssidNumber }: { ssidNumber?: number }) => {
  const { loadNodes, getQZLayer7FirewallRules, getSSIDLayer7FirewallRules } = useActions();
  const networkId = useRequiredNetworkId('BlockContentScreen');
  const ssids = useAppSelector(slimSsidsSelector);
  const isEditing = useEditMode({ hasClose: false });
  const change = useChangeBlockedSites();
  const load = () => {
    if (ssidNumber !== undefined) return getSSIDLayer7FirewallRules(ssidNumber);
    // A site without a gateway has no such list.
    getQZLayer7FirewallRules().catch(() => {});
    const enabled = ssids.filter((ssid) => ssid.enabled);
    return Promise.all([
      loadNodes(networkId),
      ...enabled.map(({ number }) => getSSIDLayer7FirewallRules(number)),
    ]);
  };
  const editor = useEditor<Deletion>({
    stored: { deleted: null },
    reading: useReading(load, networkId),
    save: async ({ deleted }) => {
      if (!deleted) return;
      await change(deleted.ssidNumber, (rules) => {
        const place = placeOf(rules, deleted.rule, deleted.ruleNumber);
        return rules.filter((_, index) => index !== place);
      });
    },
  });
  return (
    <EditorScreen editor={editor}>
      {useScopes(ssidNumber).map((scope) => (
        <BlockedSites
          key={scope ?? 'QZ'}
          ssidNumber={scope}
          isEditing={isEditing}
          onDelete={(deleted) => void editor.apply({ deleted })}
        />
      ))}
    </EditorScreen>
  );
};

const styles = StyleSheet.create({
  row: { paddingHorizontal: SPACING.default },
  text: { width: '100%' },
});

export default BlockContentScreen;

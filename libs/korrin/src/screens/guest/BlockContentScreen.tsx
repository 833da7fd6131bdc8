import { queryClient } from '@korrin/api/queries';
import { useSsidL7FirewallRules } from '@korrin/api/resources/ssidPolicies';
import { EditableRow } from '@korrin/components/EditableRow';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { ListRow } from '@korrin/components/ListRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoDataFooter } from '@korrin/components/placeholders';
import { useEditMode } from '@korrin/components/useEditMode';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { useTask } from '@korrin/components/useTask';
import { Waiting } from '@korrin/components/Waiting';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { SPACING } from '@korrin/domain/constants';
import { isRecord, isString } from '@korrin/domain/guards';
import { failedOf } from '@korrin/domain/readings';
import { withoutEntry } from '@korrin/domain/sameContent';
import { getHostFromUrl } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { StyleSheet } from 'react-native';
import { BlockScopeHeader } from './BlockScopeHeader';
import { type BlockedSite, useBlockedSites, useChangeBlockedSites } from './blockedSites';

const t = makeTranslator({ scope: 'BLOCK_CONTENT' });

/** Returns an empty text if the value contains no text, which is possible for rules that were made in the console. */
const textOf = ({ value }: BlockedSite): string => {
  const text: unknown = isRecord(value) ? value.name : value;
  return isString(text) ? text : '';
};
const nameOf = (rule: BlockedSite): string => {
  const text = textOf(rule);
  if (rule.type === 'port') return I18n.t('PORTS.NUMBER', { port_number: text });
  return (rule.type === 'host' ? (getHostFromUrl(text) ?? t('DEFAULT_DOMAIN')) : text).toUpperCase();
};

/** Whether a Wi-Fi network's rules were already loaded. Without them, the site's list leaves out a Wi-Fi network that is off. */
const isRead = (networkId: string, ssidNumber: number): boolean =>
  queryClient.getQueryData(useSsidL7FirewallRules.queryKey({ networkId, ssidNumber })) !== undefined;

interface Entry {
  rule: BlockedSite;
  ruleNumber: number;
  ssidNumber?: number;
}

interface BlockedSitesProps {
  ssidNumber?: number;
  isEditing: boolean;
  onDelete: (entry: Entry) => void;
}

const BlockedSites = ({ ssidNumber, isEditing, onDelete }: BlockedSitesProps) => {
  const { navigate } = useScreenNavigation();
  const reading = useBlockedSites(ssidNumber);
  const rules = reading.data?.rules;
  const isQZ = ssidNumber === undefined;
  const scope = { ssidNumber, isQZ };
  // Hidden until the rules have loaded, which never happens at a site without a gateway.
  if (isQZ && !rules) return null;
  return (
    <>
      <BlockScopeHeader ssidNumber={ssidNumber} onAdd={() => navigate('BlockWebsite', scope)} />
      {rules?.map((rule, ruleNumber) => (
        <EditableRow
          key={ruleNumber}
          isEditing={isEditing}
          onDelete={() => onDelete({ rule, ruleNumber, ssidNumber })}
        >
          <ListRow
            subtitle1={textOf(rule)}
            rowStyles={styles.row}
            leftStyle={styles.text}
            // Only websites can be edited. Saving any other rule would turn it into a website.
            onPress={
              rule.type === 'host' ? () => navigate('BlockWebsite', { ...scope, ruleNumber }) : undefined
            }
          >
            {t('BLOCK_FOO', { blocked_url: nameOf(rule) })}
          </ListRow>
        </EditableRow>
      ))}
      {rules && <NoDataFooter data={rules} noDataString={t('NO_RESTRICTIONS')} />}
      {!rules && reading.isFetching && <KvoSpinner />}
      {failedOf(reading).length > 0 && <Waiting reading={reading} />}
    </>
  );
};

/** Lists the blocked websites of one Wi-Fi network, or those of the whole site and of its Wi-Fi networks. */
export const BlockContentScreen = ({ ssidNumber }: { ssidNumber?: number }) => {
  const { loadNodes } = useActions();
  const networkId = useRequiredNetworkId('BlockContentScreen');
  const ssids = useAppSelector(slimSsidsSelector);
  const isEditing = useEditMode({ hasClose: false });
  // Loads the gateway's name, which `BlockWebsite` shows in the error for a website that is already blocked.
  const devices = useReading(() => loadNodes(networkId), networkId);
  const change = useChangeBlockedSites();
  const deletion = useTask((deleted: Entry) =>
    change(deleted.ssidNumber, (rules) => withoutEntry(rules, deleted.rule, deleted.ruleNumber)),
  );
  const shown = ssids.filter(({ enabled, number }) => enabled || isRead(networkId, number));
  const scopes = ssidNumber === undefined ? [undefined, ...shown.map(({ number }) => number)] : [ssidNumber];
  return (
    <EditorScreen editor={{ isPending: deletion.isPending || devices.isFetching }}>
      {scopes.map((scope) => (
        <BlockedSites
          key={scope ?? 'QZ'}
          ssidNumber={scope}
          isEditing={isEditing}
          onDelete={(entry) => void deletion.run(entry)}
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

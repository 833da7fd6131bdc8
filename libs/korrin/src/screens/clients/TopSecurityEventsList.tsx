/*
 * Shows up to three blocked websites of one client in a card, with a way to all of them and to the
 * details of each. The events come from the caller and each is rendered by `SecurityEventsRow`.
 */
import { useScreenNavigation } from '@korrin/components/navigation';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { TopItemsList } from '@korrin/components/SummaryList';
import { CLIENT } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { SecurityEvent } from '@korrin/store/reducers/dnsSecurity';
import { clientName, type MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { StyleSheet } from 'react-native';
import { SecurityEventsRow } from './SecurityEventsRow';

const t = makeTranslator({ scope: 'TOP_SECURITY_EVENTS_LIST' });

interface TopSecurityEventsListProps {
  securityEvents?: readonly SecurityEvent[];
  timezone?: string;
  client: MergedClient;
}

/** The latest harmful websites that were blocked for a client. */
export const TopSecurityEventsList = ({ securityEvents, timezone, client }: TopSecurityEventsListProps) => {
  const { navigate } = useScreenNavigation();
  // Missing and empty events both hide the whole card, heading included.
  if (!securityEvents?.length) return null;
  // The events aren't sorted here, so the caller has to pass the latest first. The index is part
  // of the key because two events can have the same timestamp. The full list looks events up by
  // the client's `hashedIp4`, with null turned into undefined, while a row hands its own event and
  // client to the details screen.
  return (
    <SummaryCard
      heading={t('HEADING')}
      subheading={t('SUBHEADING', { client_word: I18n.t(CLIENT) })}
      removeBottomBorder
      contentContainerStyles={styles.content}
    >
      <TopItemsList
        items={securityEvents}
        maxItemsToDisplay={3}
        onPressSeeAll={() => navigate('SecurityEventsList', { ipAddress: client.hashedIp4 ?? undefined })}
        customRenderRow={(securityEvent, index) => (
          <SecurityEventsRow
            key={`${securityEvent.timestamp} ${index}`}
            activity={securityEvent}
            clientName={clientName(client)}
            timezone={timezone}
            onPress={() => navigate('SecurityEventDetails', { securityEvent, client })}
          />
        )}
      />
    </SummaryCard>
  );
};

const styles = StyleSheet.create({ content: { marginHorizontal: 0, paddingHorizontal: 0 } });

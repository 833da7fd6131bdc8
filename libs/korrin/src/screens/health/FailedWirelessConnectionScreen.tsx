/*
 * Turns one failed connection, handed over whole as a parameter, into a table of labelled facts.
 * The store adds only what the failure lacks: the time zone for its timestamp and the map that
 * leads from a MAC address to a client id. Each fact carries its own press handler, so the table
 * can draw every row the same way, and the rows of the client and the access point lead on to
 * their detail screens.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { makeDateTimeString } from '@korrin/domain/dates';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useAppSelector } from '@korrin/store/hooks';
import { clientsByMac } from '@korrin/store/selectors/clients';
import { getNetworkTimezone } from '@korrin/store/selectors/organizations';
import type { DisplayableFailedConnection } from '@korrin/store/selectors/wirelessHealth';
import { useEffect } from 'react';

const t = makeTranslator({ scope: 'NETWORK_OVERVIEW.WIRELESS_HEALTH.FAILED_CONNECTIONS.LABELS' });

/**
 * One row of the table: `value` is the main text and `extra` a smaller line below it, left out
 * when empty. Without `open`, the row gets no press handler.
 */
interface Fact {
  label: string;
  value?: string;
  extra?: string;
  open?: () => void;
}

/** Returns a name with the MAC address below it. Without a name, the address is shown only once. */
const named = (name: string, mac?: string) => ({ value: name, extra: mac === name ? undefined : mac });

/**
 * Carries the failure itself rather than an id, so nothing has to be loaded or looked up to show
 * it.
 */
export interface FailedWirelessConnectionParams {
  failedConnection?: DisplayableFailedConnection;
}

/** One failed attempt of a client to connect to the Wi-Fi. */
const FailedWirelessConnectionScreen = ({ failedConnection }: FailedWirelessConnectionParams) => {
  const { navigate } = useScreenNavigation();
  const timezone = useAppSelector(getNetworkTimezone);
  const clientIds = useAppSelector(clientsByMac);
  // Reporting runs in an effect, after rendering, and again only when one of the two values
  // changes, not on each render.
  useEffect(() => {
    notifyNonOptional('param `timezone` undefined for FailedWirelessConnectionScreen', timezone);
    notifyNonOptional('param `clientIds` undefined for FailedWirelessConnectionScreen', clientIds);
  }, [timezone, clientIds]);

  // Has to stay below the hooks: React needs the same hooks in the same order on each render,
  // whether or not there is a failure to show.
  if (!failedConnection) return null;
  const { clientName, clientMac, apName, apMac, serial, ssidName, type, failureStep, ts } = failedConnection;
  // If `clientName` equals `clientMac`, that row has one line instead of two. A missing `ts` is
  // passed on as NaN, not as 0, which would stand for a moment in 1970.
  const facts: Fact[] = [
    {
      label: capitalizeFirstLetter(I18n.t('DEVICE_WORD')),
      ...named(clientName, clientMac),
      // The MAC address is exchanged for a client id only at the press, using the map from the
      // latest render.
      open: () => navigate('ClientDetails', { id: clientIds[clientMac]?.id }),
    },
    {
      label: t('AP'),
      ...named(apName, apMac),
      open: serial ? () => navigate('HardwareDetails', { serialNumber: serial }) : undefined,
    },
    { label: I18n.t('NETWORK_WORD'), value: ssidName },
    { label: t('REASON'), value: type, extra: failureStep },
    { label: t('TIMESTAMP'), value: makeDateTimeString(new Date(ts ?? Number.NaN).getTime(), timezone) },
  ];
  // Labels serve as row keys, so no two facts may have the same label.
  return (
    <FullScreenContainerView>
      <KvoTable
        data={facts}
        hasSeparators
        keyExtractor={({ label }) => label}
        renderRow={({ label, value, extra, open }) => (
          <SimpleDisclosureRow onPress={open}>
            <KvoText textStyle="smallSecondary">{label}</KvoText>
            <KvoText>{value}</KvoText>
            {extra && <KvoText textStyle="smallSecondary">{extra}</KvoText>}
          </SimpleDisclosureRow>
        )}
      />
    </FullScreenContainerView>
  );
};

export default FailedWirelessConnectionScreen;

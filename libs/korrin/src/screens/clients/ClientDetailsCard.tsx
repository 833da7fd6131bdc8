/*
 * Shows a client's operating system and addresses as copyable rows in a summary list. A row that
 * doesn't apply is put into the array as `false` and filtered out just before rendering.
 */
import { SummaryList } from '@korrin/components/SummaryList';
import { CLIENT } from '@korrin/domain/constants';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { clientOS, type MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { CopyableTwoColumnRow, type TwoColumnRowProps } from './TwoColumnRow';

const t = makeTranslator({ scope: 'CLIENT_DETAILS' });
const nameOf = makeTranslator({ scope: 'CLIENT_DETAILS.CLIENT_ATTRIBUTES' });

interface ClientDetailsCardProps {
  client?: MergedClient;
  loading?: boolean;
  disableBottomBorder?: boolean;
}

/** What a client is, and its addresses. */
export const ClientDetailsCard = ({ client, loading, disableBottomBorder }: ClientDetailsCardProps) => {
  if (!client) return null;
  const { mac, ip, ip6, vlan } = client;
  // Looks only at `ip6`, whatever the name suggests. With `ip6` but no `ip`, there is an IPV6 row
  // and no IPV4 row, because the row of `ip` has its own check.
  const hasBoth = __TAVRIN_LUMO__ && Boolean(ip6);
  // The IPV6 row needs `__TAVRIN_LUMO__` to be on and the VLAN row needs it to be off, so one card
  // never has both.
  const rows: (TwoColumnRowProps | false)[] = [
    { title: nameOf('OS'), value: clientOS(client) },
    { title: nameOf('MAC'), value: mac },
    Boolean(ip) && { title: nameOf(hasBoth ? 'IPV4' : 'IP'), value: ip },
    hasBoth && { title: nameOf('IPV6'), value: ip6 },
    !__TAVRIN_LUMO__ && Boolean(vlan) && { title: nameOf('VLAN'), value: vlan },
  ];
  return (
    <SummaryList
      heading={t('INFO_TITLE', { client_word: capitalizeFirstLetter(I18n.t(CLIENT)) })}
      contentRows={rows.filter((row) => row !== false)}
      customRenderRow={(row) => <CopyableTwoColumnRow {...row} />}
      loading={loading}
      disableBottomBorder={disableBottomBorder}
    />
  );
};

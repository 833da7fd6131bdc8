/*
 * Lists the reserved ranges and the fixed client addresses of a VLAN in two sections and opens the
 * matching editing screen for each entry. Nothing is changed here: the buttons only navigate, and
 * what they pass decides between adding and editing. A section shows its entries, or a card saying
 * that there are none.
 */
import { useVlan } from '@korrin/api/resources/vlans';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { Children, type ReactNode } from 'react';
import { SettingsHeading } from '../../wireless/newer/SettingsHeading';

const t = makeTranslator({ scope: 'RESERVED_ADDRESSES' });

interface SectionProps {
  title: string;
  onAdd: () => void;
  /**
   * Pass an array of rows, which may be empty. `Children.count` also counts `null` and `false`, so
   * a conditional child that renders nothing would still bring up an empty list instead of the
   * card.
   */
  children: ReactNode;
}

/**
 * The heading is added to the button's `aria-label`, because both sections have a button with the
 * same visible text and a screen reader couldn't tell them apart.
 */
const Section = ({ title, onAdd, children }: SectionProps) => (
  <Box gap="xs">
    <Box flexDirection="row" alignItems="center" justifyContent="space-between" paddingLeft="sm" gap="xs">
      <Box flex={1}>
        <Heading size="h4">{title}</Heading>
      </Box>
      <Button
        kind="tertiary"
        text={I18n.t('ADD')}
        trailingIcon="Plus"
        aria-label={`${I18n.t('ADD')}: ${title}`}
        onPress={onAdd}
      />
    </Box>
    {Children.count(children) > 0 ? (
      <List>{children}</List>
    ) : (
      <Card>
        <Text>{I18n.t('NOT_ADDED')}</Text>
      </Card>
    )}
  </Box>
);

/**
 * `name` is only for screen readers, since the visible text is the same in every row.
 */
const EditButton = ({ name, onPress }: { name: string; onPress: () => void }) => (
  <Button kind="tertiary" text={I18n.t('EDIT')} aria-label={`${I18n.t('EDIT')}: ${name}`} onPress={onPress} />
);

/** The addresses of a VLAN that its DHCP server doesn't give out, or only to one client. */
export const ReservedAddressesScreen = () => {
  const { vlanId } = useScreenParams<'ReservedAddresses'>();
  const { navigate } = useNewerNavigation();
  const query = useVlan({ networkId: useCurrentNetworkId(), vlanId });
  // The two editing screens are opened differently. The one for ranges gets the id and reads the
  // VLAN itself, while the one for devices gets this whole object, so it can't be opened before
  // the VLAN has been read.
  const vlan = query.data;
  if (!vlan) return <Waiting reading={query} />;
  return (
    <Screen addDefaultPadding>
      <SettingsHeading title={t('TITLE')} text={t('SUBTITLE')} />
      <Section title={t('VARAz3.IP_RANGES_LABEL')} onAdd={() => navigate('ReserveIpAddress', { vlanId })}>
        {vlan.reservedIpRanges.map(({ start, end, comment }, reservedIpIndex) => {
          // Shared by the row and its button, so both open the same range. The index is the
          // position in the list as now shown, so the second range is opened with 1. The add
          // button leaves the index out, which makes the same screen start with an empty range.
          const open = () => navigate('ReserveIpAddress', { vlanId, reservedIpIndex });
          return (
            <List.Item
              key={reservedIpIndex}
              title={comment}
              description={`${start} - ${end}`}
              hidePressable
              onPress={open}
              rightAccessory={<EditButton name={comment} onPress={open} />}
            />
          );
        })}
      </Section>
      <Section title={t('VARAz3.DEVICES_LABEL')} onAdd={() => navigate('ReserveDevice', { vlan })}>
        {Object.entries(vlan.fixedIpAssignments).map(([mac, { name, ip }]) => (
          <List.Item
            key={mac}
            title={name}
            description={ip}
            rightAccessory={
              <EditButton name={name} onPress={() => navigate('ReserveDevice', { vlan, mac })} />
            }
          />
        ))}
      </Section>
    </Screen>
  );
};

export default ReservedAddressesScreen;

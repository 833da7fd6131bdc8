/*
 * Offers the link speeds that a switch port supports as radio buttons and saves a speed as soon as
 * it is chosen. The editor's draft decides which button is checked, and a toast confirms a
 * successful save.
 */
import { type SwitchPort, useChangeSwitchPorts, useSwitchPort } from '@korrin/api/resources/switchPorts';
import { useScreenParams } from '@korrin/components/navigation';
import { useEditor } from '@korrin/components/useEditor';
import { Box } from '@korrin/design/Box';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { showToast } from '@korrin/design/toast';
import { makeTranslator } from '@korrin/i18n/scoped';
import { linkSpeedText } from './linkSpeeds';

const t = makeTranslator({ scope: 'LINK_SPEED' });

const LinkSpeeds = ({ port: opened, serial }: { port: SwitchPort; serial: string }) => {
  const { portId } = opened;
  // The port handed over by navigation fills in until the query has data, so the speeds can be
  // shown at once.
  const { data: port = opened } = useSwitchPort(serial, portId);
  const { mutateAsync } = useChangeSwitchPorts();
  const editor = useEditor({
    stored: { linkSpeed: port.linkNegotiation },
    save: ({ linkSpeed }) =>
      mutateAsync({
        serial,
        // Replaces one port in the list it is given and passes the others through untouched. The
        // speed is laid over the port from that list, not over the one on the screen, which may be
        // older.
        change: (ports) =>
          ports.map((one) => (one.portId === portId ? { ...one, linkNegotiation: linkSpeed } : one)),
      }),
  });
  const choose = async (linkSpeed: string) => {
    if (await editor.apply({ linkSpeed })) showToast(t('SUCCESS'));
  };
  return (
    <Screen addDefaultPadding>
      <Box bottomDividerBorder paddingBottom="sm">
        <Heading>{t('TITLE')}</Heading>
      </Box>
      <Text>{t('DESCRIPTION')}</Text>
      <List>
        {port.linkNegotiationCapabilities.map((speed) => (
          <List.RadioItem
            key={speed}
            {...linkSpeedText(speed)}
            radioValue={speed}
            checkedRadioValue={editor.draft?.linkSpeed}
            onRadioValueChange={choose}
          />
        ))}
      </List>
    </Screen>
  );
};

/** Changes the link speed of a switch port. */
export const LinkSpeedSettingsScreen = () => {
  const { port, serial } = useScreenParams<'LinkSpeedSettings'>();
  // Tested out here because the hooks of LinkSpeeds need a port and a serial from the first
  // render.
  return port && serial ? <LinkSpeeds port={port} serial={serial} /> : null;
};

export default LinkSpeedSettingsScreen;

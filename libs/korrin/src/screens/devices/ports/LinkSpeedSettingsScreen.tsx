import { readNow } from '@korrin/api/changes';
import { type SwitchPort, useSwitchPorts, useUpdateSwitchPort } from '@korrin/api/resources/switchPorts';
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
  const { data: port = opened } = useSwitchPorts(
    { serial },
    { select: (ports) => ports.find((one) => one.portId === portId) },
  );
  const { mutateAsync } = useUpdateSwitchPort();
  const editor = useEditor({
    stored: { linkSpeed: port.linkNegotiation },
    save: async ({ linkSpeed }) => {
      // The whole port is written, and may have been switched off or renamed since it was shown.
      const ports = await readNow(useSwitchPorts, { serial });
      const current = ports.find((one) => one.portId === portId) ?? port;
      await mutateAsync({ serial, portId, switchPort: { ...current, linkNegotiation: linkSpeed } });
    },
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

/** Chooses how fast a port of a switch talks. */
export const LinkSpeedSettingsScreen = () => {
  const { port, serial } = useScreenParams<'LinkSpeedSettings'>();
  return port && serial ? <LinkSpeeds port={port} serial={serial} /> : null;
};

export default LinkSpeedSettingsScreen;

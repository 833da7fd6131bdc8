/*
 * Offers the tests and actions of one device as a card of buttons. Most of them only navigate and
 * hand over the device or its ids, so the work happens on the screen that opens. The connection
 * test first asks for a target in an action sheet, and the LSP button launches a link for the
 * product type instead of navigating.
 */
import { useScreenNavigation } from '@korrin/components/navigation';
import { showActionSheet } from '@korrin/domain/dialogs';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { launchLSP } from '@korrin/domain/links';
import { getProductType } from '@korrin/domain/modelLists';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';
import { LiveToolsButton } from './LiveToolsButton';
import { TroubleshootingToolsCard } from './TroubleshootingToolsCard';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

/** The tools that a device offers. */
export const HardwareTroubleshootingTools = ({ device }: { device: Device }) => {
  const { navigate } = useScreenNavigation();
  const { id, serial, model, lspConnected } = device;

  const testConnection = () => {
    // The action sheet answers with an index, so the labels and the `open` functions come from the
    // same list and stay in step. Index 1 opens PingWebsite, for example, and an index outside the
    // list does nothing.
    const targets = [
      { name: I18n.t('TAVRIN_LUMO'), open: () => navigate('PingHost', { device }) },
      { name: t('A_WEBSITE'), open: () => navigate('PingWebsite', { device }) },
    ];
    showActionSheet(
      targets.map(({ name }) => t('TEST_CONNECTION_TO', { name })),
      (index) => targets[index]?.open(),
      { title: t('TEST_CONNECTION') },
    );
  };

  // The LSP button needs `lspConnected` to be exactly true, so a device without that field doesn't
  // show it.
  return (
    <TroubleshootingToolsCard onMoreToolsPress={() => navigate('Troubleshooting', { device })}>
      <LiveToolsButton name="global" label={t('TEST_CONNECTION')} onPress={testConnection} />
      {lspConnected === true && (
        <LiveToolsButton
          name="file-search"
          label={t('LSP')}
          onPress={() => launchLSP(getProductType(model))}
        />
      )}
      <LiveToolsButton
        name="blink"
        label={t('BLINK_LED')}
        onPress={() => navigate('BlinkLED', { id, serialNumber: serial })}
      />
      <LiveToolsButton
        name="reboot"
        label={I18n.t('REBOOT')}
        onPress={() => navigate('Restart', { device, customFilter: CUSTOM_FILTERS.DEVICE_CLIENTS(id) })}
      />
    </TroubleshootingToolsCard>
  );
};

export default HardwareTroubleshootingTools;

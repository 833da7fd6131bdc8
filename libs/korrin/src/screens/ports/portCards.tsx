/*
 * Notices about a port, each of them an `InlineAlert` with its own texts, buttons and test id.
 * They hold no state: the caller decides through `visible` when a notice is shown, and gets a
 * callback when something has to happen. The texts of the alerting notice come from the port's
 * status bits, the others are fixed translations.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { SPACING } from '@korrin/domain/constants';
import { communityUrl, documentationUrl } from '@korrin/domain/links';
import type { PrivateSwitchPort } from '@korrin/domain/portHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { StyleSheet } from 'react-native';
import { getAlertPortMessage } from './portAlerts';

const t = makeTranslator({ scope: 'PORTS' });

interface NoticeProps {
  visible: boolean;
  onExit: () => void;
}

interface PortAlertingCardProps extends NoticeProps {
  /**
   * Fills the placeholder `port_word` in the translated title.
   */
  portTitle: string;
  port: PrivateSwitchPort;
  showContactSupport: () => void;
}

/** Says what is wrong with a port. */
export const PortAlertingCard = ({
  portTitle,
  port,
  showContactSupport,
  ...notice
}: PortAlertingCardProps) => (
  <InlineAlert
    {...notice}
    alertTitle={t('ALERTING_PORT.TITLE', { port_word: portTitle })}
    alertMessage={getAlertPortMessage(port)}
    primaryButtonText={I18n.t('LIVE_TOOLS.LEARN_MORE')}
    onPrimaryPress={documentationUrl}
    secondaryButtonText={I18n.t('CONTACT_SUPPORT')}
    onSecondaryPress={showContactSupport}
    screenStyles={styles.card}
    testID="PORT_CARD_ALERTING"
  />
);

interface PortUplinkCardProps extends NoticeProps {
  isGateway?: boolean;
}

/**
 * `isGateway` only picks the message and isn't passed on to the alert. With `true` the key is
 * `INTERNET_PORT.QZ_MESSAGE`, otherwise `INTERNET_PORT.QH_MESSAGE`; a search for either full key
 * won't find this place.
 */
export const PortUplinkCard = ({ isGateway = false, ...notice }: PortUplinkCardProps) => (
  <InlineAlert
    {...notice}
    alertTitle={t('INTERNET_PORT.TITLE')}
    alertMessage={t(`INTERNET_PORT.${isGateway ? 'QZ' : 'QH'}_MESSAGE`)}
    primaryButtonText={I18n.t('LEARN_MORE')}
    onPrimaryPress={communityUrl}
    screenStyles={styles.card}
    testID="PORT_CARD_UPLINK"
  />
);

export const PortSFPCard = (notice: NoticeProps) => (
  <InlineAlert
    {...notice}
    alertTitle={t('SFP_PORT.TITLE')}
    alertMessage={t('SFP_PORT.MESSAGE')}
    primaryButtonText={I18n.t('LEARN_MORE')}
    onPrimaryPress={communityUrl}
    screenStyles={styles.card}
    testID="PORT_CARD_SFP"
  />
);

/**
 * Has no `onExit`, because this notice can't be dismissed. It stays until the caller sets
 * `visible` to false.
 */
interface PortDisabledCardProps {
  visible: boolean;
  enablePort: () => void;
}

export const PortDisabledCard = ({ visible, enablePort }: PortDisabledCardProps) => (
  <InlineAlert
    visible={visible}
    dismissible={false}
    alertTitle={t('DISABLED_PORT.TITLE')}
    alertMessage={t('DISABLED_PORT.MESSAGE')}
    primaryButtonText={t('DISABLED_PORT.ENABLE_PORT')}
    onPrimaryPress={enablePort}
    secondaryButtonText={I18n.t('LEARN_MORE')}
    onSecondaryPress={communityUrl}
    screenStyles={styles.card}
    testID="PORT_CARD_DISABLED"
  />
);

/**
 * The cards above may use this constant although it is defined last, because they read it only
 * when they render, after the module has loaded.
 */
const styles = StyleSheet.create({ card: { marginTop: SPACING.default } });

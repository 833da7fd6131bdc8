/*
 * Turns the first alert of a device into an inline card, and renders nothing if there is none. A
 * known alert name leads to its own message and a documentation search, any other name to the
 * default texts and the community page.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { SPACING } from '@korrin/domain/constants';
import { stripAlertTags, validateNodeAlertName, validNodeAlertMap } from '@korrin/domain/deviceModels';
import { communityUrl, documentationQueryUrl } from '@korrin/domain/links';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';
import { useState } from 'react';
import { LayoutAnimation, StyleSheet } from 'react-native';

interface DeviceAlertCardProps {
  device: Pick<Partial<Device>, 'alerts'>;
  onTroubleshoot: () => void;
}

/** Shows what is wrong with a device. If the user closes the card, it stays hidden until the screen is opened again. */
export const DeviceAlertCard = ({ device, onTroubleshoot }: DeviceAlertCardProps) => {
  // This hook has to stay above the early return, because React needs the same hooks in every
  // render. The state isn't tied to one alert: after closing, a different alert stays hidden too.
  const [isOpen, setIsOpen] = useState(true);
  const alert = device.alerts?.[0];
  if (!alert) return null;
  const name = alert.name ?? '';
  const isKnown = validateNodeAlertName(name);
  const text = isKnown ? validNodeAlertMap[name] : 'DEFAULT_ALERT_MESSAGE';
  // `||` also replaces a description that is empty once its tags are stripped.
  const title = (isKnown && stripAlertTags(alert.short_desc ?? '')) || I18n.t('DEFAULT_ALERT_TITLE');
  return (
    <InlineAlert
      visible={isOpen}
      onExit={() => {
        LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
        setIsOpen(false);
      }}
      alertTitle={title}
      alertMessage={text && I18n.t(text)}
      primaryButtonText={I18n.t('TROUBLESHOOT')}
      onPrimaryPress={onTroubleshoot}
      secondaryButtonText={I18n.t('LEARN_MORE')}
      onSecondaryPress={() => (isKnown ? documentationQueryUrl(title) : communityUrl())}
      screenStyles={styles.card}
      testID={`ALERT_${name.toUpperCase()}`}
    />
  );
};

const styles = StyleSheet.create({ card: { marginTop: SPACING.default, marginBottom: SPACING.small } });

export default DeviceAlertCard;

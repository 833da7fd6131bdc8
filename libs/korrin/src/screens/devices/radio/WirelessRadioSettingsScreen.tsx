/*
 * Reads an access point's radio settings and shows a card for each band. Pressing a card's edit
 * button opens the edit screen with that band, the settings read here and the serial number. A
 * band that has no settings is shown with its defaults.
 */
import { useWirelessRadioSettings } from '@korrin/api/resources/deviceOperations';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useDeviceBackButton } from '../useDeviceBackButton';
import {
  type BandSettings,
  bands,
  getChannelLabel,
  getChannelWidthLabel,
  getPowerLabel,
  type WirelessBand,
  WirelessBandTypesArray,
} from './radioOptions';

const t = makeTranslator({ scope: 'RADIO_SETTINGS' });

interface WirelessRadioBandCardProps {
  type: WirelessBand;
  band: BandSettings;
  /**
   * Covers later readings too: the card stays in place and shows that it is loading.
   */
  loading: boolean;
  /**
   * Gets the card's own band, so the screen can give every card the same kind of handler.
   */
  onEditPress: (type: WirelessBand) => void;
}

/** What one band of an access point is set to. */
export const WirelessRadioBandCard = ({ type, band, loading, onEditPress }: WirelessRadioBandCardProps) => {
  // Both subtitles name the channel, but only the one for 'fiveGhzSettings' adds the channel
  // width.
  const channel = getChannelLabel(band.channel);
  return (
    <Card label={bands[type].title()} loading={loading} loadingContentHeight="medium">
      <Card.Header
        title={t('VARAz3.TARGET_POWER', { target_power: getPowerLabel(band.targetPower) })}
        rightAccessory={
          <Button
            kind="tertiary"
            text={I18n.t('EDIT')}
            aria-label={`${I18n.t('EDIT')}: ${bands[type].title()}`}
            onPress={() => onEditPress(type)}
          />
        }
      />
      <Card.Content>
        <Text size="p2" color="light">
          {type === 'fiveGhzSettings'
            ? t('HARDWARE.FIVE_GHZ.SUBTITLE', {
                channel,
                channel_width: getChannelWidthLabel(band.channelWidth),
              })
            : t('HARDWARE.TWO_GHZ.SUBTITLE', { channel })}
        </Text>
      </Card.Content>
    </Card>
  );
};

/** The transmit power and the channels of an access point's two bands. */
export const WirelessRadioSettingsScreen = () => {
  // The whole device is needed for the back button, while reading and editing the settings take
  // just its serial number.
  const { device } = useScreenParams<'WirelessRadioSettings'>();
  const { serial } = device;
  const navigation = useNewerNavigation();
  useDeviceBackButton(device);
  // The full result is kept because `Waiting` needs it, beyond the two fields taken out below.
  const reading = useWirelessRadioSettings({ serialNumber: serial });
  const { data: radioSettings, isFetching } = reading;

  // Replaces the screen only while there are no settings at all. Once they exist, a new reading
  // sets `isFetching` and the cards stay visible. The hooks must stay above this return, since
  // React needs them to run in the same order on each render.
  if (!radioSettings) return <Waiting reading={reading} />;
  return (
    <Screen addDefaultPadding gap="md">
      <Heading>{t('TITLE')}</Heading>
      {WirelessBandTypesArray.map((type) => (
        <WirelessRadioBandCard
          key={type}
          type={type}
          band={radioSettings[type] ?? bands[type].defaults}
          loading={isFetching}
          onEditPress={(radioBand) =>
            navigation.navigate('WirelessRadioSettingsEdit', { radioBand, radioSettings, serial })
          }
        />
      ))}
    </Screen>
  );
};

export default WirelessRadioSettingsScreen;

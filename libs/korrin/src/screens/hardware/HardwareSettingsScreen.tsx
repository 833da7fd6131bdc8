/*
 * Shows the settings of one device, found in the store by its serial number, with rows that depend
 * on its product type. Name and address are saved through the device action, while the dynamic DNS
 * prefix goes through the appliance settings, which have a query and a mutation of their own. Some
 * rows navigate to another screen; the address and prefix rows set the prompt state instead, which
 * opens one of the two dialogs at the end.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { EditableNameHeader } from '@korrin/components/EditableNameHeader';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SPACING } from '@korrin/domain/constants';
import { deviceName } from '@korrin/domain/deviceModels';
import { showNetworkErrorWithRetry } from '@korrin/domain/dialogs';
import { getProductType } from '@korrin/domain/modelLists';
import { ProductType } from '@korrin/domain/networks';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { deviceState } from '@korrin/store/selectors/devices';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useApplianceSettings, useUpdateApplianceSettings } from './applianceSettings';
import { getIpAddressText } from './deviceAddress';
import { ImageThumbnail } from './ImageThumbnail';
import { SettingPrompt } from './SettingPrompt';
import { useMountingPhoto } from './useMountingPhoto';

const t = makeTranslator({ scope: 'HARDWARE_SETTINGS' });

/**
 * Handed over inside the image source, because ImageThumbnail takes the size of its box from
 * there. React Native can't lay out a remote picture without a given size.
 */
const THUMBNAIL = { width: 100, height: 100 };

/**
 * Marked as a header for screen readers, which the text style alone would not do.
 */
const Heading = ({ children }: { children: string }) => (
  <KvoText textStyle="subheading" accessibilityRole="header" screenStyles={styles.heading}>
    {children}
  </KvoText>
);

/** The settings of one device. */
const HardwareSettingsScreen = ({ serialNumber }: { serialNumber: string }) => {
  const { navigate } = useScreenNavigation();
  const { updateDevice } = useActions();
  const device = useAppSelector((state) => deviceState(state, { serialNumber }));
  const productType = getProductType(device.model);
  const isGateway = productType === ProductType.appliance;
  // Hooks must run in every render, so this one is called for all product types and is told by its
  // argument whether the device is a gateway.
  const applianceSettings = useApplianceSettings(isGateway);
  // The async variant returns a promise that rejects on failure. The prefix prompt's save returns
  // it, so the prompt can wait for the outcome.
  const { mutateAsync: updateSettings } = useUpdateApplianceSettings();
  // Holds all that the photo row needs: the thumbnail's address, the ways to choose and remove it,
  // and the busy flag for the spinner at the end.
  const photo = useMountingPhoto(device);
  // One state serves both prompts, so they can't be open together; undefined means that both are
  // closed.
  const [prompt, setPrompt] = useState<'address' | 'prefix'>();
  const closePrompt = () => setPrompt(undefined);

  const dynamicDns = applianceSettings.data?.dynamicDns;
  // A press has three outcomes: with settings loaded the prompt opens, after a failed load the
  // user is offered a retry, and during the first load nothing happens. The data is tested first,
  // so an error from a later reload doesn't block a prefix that is already known.
  const changePrefix = () => {
    if (dynamicDns) setPrompt('prefix');
    // Don't open the prompt without the current prefix: its field would be empty, and saving that would delete the prefix.
    else if (applianceSettings.error) showNetworkErrorWithRetry(() => void applianceSettings.refetch());
  };

  // The prompts and the spinner are siblings of the scrolling container, so they don't move with
  // its content. An empty address counts as none in the row, because || also replaces an empty
  // string, whereas the prompt needs a string and gets '' only in place of null or undefined.
  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll>
        <EditableNameHeader
          entity={I18n.t('HARDWARE_WORD')}
          title={deviceName({ name: device.name, serial: serialNumber })}
          save={(name) => updateDevice(serialNumber, { name })}
        />
        <Heading>{t('HEADINGS.DETAILS')}</Heading>
        <DisclosureRow
          subtitle={photo.thumbnail ? undefined : I18n.t('NONE')}
          onPress={photo.choose}
          inlineView={
            photo.thumbnail && (
              <ImageThumbnail show source={{ uri: photo.thumbnail, ...THUMBNAIL }} onClose={photo.remove} />
            )
          }
        >
          {t('MOUNTING_PHOTO.TITLE')}
        </DisclosureRow>
        <DisclosureRow subtitle={device.address || I18n.t('NONE')} onPress={() => setPrompt('address')}>
          {t('ADDRESS.TITLE')}
        </DisclosureRow>

        <Heading>{t('HEADINGS.SETTINGS')}</Heading>
        {productType === ProductType.wireless && (
          <DisclosureRow
            subtitle={t('RADIO_SETTINGS.DESCRIPTION')}
            onPress={() => navigate('RadioSettingsList', { serialNumber })}
          >
            {t('RADIO_SETTINGS.TITLE')}
          </DisclosureRow>
        )}
        {isGateway && (
          <>
            <DisclosureRow subtitle={t('SKELDRA.DESCRIPTION')} onPress={() => navigate('SkeldraSettings')}>
              {t('SKELDRA.TITLE')}
            </DisclosureRow>
            <DisclosureRow subtitle={dynamicDns?.url} onPress={changePrefix}>
              {t('DYNAMIC_DNS.TITLE')}
            </DisclosureRow>
            <DisclosureRow
              subtitle={t('L3_FIREWALL_RULES.DESCRIPTION')}
              onPress={() => navigate('L3FirewallRulesList')}
            >
              {t('L3_FIREWALL_RULES.TITLE')}
            </DisclosureRow>
          </>
        )}
        <DisclosureRow
          subtitle={getIpAddressText(device)}
          onPress={() => navigate('StaticIPConfiguration', { serialNumber })}
        >
          {t('IP_CONFIGURATION.TITLE')}
        </DisclosureRow>
      </FullScreenContainerView>
      <SettingPrompt
        title={t('ADDRESS.INPUT_MODAL.TITLE')}
        isOpen={prompt === 'address'}
        onClose={closePrompt}
        stored={device.address ?? ''}
        save={(address) => updateDevice(serialNumber, { address })}
      />
      <SettingPrompt
        title={t('DYNAMIC_DNS.INPUT_MODAL.TITLE')}
        isOpen={prompt === 'prefix'}
        onClose={closePrompt}
        stored={dynamicDns?.prefix ?? ''}
        save={(prefix) => updateSettings({ dynamicDns: { prefix } })}
        autoCapitalize="none"
      />
      <LoadingSpinner visible={photo.isBusy} />
    </View>
  );
};

/**
 * The wrapper has to fill the screen, or the scrolling container inside it would have no bounded
 * height to scroll in.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  heading: { marginHorizontal: SPACING.default, marginTop: SPACING.large, marginBottom: SPACING.small },
});

export default HardwareSettingsScreen;

/*
 * Composes a printable sheet from an SSID's name, password and QR code together with an
 * organization name, a message, a logo and a font weight. These settings are kept in the store by
 * network and SSID number, and each change writes the full set back. The HTML is generated only
 * when the preview or the download button is pressed, from the settings of that moment. Until an
 * SSID is there the screen waits, and for one that isn't configured it shows `DeletedNetwork`.
 */
import type { PdfInfo } from '@korrin/api/resources/ssids';
import { FullScreenContainerView } from '@korrin/components/containers';
import { PreviewFileButton } from '@korrin/components/headerButtons';
import { InputModal } from '@korrin/components/InputModal';
import { KvoRowSeparator } from '@korrin/components/KvoRowSeparator';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { PickerModalRow } from '@korrin/components/PickerModal';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { useTask } from '@korrin/components/useTask';
import { Waiting } from '@korrin/components/Waiting';
import { SPACING } from '@korrin/domain/constants';
import { askForPermission } from '@korrin/domain/dialogs';
import { sharedPassword } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { errorCode } from '@korrin/platform/errorCode';
import { IMAGE_ERRORS, pickImage } from '@korrin/platform/images';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { currentOrganization } from '@korrin/store/selectors/organizations';
import { getPdfInfo } from '@korrin/store/selectors/preferences';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import { SPLASH_IMAGE_DIMENSIONS } from '../guest/splashConstants';
import { DeletedNetwork } from './DeletedNetwork';
import { exportToPdf } from './exportToPdf';
import { useFreshSsid } from './useHeldSsid';
import { FONT_WEIGHTS, fontWeightOptions, generatePdfHTML } from './wifiSheet';

const t = makeTranslator({ scope: 'SSID_SHARE_PDF' });

/**
 * A function, so the titles are translated when they are needed. The input modal gets an entry as
 * its props, and `maxLength` also cuts the text: of 50 characters pasted as `orgName`, 40 remain.
 */
const prompts = () => ({
  orgName: { title: t('CUSTOMIZE.ORG_NAME.LABEL'), maxLength: 40 },
  customMessage: {
    title: t('CUSTOMIZE.CUSTOM_MESSAGE.LABEL'),
    subtitle: t('CUSTOMIZE.CUSTOM_MESSAGE.SUBTITLE'),
    maxLength: 200,
  },
});
/**
 * These names are fields of `PdfInfo` as well, which lets the screen read `info[field]` and save a
 * text under the same key.
 */
type Field = keyof ReturnType<typeof prompts>;

/** How the printed page of a Wi-Fi network looks. Each change is saved at once. */
const useSheetInfo = (networkId: string, ssidNumber: number) => {
  const { updatePDFInfo } = useActions();
  const { name = '' } = useAppSelector(currentOrganization);
  // The saved values come last and win over the defaults. If only a message was saved, the
  // organization's name and the normal font weight still apply, and without a saved record all
  // defaults do.
  const info: PdfInfo = {
    orgName: name,
    logoURL: '',
    base64Logo: '',
    customMessage: '',
    fontWeight: 'normal',
    ...useAppSelector(getPdfInfo)?.[networkId]?.[ssidNumber],
  };
  // Starts from the `info` of the current render. Values that belong together, such as the two
  // logo fields, therefore go into one call: a second call from the same render would write the
  // old value of the first back.
  const change = (changes: Partial<PdfInfo>) => {
    const next = { ...info, ...changes };
    // A name that the user has cleared is replaced by the organization's. This needs `||`, as `??`
    // would keep the empty text.
    updatePDFInfo(networkId, ssidNumber, { ...next, orgName: next.orgName || name });
  };
  return [info, change] as const;
};

/** Creates a page that a business prints to tell its guests how to join the Wi-Fi network. */
export const SSIDSharePDFScreen = ({ ssidNumber }: { ssidNumber: number }) => {
  const networkId = useRequiredNetworkId('SSIDSharePDFScreen');
  const { reading, ssid } = useFreshSsid(ssidNumber);
  const isReady = ssid?.configured === true;
  const [info, change] = useSheetInfo(networkId, ssidNumber);
  // The field being edited and its text so far. It reaches `change` only when the modal is
  // confirmed, and `undefined` means that no modal is open.
  const [typed, setTyped] = useState<{ field: Field; text: string }>();
  const [isChoosingWeight, setIsChoosingWeight] = useState(false);
  const window = useWindowDimensions();
  // Ignores a second press, which would replace the file that is being shown.
  const { run, isPending } = useTask((work: () => Promise<unknown>) => work());
  // The header button previews with `prints` left false, and the button in the browser passes
  // true. Both go through `run`, as choosing a logo does, so these tasks share one spinner.
  const showSheet = (prints = false) =>
    run(() =>
      exportToPdf(
        generatePdfHTML({
          ...info,
          organizationName: info.orgName,
          ssidName: ssid?.name ?? '',
          ssidPassword: sharedPassword(ssid),
          qrCode: ssid?.qrCode,
        }),
        { prints, onRefused: () => askForPermission('storage') },
      ),
    );
  const chooseLogo = async () => {
    try {
      // Crops to the dimensions from which the logo's frame below takes its aspect ratio, so the
      // picture fits it.
      const logo = await pickImage({ crop: true, ...SPLASH_IMAGE_DIMENSIONS });
      // Without a picked image the present logo stays.
      if (logo) change({ logoURL: logo.uri, base64Logo: logo.base64 });
    } catch (failure) {
      // Only this error is answered with a request for the photo permission. Others are thrown on
      // to the task that runs this function.
      if (errorCode(failure) !== IMAGE_ERRORS.library) throw failure;
      askForPermission('photos');
    }
  };

  const navigation = useScreenNavigation();
  // The header button is set only when `navigation` or `isReady` changes. The effect event lets it
  // use the latest settings all the same, where a plain closure would export those from the time
  // the button was set.
  const onPreview = useEffectEvent(() => showSheet());
  useLayoutEffect(() => {
    navigation.setOptions({
      // A centred title would overlap the button in a narrow window.
      headerTitleAlign: 'left',
      // There is no button before the SSID is known to be configured, since the sheet would lack
      // its name and password.
      headerRight: () => isReady && <PreviewFileButton onPress={() => void onPreview()} />,
    });
  }, [navigation, isReady]);
  // The returns have to stay below all hooks, because React needs the same hooks in the same order
  // on each render.
  if (!ssid) return <Waiting reading={reading} />;
  if (!isReady) return <DeletedNetwork />;

  // The modal starts with the saved text, and leaving it drops what was typed.
  const textRow = (field: Field) => (
    <SimpleDisclosureRow subtitle={info[field]} onPress={() => setTyped({ field, text: info[field] })}>
      {prompts()[field].title}
    </SimpleDisclosureRow>
  );
  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll>
        {textRow('orgName')}
        <KvoRowSeparator />
        <SimpleDisclosureRow onPress={() => void run(chooseLogo)}>{t('CUSTOMIZE.LOGO')}</SimpleDisclosureRow>
        {info.base64Logo !== '' && (
          <View style={[styles.logo, { width: window.width / 2 }]}>
            <Image
              source={{ uri: `data:image/png;base64,${info.base64Logo}` }}
              resizeMode="contain"
              style={styles.picture}
            />
            <View style={styles.remove}>
              <TavrinIcon
                name="close"
                size="s"
                onPress={() => change({ logoURL: '', base64Logo: '' })}
                hitSlop={SPACING.default}
                accessibilityLabel={I18n.t('DELETE')}
              />
            </View>
          </View>
        )}
        <KvoRowSeparator />
        {textRow('customMessage')}
        <PickerModalRow
          label={t('FONT_WEIGHT.LABEL')}
          title={t('FONT_WEIGHT.TITLE')}
          subtitle={fontWeightOptions.find(({ value }) => value === info.fontWeight)?.label}
          items={fontWeightOptions}
          selectedValue={info.fontWeight}
          visible={isChoosingWeight}
          onPress={() => setIsChoosingWeight(true)}
          onExit={() => setIsChoosingWeight(false)}
          onValueSelect={(chosen) => {
            // Looks the choice up among the known weights, which also narrows its type. An unknown
            // value changes nothing, but the picker still closes.
            const fontWeight = FONT_WEIGHTS.find((weight) => weight === chosen);
            if (fontWeight) change({ fontWeight });
            setIsChoosingWeight(false);
          }}
        />
        {isWeb() && (
          <RoundedButton onPress={() => void showSheet(true)} containerStyles={styles.button}>
            {t('WEB_DOWNLOAD_BUTTON')}
          </RoundedButton>
        )}
      </FullScreenContainerView>
      {typed && (
        <InputModal
          visible
          {...prompts()[typed.field]}
          value={typed.text}
          keyboardType={platformSelect({ ios: 'default', android: 'email-address', web: 'default' })}
          onChangeText={(text) =>
            setTyped({ ...typed, text: text.slice(0, prompts()[typed.field].maxLength) })
          }
          onPrimaryPress={() => {
            // Saves first and then clears `typed`, which closes the modal.
            change({ [typed.field]: typed.text });
            setTyped(undefined);
          }}
          onExit={() => setTyped(undefined)}
        />
      )}
      <LoadingSpinner visible={isPending} />
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  logo: {
    maxWidth: 400,
    aspectRatio: SPLASH_IMAGE_DIMENSIONS.width / SPLASH_IMAGE_DIMENSIONS.height,
    marginHorizontal: SPACING.default,
    marginBottom: SPACING.default,
  },
  picture: { width: '100%', height: '100%' },
  remove: { position: 'absolute', top: 0, right: 0 },
  button: { margin: SPACING.default },
});

export default SSIDSharePDFScreen;

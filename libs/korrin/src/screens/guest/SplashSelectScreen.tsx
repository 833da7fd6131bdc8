/*
 * Shows the choices for the guest landing page as rows and ticks the one that `getSplashPage`
 * derives from the loaded settings. Choosing to have no page saves directly from here, whereas the
 * other rows open a setup screen and hand it the SSID number. The choice isn't kept in local
 * state, so the tick moves when `settings.data` changes and not when a row is pressed. One spinner
 * covers both the loading and the direct save.
 */
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { FullScreenContainerView } from '@korrin/components/containers';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { useTask } from '@korrin/components/useTask';
import { centredContent } from '@korrin/design/centred';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { CHECKMARK_SIZE } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { DefaultItemLabel } from './DefaultItemLabel';
import { SPLASH_PAGE_ID, SplashMethods, type SplashPageId } from './splashConstants';
import { getSplashPage } from './splashState';
import { useLandingPage } from './useLandingPage';

const t = makeTranslator({ scope: 'SPLASH_CONFIG' });

const CheckMark = ({ isShown }: { isShown: boolean }) => {
  const { primary } = useThemeColors().navigation;
  // Without the check mark, its space stays empty, so that all labels are aligned.
  return (
    <View style={{ width: CHECKMARK_SIZE, height: CHECKMARK_SIZE }}>
      {isShown && <TavrinIcon name="done" size={CHECKMARK_SIZE} color={primary} />}
    </View>
  );
};

/** Chooses what guests of a Wi-Fi network see first: no landing page, the cloud's page, or one that is hosted elsewhere. */
export const SplashSelectScreenComponent = ({ ssidNumber }: { ssidNumber: number }) => {
  const { navigate } = useScreenNavigation();
  useRequiredNetworkId('SplashSelectScreen');
  const { settings, save } = useLandingPage(ssidNumber);
  useOfferRetry(settings);
  const page = getSplashPage(settings.data);
  // Wrapping the save in a task gives the screen `isPending`, which keeps the spinner visible
  // until the save has finished. The changes are passed as a function for the `ssid` part and name
  // just the one field to change.
  const directAccess = useTask(() => save({ ssid: () => ({ splashPage: SplashMethods.none }) }));

  // A plain function and not a component, so its rows are created as part of this screen's own
  // render and read the current `page`. The row without a landing page hides the disclosure icon
  // because pressing it opens no further screen.
  const row = (id: SplashPageId, label: ReactNode, onPress: () => void) => (
    <SimpleDisclosureRow
      icon={<CheckMark isShown={id === page} />}
      hideDisclosureIcon={id === SPLASH_PAGE_ID.none}
      onPress={onPress}
    >
      {label}
    </SimpleDisclosureRow>
  );
  return (
    <FullScreenContainerView>
      <RefreshControlScrollView contentContainerStyle={centredContent} onRefresh={settings.refetch}>
        <ConfigHeader title={t('TITLE')} description={t('SUBTITLE')} />
        {row(
          SPLASH_PAGE_ID.none,
          <DefaultItemLabel altDefaultLabel={t('NONE_ALT_DEFAULT_LABEL')}>{t('NONE_OPT')}</DefaultItemLabel>,
          () => {
            // Pressing the row that is already ticked doesn't send another save. `void` marks that
            // the press handler doesn't wait for the result.
            if (page !== SPLASH_PAGE_ID.none) void directAccess.run();
          },
        )}
        {row(SPLASH_PAGE_ID.clickThrough, t('CLICK_THROUGH_OPT'), () =>
          navigate('SplashPageSetup', { ssidNumber }),
        )}
        {row(SPLASH_PAGE_ID.customURL, t('CUSTOM_WEBSITE_OPT'), () =>
          navigate('SplashCustomURLSetup', { ssidNumber }),
        )}
      </RefreshControlScrollView>
      <LoadingSpinner visible={settings.isLoading || directAccess.isPending} />
    </FullScreenContainerView>
  );
};

export default SplashSelectScreenComponent;

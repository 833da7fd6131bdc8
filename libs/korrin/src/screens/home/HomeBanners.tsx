/*
 * Shows the banners below the home screen's cards: one leads to the new features, the other offers
 * biometric sign-in. Both are drawn in the same frame and get the same `shouldHideWhatsNew` flag,
 * which they read in opposite ways, so at most one is visible at a time.
 */
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SlideUpContainer } from '@korrin/components/SlideUpContainer';
import { centredPage } from '@korrin/design/centredPage';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { makeTranslator } from '@korrin/i18n/scoped';
import { platformSelect } from '@korrin/platform/build';
import { BioAuthTypes } from '@korrin/store/actions/biometrics';
import { hideAskForBioAuth } from '@korrin/store/actions/preferences';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { getAskForBioAuthType, getHideAskForBioAuth } from '@korrin/store/selectors/preferences';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

const whatsNew = makeTranslator({ scope: 'WHATS_NEW' });
const account = makeTranslator({ scope: 'SETTINGS.ACCOUNT.YOUR_ACCOUNT.SUBTITLE' });

interface BannerProps {
  testID: string;
  /**
   * Extra text for the row; the sign-in banner leaves it out.
   */
  value?: string;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The frame that both banners share. The border belongs to the outer container, so it isn't bound
 * by the page layout that `centredPage` gives to the row inside.
 */
const Banner = ({ testID, value, onPress, children }: BannerProps) => {
  const { borderColor } = useThemeColors().border;
  return (
    <SlideUpContainer testID={testID} screenStyles={[styles.banner, { borderColor }]}>
      <View {...centredPage(undefined)}>
        <DisclosureRow value={value} onPress={onPress}>
          {children}
        </DisclosureRow>
      </View>
    </SlideUpContainer>
  );
};

interface WhatsNewBannerProps {
  /**
   * Computed once by `HomeScreen`, so that the banners can't disagree. It is true if there is no
   * update to tell of or the unread count is 0.
   */
  shouldHideWhatsNew: boolean;
  numOfUnreadFeatures: number;
  showWhatsNewListScreen: () => void;
}

/** Leads to the list of new features, and says how many of them the user hasn't read about. */
export const WhatsNewBanner = ({
  shouldHideWhatsNew,
  numOfUnreadFeatures,
  showWhatsNewListScreen,
}: WhatsNewBannerProps) =>
  shouldHideWhatsNew ? null : (
    <Banner
      testID="WHATS_NEW_BANNER"
      value={`${numOfUnreadFeatures} ${whatsNew('NEW')}`}
      onPress={showWhatsNewListScreen}
    >
      {whatsNew('TITLE')}
    </Banner>
  );

/** Offers the sign-in by face or fingerprint. Hidden while `WhatsNewBanner` is shown. */
export const AskForBioAuthBanner = ({ shouldHideWhatsNew }: { shouldHideWhatsNew: boolean }) => {
  const { navigate } = useScreenNavigation();
  const dispatch = useAppDispatch();
  const type = useAppSelector(getAskForBioAuthType);
  const isHidden = useAppSelector(getHideAskForBioAuth);
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // at every render. Without a `type` there is no method to offer.
  if (!shouldHideWhatsNew || !type || isHidden) return null;

  // Only iOS tells the methods apart: `faceId` gets its own text, and every other type gets the
  // one for Touch ID. Android has one text for all types.
  const offer = platformSelect({
    ios: account(type === BioAuthTypes.faceId ? 'FACE_ID' : 'TOUCH_ID'),
    android: account('ANDROID_AUTH'),
    web: '',
  });
  return (
    <Banner
      testID="BIO_AUTH_BANNER"
      onPress={() => {
        navigate('Account');
        // The press itself uses up the offer, whether or not the user then turns on the sign-in on
        // the account screen.
        dispatch(hideAskForBioAuth());
      }}
    >
      {offer}
    </Banner>
  );
};

const styles = StyleSheet.create({ banner: { borderTopWidth: StyleSheet.hairlineWidth } });

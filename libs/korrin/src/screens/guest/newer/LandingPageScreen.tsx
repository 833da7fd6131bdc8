/*
 * Lists three choices for guests, namely direct access, a click-through page and an externally
 * hosted one, each with a switch. The switch that is on follows from the settings as read, not
 * from local state. Turning on one of the two pages just opens its screen, and the choice takes
 * effect when that screen saves. Direct access needs no set-up, so it is written at once. The
 * active page also shows a summary with a button to edit it.
 */
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { useTask } from '@korrin/components/useTask';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useLayoutEffect } from 'react';
import { SettingsHeading } from '../../wireless/newer/SettingsHeading';
import { SPLASH_PAGE_ID, SplashMethods, type SplashPageId } from '../splashConstants';
import { convertFrequency, getSplashPage, redirectOf } from '../splashState';
import { useLandingPage } from '../useLandingPage';
import { secondsOf } from './timeouts';

const t = makeTranslator({ scope: 'LANDING_PAGE_SCREEN' });

interface SummaryProps {
  /**
   * Null, undefined and the empty string all leave out the line with the address.
   */
  address?: string | null;
  frequency?: string;
  onEdit: () => void;
}

const Summary = ({ address, frequency, onEdit }: SummaryProps) => (
  <Card.Well>
    <Box flexDirection="row" alignItems="center" gap="xs">
      <Box flex={1}>
        {address ? <Text>{address}</Text> : null}
        <Text size="p3" color="light">
          {frequency}
        </Text>
      </Box>
      <Button kind="tertiary" text={I18n.t('EDIT')} onPress={onEdit} />
    </Box>
  </Card.Well>
);

/** Chooses which landing page the guests of a Wi-Fi network see, if any. */
export const LandingPageScreen = () => {
  const { ssidNumber } = useScreenParams<'LandingPage'>();
  const navigation = useNewerNavigation();
  const { settings, ssid, save } = useLandingPage(ssidNumber);
  useOfferRetry(settings);
  const name = ssid.data?.name;
  // A layout effect runs before the browser paints, so a known name appears in the title without a
  // flash of the old one. The title is empty until the SSID is read.
  useLayoutEffect(() => navigation.setOptions({ title: name ?? '' }), [navigation, name]);

  // Writes just the SSID's method. The splash settings are left as they are, so a page's message
  // or URL is still there when it is set up again.
  const directAccess = useTask(() => save({ ssid: () => ({ splashPage: SplashMethods.none }) }));

  const page = getSplashPage(settings.data);
  const frequency = convertFrequency(secondsOf(settings.data?.splashTimeout));
  // Builds one choice. `open` leads to the screen that sets the page up, and its absence marks
  // direct access, which has no such screen and no summary.
  const row = (
    id: SplashPageId,
    text: 'DIRECT_ACCESS' | 'CLICK_THROUGH' | 'EXTERNALLY_HOSTED',
    open?: () => void,
  ) => (
    <List.Item
      title={t(`${text}.TITLE`)}
      description={t(`${text}.DESCRIPTION`)}
      leftAccessory={<Icon name="Gear" size={22} />}
      rightAccessory={
        <Toggle
          checked={page === id}
          disabled={!settings.data || directAccess.isPending}
          onValueChange={(isOn) => {
            // Turning a page off means direct access, and so does turning direct access on.
            // Turning direct access itself off does nothing, because there would be no telling
            // which page should replace it.
            if (isOn && open) open();
            else if (isOn || open) void directAccess.run();
          }}
        />
      }
    >
      {open && settings.data && page === id && (
        <Summary
          address={id === SPLASH_PAGE_ID.customURL ? settings.data.splashUrl : redirectOf(settings.data)}
          frequency={frequency}
          onEdit={open}
        />
      )}
    </List.Item>
  );
  return (
    <Screen addDefaultPadding>
      <SettingsHeading title={t('TITLE')} text={t('DESCRIPTION')} />
      <List>
        {row(SPLASH_PAGE_ID.none, 'DIRECT_ACCESS')}
        {row(SPLASH_PAGE_ID.clickThrough, 'CLICK_THROUGH', () =>
          navigation.navigate('ClickThrough', { ssidNumber }),
        )}
        {row(SPLASH_PAGE_ID.customURL, 'EXTERNALLY_HOSTED', () =>
          navigation.navigate('ExternallyHosted', { ssidNumber }),
        )}
      </List>
    </Screen>
  );
};

export default LandingPageScreen;

import { PickerModalRow } from '@korrin/components/PickerModal';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { makeTranslator } from '@korrin/i18n/scoped';
import { SPLASH_PAGE_ID, type SplashPageId } from './splashConstants';
import { convertFrequency, getTimeoutOptions, redirectText, type SplashValues } from './splashState';

const t = makeTranslator({ scope: 'SPLASH_CONFIG.CONFIGURE' });

interface SplashConfigureRowsProps {
  splashPage: SplashPageId;
  /** False while a page that is hosted elsewhere has no valid URL. Until it has one, its other settings are hidden. */
  isCustomURLValid?: boolean;
  customStates: SplashValues;
  frequencyProps: {
    visible: boolean;
    /** In seconds. The wheel picker of iOS turns the number into a text. */
    selectedValue: number | string;
    onValueSelect: (seconds: number | string | null | undefined) => void;
  };
  onPressFrequency: () => void;
  onExitFrequency: () => void;
  onPressRedirectURL: () => void;
  onPressWalledGarden: () => void;
}

/** The settings of a landing page: what guests can reach before it, how often they see it, and where they are sent after it. */
export const SplashConfigureRows = ({
  splashPage,
  isCustomURLValid = true,
  customStates,
  frequencyProps: { visible, selectedValue, onValueSelect },
  onPressFrequency,
  onExitFrequency,
  onPressRedirectURL,
  onPressWalledGarden,
}: SplashConfigureRowsProps) => {
  const isElsewhere = splashPage === SPLASH_PAGE_ID.customURL;
  if (isElsewhere && !isCustomURLValid) {
    return <SimpleDisclosureRow>{t('CUSTOM_URL.SET_CUSTOM_URL_PROMPT')}</SimpleDisclosureRow>;
  }
  const seconds = Number.parseInt(String(selectedValue), 10);
  return (
    <>
      {isElsewhere && (
        <SimpleDisclosureRow subtitle={t('WALLED_GARDEN.ROW_SUBTITLE')} onPress={onPressWalledGarden}>
          {t('WALLED_GARDEN.ROW_TITLE')}
        </SimpleDisclosureRow>
      )}
      <PickerModalRow
        label={t('TIMEOUT_FREQUENCY.ROW_TITLE')}
        title={t('TIMEOUT_FREQUENCY.PICKER_TITLE')}
        subtitle={convertFrequency(seconds, false)}
        items={getTimeoutOptions()}
        selectedValue={seconds}
        visible={visible}
        onPress={onPressFrequency}
        onExit={onExitFrequency}
        onValueSelect={onValueSelect}
        disableBottomBorder
      />
      <SimpleDisclosureRow subtitle={redirectText(customStates)} onPress={onPressRedirectURL}>
        {t('REDIRECT_URL.TOGGLE_ROW_TITLE')}
      </SimpleDisclosureRow>
    </>
  );
};

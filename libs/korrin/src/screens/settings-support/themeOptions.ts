/*
 * Builds the choices for a theme picker, pairing each theme value with translated text in a fixed
 * order. The list is returned whole: isOnlyFor just marks an option, so the caller has to apply
 * it.
 */
import { makeTranslator } from '@korrin/i18n/scoped';
import { THEMES, type ThemeName } from '@korrin/tokens/themeNames';

const t = makeTranslator({ scope: 'THEME_SELECT' });

export interface ThemeOption {
  value: ThemeName;
  label: string;
  sublabel?: string;
  /** The older layout hides the theme in the small-business app ("enterprise"), or from users without beta features ("beta"). */
  isOnlyFor?: 'enterprise' | 'beta';
}

/**
 * Labels are translated on each call, not once when the module loads.
 */
export const themeOptions = (): ThemeOption[] => [
  { value: THEMES.light, label: t('LIGHT_THEME.LABEL') },
  { value: THEMES.dark, label: t('DARK_THEME.LABEL') },
  { value: THEMES.lightDtmaly, label: t('LIGHT_DEUTERANOMALY_THEME.LABEL'), isOnlyFor: 'enterprise' },
  { value: THEMES.darkDtmaly, label: t('DARK_DEUTERANOMALY_THEME.LABEL'), isOnlyFor: 'enterprise' },
  {
    value: THEMES.amoled,
    label: t('AMOLED_THEME.LABEL'),
    sublabel: t('AMOLED_THEME.DESCRIPTION'),
    isOnlyFor: 'beta',
  },
  { value: THEMES.system, label: t('SYSTEM_THEME.LABEL') },
];

/*
 * Shows one prompt for two kinds of address, with the differences kept in a table. Typed text is
 * trimmed and staged in the shared prompt state, so this component holds no state of its own.
 * Confirming runs the validator of the feature on that state, and leaving runs `exitModal`.
 */
import { InputModal } from '@korrin/components/InputModal';
import { I18n } from '@korrin/i18n/translator';
import { SPLASH_FEATURE_ID } from './splashConstants';
import {
  exitModal,
  updateStagedStates,
  validateCustomURLOnSubmit,
  validateRedirectURLOnSubmit,
} from './splashState';
import type { SplashPrompts } from './useSplashPrompts';

/**
 * `as const` keeps the alert names as literal types, which lets `state[alert]` below be checked as
 * a known key.
 */
const addresses = {
  [SPLASH_FEATURE_ID.redirectURL]: {
    texts: 'SPLASH_CONFIG.CONFIGURE.REDIRECT_URL',
    validate: validateRedirectURLOnSubmit,
    alert: 'redirectURLAlert',
  },
  [SPLASH_FEATURE_ID.customURL]: {
    texts: 'SPLASH_CONFIG.CONFIGURE.CUSTOM_URL',
    validate: validateCustomURLOnSubmit,
    alert: 'customURLAlert',
  },
} as const;

/** Asks for the URL that guests are sent to after the landing page, or for the URL of the page itself. */
export const SplashAddressPrompt = ({
  feature,
  prompts: { state, change },
}: {
  feature: keyof typeof addresses;
  prompts: SplashPrompts;
}) => {
  const { texts, validate, alert } = addresses[feature];
  // The validator is handed over uncalled, because `change` applies it to the prompt state.
  const apply = () => change(validate);
  return (
    <InputModal
      visible={state.showModalStates[feature]}
      title={I18n.t(`${texts}.EDIT_MESSAGE_TITLE`)}
      subtitle={I18n.t(`${texts}.EDIT_MESSAGE_SUBTITLE`)}
      alert={state[alert]}
      value={state.stagedStates[feature] ?? ''}
      autoCapitalize="none"
      onChangeText={(text) => change(updateStagedStates(feature, text.trim()))}
      primaryButtonText={I18n.t('SPLASH_CONFIG.PROMPT_BUTTON')}
      onPrimaryPress={apply}
      onSubmitEditing={apply}
      onExit={() => change(exitModal(feature))}
    />
  );
};

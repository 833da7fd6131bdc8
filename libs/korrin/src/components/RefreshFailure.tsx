import { I18n } from '@korrin/i18n/translator';
import { KvoText } from './KvoText';

/** Shown above a list that could not be refreshed and still shows its old data. */
export const RefreshFailure = () => <KvoText textStyle="error">{I18n.t('NETWORK_ERROR')}</KvoText>;

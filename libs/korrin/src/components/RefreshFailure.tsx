import { I18n } from '@korrin/i18n/translator';
import { KvoText } from './KvoText';

/** Says above a list that it is as old as before. */
export const RefreshFailure = () => <KvoText textStyle="error">{I18n.t('NETWORK_ERROR')}</KvoText>;

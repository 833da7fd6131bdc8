import { masterURL } from '@korrin/api/baseUrls';
import { createMutation } from '@korrin/api/mutations';
import { type RequestFailure, request } from '@korrin/api/request';
import { I18n } from '@korrin/i18n/translator';
import { z } from 'zod';

const emailOtpUrl = '/lumo/email_otp_code';

export const LumoEmailOtpBackupSchema = z.unknown().describe('LumoEmailOtpBackupSchema');

/** Has a code e-mailed to somebody who lost the second factor; every cluster's mail goes out from the default one. */
export const useEmailOtpBackup = createMutation({
  baseMutationKey: emailOtpUrl,
  mutationFn: () => request(LumoEmailOtpBackupSchema, 'POST', emailOtpUrl, { baseUrl: masterURL('default') }),
});

/** What the cloud says of a failed request, or that there was one. */
export const failureText = ({ errors }: RequestFailure): string =>
  errors?.join('\n') || I18n.t('ENDPOINT_ERRORS.GENERIC_ERROR_MESSAGE');

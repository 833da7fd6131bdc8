import { masterURL } from '@korrin/api/baseUrls';
import { createMutation } from '@korrin/api/mutations';
import { request } from '@korrin/api/request';
import { z } from 'zod';

const emailOtpUrl = '/lumo/email_otp_code';

export const LumoEmailOtpBackupSchema = z.unknown().describe('LumoEmailOtpBackupSchema');

/** Has a code e-mailed to somebody who lost the second factor; every cluster's mail goes out from the default one. */
export const useEmailOtpBackup = createMutation({
  baseMutationKey: emailOtpUrl,
  mutationFn: () => request(LumoEmailOtpBackupSchema, 'POST', emailOtpUrl, { baseUrl: masterURL('default') }),
});

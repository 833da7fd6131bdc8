import { masterURL } from '@korrin/api/baseUrls';
import { createMutation } from '@korrin/api/mutations';
import { request } from '@korrin/api/request';
import { z } from 'zod';

const emailOtpUrl = '/lumo/email_otp_code';

export const LumoEmailOtpBackupSchema = z.unknown().describe('LumoEmailOtpBackupSchema');

/** Emails a code to a user who has lost the second factor. The default cluster sends it, even for users of China's cluster. */
export const useEmailOtpBackup = createMutation({
  baseMutationKey: emailOtpUrl,
  mutationFn: () => request(LumoEmailOtpBackupSchema, 'POST', emailOtpUrl, { baseUrl: masterURL('default') }),
});

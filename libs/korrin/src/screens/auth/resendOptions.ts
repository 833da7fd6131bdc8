import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'TWO_FACTOR_AUTH.RESEND' });

/** The numbers that a code can be sent to again, in the order in which they are offered. */
export const SMSTypes = { primary: 'primary', secondary: 'secondary' } as const;

export const resendOptions = (smsPrimary?: string | null, smsSecondary?: string | null): string[] => [
  t('PRIMARY', { smsPrimary }),
  ...(smsSecondary ? [t('SECONDARY', { smsSecondary })] : []),
];

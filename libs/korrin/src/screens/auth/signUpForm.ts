import { stringIsEmail } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'CREATE_ACCOUNT.ERRORS' });

/** What a new user types or picks. */
export interface SignUpFields {
  firstName: string;
  lastName: string;
  email: string;
  company: string;
  password: string;
  confirmPassword: string;
  industry: string;
  companySize: string;
  country: string;
  timezone: string;
  sendTips: boolean;
}

const required = [
  'firstName',
  'lastName',
  'email',
  'company',
  'password',
  'confirmPassword',
  'companySize',
  'industry',
] as const;

export type FormErrors = Partial<Record<(typeof required)[number], boolean>>;

/** Returns the wrong fields and an error text. If the text is empty, the form can be sent. */
export const checkSignUp = (fields: SignUpFields): { errors: FormErrors; message: string } => {
  const errors: FormErrors = {};
  let message = '';
  for (const name of required) if (!fields[name]) errors[name] = true;
  if (Object.keys(errors).length > 0) message += `${t('ENTER_ALL_INFO')}\n`;
  if (fields.email && !stringIsEmail(fields.email)) {
    errors.email = true;
    message += `${t('INVALID_EMAIL')}\n`;
  }
  if (fields.password !== fields.confirmPassword) {
    errors.password = true;
    errors.confirmPassword = true;
    message += `${t('PASSWORDS_DO_NOT_MATCH')}\n`;
  }
  return { errors, message };
};

/** The request to the cloud's account portal, which expects the fields in this order. */
export const signUpRequest = (fields: SignUpFields) => ({
  first_name: fields.firstName,
  last_name: fields.lastName,
  email: fields.email.toLowerCase(),
  password: fields.password,
  password_confirmation: fields.confirmPassword,
  company: fields.company,
  country: fields.country,
  time_zone: fields.timezone,
  industry: fields.industry,
  company_size: fields.companySize,
  tips: fields.sendTips,
  terms: true,
});

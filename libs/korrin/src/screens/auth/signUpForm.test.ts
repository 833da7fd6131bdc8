/*
 * Checks which fields the sign-up form marks as wrong, which message it gives, and the body that
 * is sent for it. The cases all start from one filled form and change only the values under test,
 * so a marked field can be traced to that change.
 */
import { makeFormBody } from '@korrin/api/headers';
import { expect, it } from 'vitest';
import { checkSignUp, type SignUpFields, signUpRequest } from './signUpForm';

const filled: SignUpFields = {
  firstName: 'Nia',
  lastName: 'Okoro',
  email: 'Nia@Bakery.example',
  company: 'Corner Bakery',
  password: 'rye-bread-7',
  confirmPassword: 'rye-bread-7',
  industry: 'Arts/Recreation',
  companySize: '1 to 9',
  country: 'JP',
  timezone: 'Asia/Tokyo',
  sendTips: false,
};
const empty: SignUpFields = {
  ...filled,
  firstName: '',
  lastName: '',
  email: '',
  company: '',
  password: '',
  confirmPassword: '',
  industry: '',
  companySize: '',
};

// The empty form expects the first eight keys: the spread keeps the key order of `filled`, and the
// last three, country, timezone and sendTips, aren't required. It gets a single message, because
// an empty address skips the format check and two empty passwords are equal.
it.each([
  ['a whole form', filled, [], ''],
  ['an empty form', empty, Object.keys(empty).slice(0, 8), 'Please enter all information\n'],
  ['a word for an address', { ...filled, email: 'abc' }, ['email'], 'Email address is invalid\n'],
  [
    'two passwords',
    { ...filled, confirmPassword: 'rye' },
    ['password', 'confirmPassword'],
    'Passwords do not match\n',
  ],
])('%s', (_, fields, marked, message) => {
  const checked = checkSignUp(fields);
  expect(Object.keys(checked.errors).sort()).toEqual([...marked].sort());
  expect(checked.message).toBe(message);
});

it('sends the fields in the order that the portal expects, the address in lower case', () => {
  expect(decodeURIComponent(makeFormBody(signUpRequest(filled)))).toBe(
    'first_name=Nia&last_name=Okoro&email=nia@bakery.example&password=rye-bread-7' +
      '&password_confirmation=rye-bread-7&company=Corner Bakery&country=JP&time_zone=Asia/Tokyo' +
      '&industry=Arts/Recreation&company_size=1 to 9&tips=false&terms=true',
  );
});

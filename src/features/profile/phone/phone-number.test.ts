import { expect, test } from 'vitest';
import { PHONE_COUNTRIES, type PhoneCountry } from './phone-countries';
import { composePhone, phoneDisplay, splitPhone, typedPhone } from './phone-number';

const country = (code: string) => PHONE_COUNTRIES.find((row) => row.code === code) as PhoneCountry;

test.each([
  ['', 'TR', '', '', ''],
  ['+90 532 123 45 67', 'TR', '5321234567', '+90 532 123 45 67', '+905321234567'],
  ['05321234567', 'TR', '5321234567', '+90 532 123 45 67', '+905321234567'],
  ['+44 20 7946 0018', 'GB', '2079460018', '+44 2079 460 018', '+442079460018'],
  ['+33612345678', 'FR', '612345678', '+33 6 12 34 56 78', '+33612345678'],
  ['+390612345678', 'IT', '0612345678', '+39 061 234 5678', '+390612345678'],
  ['+4802212345678901', 'PL', '', '+4802212345678901', ''],
  ['+12025550100', 'TR', '', '+12025550100', ''],
  ['905321234567', 'TR', '', '905321234567', ''],
])('the stored number "%s"', (stored, code, digits, shown, composed) => {
  const number = splitPhone(stored);
  expect([number.country.code, number.digits]).toEqual([code, digits]);
  expect([phoneDisplay(stored), composePhone(number)]).toEqual([shown, composed]);
});

test.each([
  ['0', 'TR', 'TR', ''],
  ['0532 123 45 67 89', 'TR', 'TR', '5321234567'],
  ['061 234', 'VA', 'VA', '061234'],
  ['+48 600 700 800', 'TR', 'PL', '600700800'],
  [' +39 06 1234', 'VA', 'VA', '061234'],
  ['+1 202 555 0100', 'TR', 'TR', '53'],
])('typing "%s" with %s chosen', (text, before, code, digits) => {
  const after = typedPhone(text, { country: country(before), digits: '53' });
  expect([after.country.code, after.digits]).toEqual([code, digits]);
});

import { DEFAULT_COUNTRY, PHONE_COUNTRIES, type PhoneCountry } from './phone-countries';

/** A number as it is edited: the digits follow the country's dial code. */
export type PhoneNumber = { country: PhoneCountry; digits: string };

const onlyDigits = (text: string): string => text.replace(/\D/g, '');

/** The digits as people dial them from abroad. */
function nationalDigits(text: string, { keepsZero }: PhoneCountry): string {
  const digits = onlyDigits(text);
  return keepsZero ? digits : digits.replace(/^0/, '');
}

/** Of several countries with one dial code, `likely` is preferred. */
function countryOf(number: string, likely?: PhoneCountry): PhoneCountry | undefined {
  const isOf = ({ dialCode }: PhoneCountry) => number.startsWith(dialCode);
  return likely && isOf(likely) ? likely : PHONE_COUNTRIES.find(isOf);
}

/** Splits a stored number. If it fits no country of the table, there are no digits. */
export function splitPhone(text: string | null | undefined): PhoneNumber {
  const number = String(text ?? '').replace(/[^\d+]/g, '');
  const known = countryOf(number);
  if (!known && number.startsWith('+')) return { country: DEFAULT_COUNTRY, digits: '' };
  const country = known ?? DEFAULT_COUNTRY;
  const digits = known ? onlyDigits(number.slice(known.dialCode.length)) : nationalDigits(number, country);
  return { country, digits: nationalDigits(digits, country).length > country.maxDigits ? '' : digits };
}

export const cleanPhoneDigits = (text: string, country: PhoneCountry): string =>
  nationalDigits(text, country).slice(0, country.maxDigits);

/** What the field holds after typing or pasting. A pasted dial code chooses the country. */
export function typedPhone(text: string, before: PhoneNumber): PhoneNumber {
  const number = text.trim();
  if (!/^\+\s*\d/.test(number)) {
    return { ...before, digits: cleanPhoneDigits(text, before.country) };
  }
  const compact = number.replace(/[^\d+]/g, '');
  const country = countryOf(compact, before.country);
  // Ignore an unknown dial code: it would be taken for digits of the number.
  if (!country) return before;
  return { country, digits: cleanPhoneDigits(compact.slice(country.dialCode.length), country) };
}

export function groupPhoneDigits(digits: string, country: PhoneCountry): string {
  const clean = cleanPhoneDigits(digits, country);
  let end = 0;
  const parts = country.groups.map((size) => {
    end += size;
    return clean.slice(end - size, end);
  });
  return parts.filter(Boolean).join(' ');
}

/** As the server stores it; empty without digits. */
export const composePhone = ({ country, digits }: PhoneNumber): string =>
  digits && country.dialCode + onlyDigits(digits);

/** A stored number on one line. If it fits no country of the table, it is shown as it is stored. */
export function phoneDisplay(text: string): string {
  const { country, digits } = splitPhone(text);
  return digits ? `${country.dialCode} ${groupPhoneDigits(digits, country)}` : text;
}

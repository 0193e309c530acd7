import type { TextIn } from '@/i18n';

type CountryCode = TextIn<'profile.countries'>;

export type PhoneCountry = {
  code: CountryCode;
  dialCode: string;
  flag: string;
  maxDigits: number;
  /** How the digits are grouped when they are shown. */
  groups: readonly number[];
  /** A leading 0 is dialled from abroad too. */
  keepsZero?: true;
};

const A = 'A'.charCodeAt(0);
const REGIONAL_A = 0x1f1e6;

const flagOf = (code: string): string =>
  String.fromCodePoint(...[...code].map((letter) => REGIONAL_A + letter.charCodeAt(0) - A));

const ROWS: readonly [code: CountryCode, dialCode: string, ...groups: number[]][] = [
  ['TR', '+90', 3, 3, 2, 2],
  ['AL', '+355', 3, 3, 3],
  ['DE', '+49', 3, 3, 5],
  ['AD', '+376', 3, 3],
  ['AM', '+374', 2, 3, 3],
  ['AZ', '+994', 2, 3, 2, 2],
  ['GB', '+44', 4, 3, 3],
  ['BY', '+375', 2, 3, 2, 2],
  ['BA', '+387', 2, 3, 3],
  ['BG', '+359', 2, 3, 4],
  ['CZ', '+420', 3, 3, 3],
  ['DK', '+45', 2, 2, 2, 2],
  ['EE', '+372', 3, 4, 1],
  ['FI', '+358', 2, 3, 5],
  ['NL', '+31', 2, 3, 4],
  ['FR', '+33', 1, 2, 2, 2, 2],
  ['GE', '+995', 3, 3, 3],
  ['HR', '+385', 2, 3, 4],
  ['IE', '+353', 2, 3, 4],
  ['ES', '+34', 3, 3, 3],
  ['AT', '+43', 3, 4, 4],
  ['CH', '+41', 2, 3, 2, 2],
  ['BE', '+32', 3, 2, 2, 2],
  ['SE', '+46', 2, 3, 5],
  ['IT', '+39', 3, 3, 4],
  ['IS', '+354', 3, 4],
  ['ME', '+382', 2, 3, 3],
  ['CY', '+357', 2, 3, 3],
  ['MK', '+389', 2, 3, 3],
  ['LV', '+371', 2, 3, 3],
  ['LI', '+423', 3, 2, 2],
  ['LT', '+370', 3, 2, 3],
  ['LU', '+352', 3, 3, 3],
  ['HU', '+36', 2, 3, 4],
  ['MT', '+356', 4, 4],
  ['MD', '+373', 2, 3, 3],
  ['MC', '+377', 2, 3, 3],
  ['NO', '+47', 3, 2, 3],
  ['PL', '+48', 3, 3, 3],
  ['PT', '+351', 3, 3, 3],
  ['RO', '+40', 3, 3, 3],
  ['RU', '+7', 3, 3, 2, 2],
  ['SM', '+378', 3, 3, 4],
  ['RS', '+381', 2, 3, 4],
  ['SK', '+421', 3, 3, 3],
  ['SI', '+386', 2, 3, 3],
  ['UA', '+380', 2, 3, 2, 2],
  ['VA', '+39', 3, 3, 4],
  ['GR', '+30', 3, 3, 4],
  ['XK', '+383', 2, 3, 3],
];

const KEEP_ZERO = ['IT', 'SM', 'VA'];

/** The first one is the default. Where two share a dial code, the earlier one is taken. */
export const PHONE_COUNTRIES: readonly PhoneCountry[] = ROWS.map(([code, dialCode, ...groups]) => ({
  code,
  dialCode,
  flag: flagOf(code),
  maxDigits: groups.reduce((sum, size) => sum + size, 0),
  groups,
  ...(KEEP_ZERO.includes(code) ? { keepsZero: true } : {}),
}));

export const DEFAULT_COUNTRY = PHONE_COUNTRIES[0] as PhoneCountry;

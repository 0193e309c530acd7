import { lowerPlain, lowerTurkish } from '../data/turkish.ts';
import type { Language } from './language.ts';

// Phones differ in whether they know Turkish letter case, so its two i's are mapped by hand.

export { lowerTurkish };

export const upperTurkish = (text: string): string => text.replace(/i/g, 'İ').toUpperCase();

export const lowerIn = (language: Language, text: string): string =>
  language === 'tr' ? lowerTurkish(text) : lowerPlain(text);

/**
 * Whether a text contains the words by Turkish letter case, or by that of the app's language: in Turkish "irmak"
 * isn't "Irmak", elsewhere it is.
 */
export const holdsWords = (text: string, words: string, language: Language): boolean =>
  lowerTurkish(text).includes(lowerTurkish(words)) ||
  lowerIn(language, text).includes(lowerIn(language, words));

export const upperIn = (language: Language, text: string): string =>
  language === 'tr' ? upperTurkish(text) : text.toUpperCase();

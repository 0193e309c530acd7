import { lowerTurkish } from '../data/turkish.ts';
import type { Language } from './language.ts';

// Phones differ in whether they know Turkish letter case, so its two i's are mapped by hand.

export { lowerTurkish };

export const upperTurkish = (text: string): string => text.replace(/i/g, 'İ').toUpperCase();

export const lowerIn = (language: Language, text: string): string =>
  language === 'tr' ? lowerTurkish(text) : text.toLowerCase();

export const upperIn = (language: Language, text: string): string =>
  language === 'tr' ? upperTurkish(text) : text.toUpperCase();

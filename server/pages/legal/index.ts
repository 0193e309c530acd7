import { english } from './english.ts';
import { polish } from './polish.ts';
import { turkish } from './turkish.ts';

interface LegalText {
  title: string;
  intro: string;
  sections: { heading: string; body: (string | { list: string[] })[] }[];
}

export type LegalTexts = Record<'privacy' | 'terms', LegalText>;

const translations = new Map([
  ['pl', polish],
  ['tr', turkish],
]);

export const legalTextsIn = (locale = ''): LegalTexts => translations.get(locale.slice(0, 2)) ?? english;

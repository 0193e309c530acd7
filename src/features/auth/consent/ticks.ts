import type { LegalConsent, LegalDocumentSet } from '@/data/api';

export const DOCUMENTS = ['privacy', 'terms'] as const;
export type DocumentKey = (typeof DOCUMENTS)[number];

/** The version of each document that the user read to its end and accepted. */
export type Ticks = Partial<LegalConsent>;

/** A tick holds for the version that was read, not for a newer one. */
export const isTicked = (ticks: Ticks, set: LegalDocumentSet | null, key: DocumentKey): boolean =>
  ticks[key] !== undefined && ticks[key] === set?.versions[key];

export const consentOf = (ticks: Ticks, set: LegalDocumentSet | null): LegalConsent | null =>
  set && DOCUMENTS.every((key) => isTicked(ticks, set, key))
    ? { privacy: set.versions.privacy, terms: set.versions.terms }
    : null;

import { ownEntry } from '@/data/own-entry';
import { withoutTags } from '@/data/without-tags';

const NAMED: Record<string, string> = {
  amp: '&',
  lt: '<',
  gt: '>',
  quot: '"',
  apos: "'",
  nbsp: ' ',
};

function character(reference: string): string | undefined {
  if (!reference.startsWith('#')) return ownEntry(NAMED, reference.toLowerCase());
  const isHex = /^#x/i.test(reference);
  const code = Number.parseInt(reference.slice(isHex ? 2 : 1), isHex ? 16 : 10);
  return code <= 0x10ffff ? String.fromCodePoint(code) : undefined;
}

/** Decodes character references once: a typed "&lt;" is stored as "&amp;lt;" and must not become "<". */
export const decodeReferences = (html: string): string =>
  html.replace(/&(#x[0-9a-f]+|#\d+|[a-z]+);/gi, (whole, reference) => character(reference) ?? whole);

/** A note's text without its formatting. */
export const plainNoteText = (html: string | null | undefined): string =>
  decodeReferences(withoutTags(String(html ?? ''))).trim();

import type { SharePayload, ShareSection } from './types.ts';

/** The sections that are drawn: a list or a note is a single one. */
export const sectionsOf = ({ sections, items, body }: SharePayload): ShareSection[] =>
  sections?.length ? sections : [{ items, body: body ?? [] }];

/** A body that is plain text has a paragraph for each line. */
export const paragraphsOf = (body: ShareSection['body']) =>
  typeof body === 'string' ? body.split(/\n+/).map((text) => ({ text, heading: false })) : (body ?? []);

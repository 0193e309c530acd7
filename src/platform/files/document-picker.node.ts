import type { PickedDocument } from './document-picker.ts';

export type { PickedDocument } from './document-picker.ts';

/** What the user of a test's phone picks, and which types they were asked for. */
export const documents = { picked: null as PickedDocument | null, asked: [] as (readonly string[])[] };

export async function chooseDocument(types: readonly string[]): Promise<PickedDocument | null> {
  documents.asked.push(types);
  return documents.picked;
}

import type { Records } from '../world/records.ts';
import { TEXTS } from './written.ts';

type Fields = Record<string, unknown>;
type Viewer = { phone: number; userId: string };

/** Stands before the text of an item, to tell it from the other texts of its list. */
export const ITEM = 'item: ';

/** Every text in a record, those of a checklist's items too. */
export function textsOf(fields: Fields): string[] {
  const items = Array.isArray(fields.items)
    ? (fields.items as { text?: string; isArchived?: boolean }[])
    : [];
  return [
    ...TEXTS.filter((name) => fields[name]).map((name) => `${name}: ${fields[name]}`),
    ...items.filter(({ isArchived }) => !isArchived).map(({ text }) => ITEM + text),
  ];
}

/** Remembers when a person first saw each text on a phone. Texts are unique: each belongs to one change. */
export class Sightings {
  readonly #seen = new Map<string, number>();
  readonly #records: Records;

  constructor(records: Records) {
    this.#records = records;
  }

  #place = ({ phone, userId }: Viewer, id: unknown, text: string) =>
    `${phone} ${userId} ${this.#records.nameOf(id)} ${text}`;

  see(viewer: Viewer, record: Fields, at: number): void {
    for (const text of textsOf(record)) {
      const place = this.#place(viewer, record._id, text);
      if (!this.#seen.has(place)) this.#seen.set(place, at);
    }
  }

  hadSeen = (viewer: Viewer, record: string, text: string, at: number): boolean =>
    (this.#seen.get(this.#place(viewer, record, text)) ?? Infinity) <= at;
}

import type { Records } from '../world/records.ts';
import { TEXTS } from './written.ts';

type Fields = Record<string, unknown>;
type Viewer = { phone: number; userId: string };

/** The texts of a record. Those of a checklist's items are left to `words.ts`. */
export const textsOf = (fields: Fields): string[] =>
  TEXTS.filter((name) => fields[name]).map((name) => `${name}: ${fields[name]}`);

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

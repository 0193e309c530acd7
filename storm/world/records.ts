import { KNOWN } from '../history/start.ts';
import type { Kind } from '../history/step.ts';
import type { Exchange, Server } from './server.ts';
import { stepOf } from './tags.ts';

/** A record that was there from the start, or that a step has created. */
export type Known = {
  name: string;
  kind: Kind;
  /** The only person who may see it; null if it belongs to the company. */
  person: string | null;
};

/** The app makes the first id of a new record from the key of the request that creates it. */
const keyOf = (id: string) => id.replace(/^local:\w+:/, 'op:');

/** Finds a record's name in the history by any id that a phone or the server has for it. */
export class Records {
  readonly #byName = new Map<string, Known>(KNOWN.map((record) => [record.name, record]));
  readonly #names = new Map<string, string>();
  /** If a refused new record was kept as a copy: the record's name, by the step that made the copy. */
  readonly #copies = new Map<number, string>();

  constructor({ ids }: Server) {
    const all = { ...ids.projects, ...ids.tasks, ...ids.notes, ...ids.checklists };
    for (const [name, id] of Object.entries(all)) this.#names.set(id, name);
  }

  get = (name: string): Known | undefined => this.#byName.get(name);
  add = (record: Known): void => void this.#byName.set(record.name, record);
  copyMade = (step: number, name: string): void => void this.#copies.set(step, name);

  nameOf(id: unknown): string {
    const text = String(id ?? '');
    return this.#names.get(keyOf(text)) ?? this.#nameOfStep(stepOf(text)) ?? text;
  }

  #nameOfStep = (step: number): string | undefined =>
    step ? (this.#copies.get(step) ?? `#${step}`) : undefined;

  /** The first name counts: an editor may go on with a copy of its record. */
  nameId(id: string, name: string): void {
    const key = keyOf(id);
    if (!this.#names.has(key)) this.#names.set(key, name);
  }

  /**
   * Remembers the ids of records that the server creates. `written` is the record on whose screen the text was
   * written, if any: the key doesn't tell it, as the screen may send it at any time.
   */
  learn({ method, path, key, status, text }: Exchange, written?: string): void {
    if (written) this.nameId(key, written);
    if (method !== 'POST' || status !== 200 || !/^\/api\/(projects|tasks|notes|checklists)$/.test(path))
      return;
    this.nameId(JSON.parse(text)._id, this.nameOf(key));
  }
}

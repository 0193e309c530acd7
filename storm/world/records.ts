import { KNOWN } from '../history/start.ts';
import type { Kind } from '../history/step.ts';
import type { Exchange, Server } from './server.ts';
import { stepOf } from './tags.ts';

export type Known = {
  name: string;
  kind: Kind;
  /** The only person who may see it; null if it belongs to the company. */
  person: string | null;
};

/** Knows every record by its name in the history, whatever id a phone or the server has for it. */
export class Records {
  readonly #byName = new Map<string, Known>(KNOWN.map((record) => [record.name, record]));
  readonly #names = new Map<string, string>();
  /** The record that each copy of a refused one stands for, by the step in which the copy was made. */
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
    return this.#names.get(text) ?? this.#nameOfStep(stepOf(text)) ?? text;
  }

  #nameOfStep = (step: number): string | undefined =>
    step ? (this.#copies.get(step) ?? `#${step}`) : undefined;

  /** Remembers the ids of records that the server creates. */
  learn({ method, path, key, status, text }: Exchange): void {
    if (method !== 'POST' || status !== 200 || !/^\/api\/(projects|tasks|notes|checklists)$/.test(path))
      return;
    this.#names.set(JSON.parse(text)._id, this.nameOf(key));
  }
}

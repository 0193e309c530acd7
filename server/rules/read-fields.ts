import type { Body } from '../body.ts';
import type { Linked } from '../store/types.ts';

type Readers<Stored, Apart> = {
  [Name in Exclude<keyof Stored, keyof Linked | 'kind' | Apart>]: (
    body: Body,
    name: Name,
  ) => Stored[Name] | undefined;
};

/**
 * Makes a function that reads those fields of a record that a body has. Every field needs a reader, or the server
 * would ignore it, but those that are set `Apart`: by rules or calls of their own.
 */
export const fieldsReader =
  <Stored, Apart = never>(readers: Readers<Stored, Apart>) =>
  (body: Body): Partial<Stored> => {
    const all = Object.entries(readers) as [string, (body: Body, name: string) => unknown][];
    const sent = all.filter(([name]) => body.has(name));
    return Object.fromEntries(sent.map(([name, read]) => [name, read(body, name)])) as Partial<Stored>;
  };

export const text = (body: Body, name: string) => body.text(name);
export const neededText = (body: Body, name: string) => body.needText(name);
export const date = (body: Body, name: string) => body.date(name);

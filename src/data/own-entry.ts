/**
 * Looks up a word from outside in a plain object. A bare `entries[name]` also finds what every object inherits:
 * a function under "constructor", for example.
 */
export const ownEntry = <T>(entries: Readonly<Partial<Record<string, T>>>, name: string): T | undefined =>
  Object.hasOwn(entries, name) ? entries[name] : undefined;

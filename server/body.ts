import { againstRule, unreadable } from './refusals.ts';

/** Kept short, since many answers repeat them: a person's name comes with everything they made. */
const names = [
  'name',
  'fullName',
  'companyName',
  'title',
  'fileName',
  'email',
  'phone',
  'avatarUrl',
  'emoji',
];
const addresses = ['imageUrl', 'fileUrl', 'url', 'path'];
/** These have limits of their own: a note's content, and the bytes of a file. */
const unlimited = ['richContent', 'data'];

/** In one list. Drawings have a limit of their own. */
const mostEntries = 10_000;
const drawn = ['drawingData', 'points'];

/** In characters. One longer text would freeze the app of everybody who gets it. */
function longestOf(name: string): number {
  if (unlimited.includes(name)) return Number.POSITIVE_INFINITY;
  if (names.includes(name) || addresses.includes(name)) return 2000;
  // Messages and the items of lists.
  return name === 'text' ? 5000 : 50_000;
}

/** Reads the fields of a body: `undefined` when absent, a refusal when malformed. */
export class Body {
  readonly fields: Record<string, unknown>;
  /** The record that the body changes. A text that is too long in it already may be sent back, or shortened. */
  readonly stored: Record<string, unknown>;

  constructor(fields: Record<string, unknown>, stored: object = {}) {
    this.fields = fields;
    this.stored = stored as Record<string, unknown>;
  }

  changing(stored: object | undefined): Body {
    return new Body(this.fields, stored);
  }

  has(name: string): boolean {
    return this.fields[name] !== undefined;
  }

  /** A text; `null` counts as an empty one. */
  text(name: string): string | undefined {
    const value = this.fields[name] === null ? '' : this.fields[name];
    if (value !== undefined && typeof value !== 'string') throw wrong(name);
    const longest = longestOf(name);
    if (value && value.length > Math.max(longest, this.storedLength(name)))
      throw againstRule(`The field "${name}" takes up to ${longest.toLocaleString('en')} characters.`);
    // The app puts names into addresses, which half an emoji can't be part of.
    return names.includes(name) ? value?.toWellFormed() : value;
  }

  storedLength(name: string): number {
    return String(this.stored[name] ?? '').length;
  }

  needText(name: string): string {
    const value = this.text(name)?.trim();
    if (!value) throw unreadable(`Please fill in the field "${name}".`);
    return value;
  }

  flag(name: string): boolean | undefined {
    const value = this.fields[name];
    if (value === undefined || typeof value === 'boolean') return value;
    if (value === null) return false;
    throw wrong(name);
  }

  number(name: string): number | null | undefined {
    const value = this.fields[name];
    if (value === undefined || value === null) return value;
    if (typeof value === 'number' && Number.isFinite(value)) return value;
    throw wrong(name);
  }

  /** A date, with or without a time. */
  date(name: string): string | null | undefined {
    const value = this.fields[name];
    if (value === undefined) return undefined;
    if (value === null || value === '') return null;
    // `Date.parse` alone also accepts texts that are no dates.
    const isDate = typeof value === 'string' && /^\d{4}-\d\d-\d\d/.test(value);
    if (isDate && !Number.isNaN(Date.parse(value))) return new Date(value).toISOString();
    throw wrong(name);
  }

  choice<T extends string>(name: string, choices: readonly T[]): T | undefined {
    const value = this.fields[name];
    if (value === undefined) return undefined;
    if (choices.includes(value as T)) return value as T;
    throw wrong(name);
  }

  list(name: string): unknown[] | undefined {
    const value = this.fields[name];
    if (Array.isArray(value) && value.length > mostEntries && !drawn.includes(name))
      throw againstRule(`The field "${name}" takes up to ${mostEntries.toLocaleString('en')} entries.`);
    if (value === undefined || Array.isArray(value)) return value;
    if (value === null) return [];
    throw wrong(name);
  }

  /** The id of a record, given as text or as the record itself. */
  reference(name: string): string | null | undefined {
    const value = this.fields[name];
    if (value === undefined) return undefined;
    const id = idOf(value);
    if (id === null && value !== null && value !== '') throw wrong(name);
    return id;
  }

  record(name: string): Body | undefined {
    const value = this.fields[name];
    if (value === undefined || value === null) return undefined;
    if (typeof value === 'object' && !Array.isArray(value)) return new Body(value as Record<string, unknown>);
    throw wrong(name);
  }
}

export function idOf(value: unknown): string | null {
  if (typeof value === 'string') return value || null;
  if (value && typeof value === 'object') {
    const { _id, id, userId } = value as Record<string, unknown>;
    return idOf(_id ?? id ?? userId);
  }
  return null;
}

const wrong = (name: string) => unreadable(`The field "${name}" has a form that can't be read.`);

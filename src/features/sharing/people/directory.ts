import type { Id, Person } from '@/data/records';
import type { PersonEntry } from '../props';

export type KnownPerson = Partial<Person>;

export const personId = (person: KnownPerson | null | undefined): Id =>
  String(person?._id || person?.id || person?.userId || '');

export const cleanEmail = (email: unknown): string =>
  String(email ?? '')
    .trim()
    .toLowerCase();

/** The person whom an entry names: friends, members and shares hold theirs under `user`. */
export function personBehind(entry: unknown): KnownPerson {
  if (!entry) return {};
  if (typeof entry !== 'object') return { _id: String(entry) };
  const { user, userId, _id, id } = entry as Exclude<PersonEntry, string>;
  if (user) return personBehind(user);
  if (userId && typeof userId === 'object' && !_id && !id) return personBehind(userId);
  return entry as KnownPerson;
}

/** Merges two records of one person. Empty fields overwrite nothing. */
export function joinPerson(base: KnownPerson, other: KnownPerson | undefined): KnownPerson {
  const filled = Object.entries(other ?? {}).filter(([, value]) => value != null && value !== '');
  return { ...base, ...Object.fromEntries(filled) };
}

/** The sheet's `users`, found by id or by e-mail address. */
export class Directory {
  readonly #byId = new Map<Id, KnownPerson>();
  readonly #byEmail = new Map<string, Id>();

  constructor(users: readonly PersonEntry[] = []) {
    for (const person of users.map(personBehind)) {
      const id = personId(person);
      if (!id) continue;
      this.#byId.set(id, joinPerson(this.#byId.get(id) ?? {}, person));
      if (person.email) this.#byEmail.set(cleanEmail(person.email), id);
    }
  }

  get people(): KnownPerson[] {
    return [...this.#byId.values()];
  }

  complete = (person: KnownPerson): KnownPerson => joinPerson(person, this.#byId.get(personId(person)));

  idOfEmail = (email: string | undefined): Id | undefined => this.#byEmail.get(cleanEmail(email));

  knows = (id: Id): boolean => this.#byId.has(id);

  /** The id behind an entry. An unknown text is its own id, so that it isn't lost. */
  idOf(entry: PersonEntry): Id {
    if (typeof entry !== 'string') {
      const person = personBehind(entry);
      return personId(person) || this.idOfEmail(person.email) || person.email || '';
    }
    const text = entry.trim();
    return this.#byId.has(text) ? text : (this.idOfEmail(text) ?? text);
  }

  idsOf = (entries: readonly PersonEntry[] = []): Id[] => [
    ...new Set(entries.map((entry) => this.idOf(entry)).filter(Boolean)),
  ];
}

/** An assigned address that belongs to no account. */
export const isBareAddress = (id: Id): boolean => id.includes('@');

type PersonRecord = {
  name?: string | null;
  fullName?: string | null;
  displayName?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  username?: string | null;
  email?: string | null;
  avatarUrl?: string | null;
};

/** A person, a record that holds one under `user`, or a text such as a name or an e-mail address. */
export type AvatarUser = (PersonRecord & { user?: unknown }) | string | null | undefined;

type AvatarPerson = { name: string; colorKey: string; avatarUrl: string | null };

const RECORD_ID = /^[0-9a-f]{24}$/i;

// An id is no name and is never shown.
const nameOrNothing = (name: string) => (RECORD_ID.test(name.trim()) ? '' : name);

const isRecord = (value: unknown): value is PersonRecord => typeof value === 'object' && value !== null;

function nameOf(person: PersonRecord): string {
  const bothNames = [person.firstName, person.lastName].filter(Boolean).join(' ');
  return (
    person.name || person.fullName || person.displayName || bothNames || person.username || person.email || ''
  );
}

/** What an avatar needs to know: whose initial, which colours, which picture. */
export function avatarPerson(user: AvatarUser): AvatarPerson {
  if (!isRecord(user)) {
    const name = nameOrNothing(user ?? '');
    return { name, colorKey: name, avatarUrl: null };
  }
  const person = isRecord(user.user) ? user.user : user;
  const name = nameOrNothing(nameOf(person));
  return { name, colorKey: person.email || name, avatarUrl: person.avatarUrl || null };
}

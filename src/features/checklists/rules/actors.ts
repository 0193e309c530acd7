/*
 * Works out who is shown as having completed an item. In shared mode that is one person, taken
 * from the item's own fields; otherwise it is a list, taken from the item's completers or the
 * team's progress. Known people replace the bare details where their ids match.
 */
import { referenceId } from '@/data/identity';
import type { AuthUser, Completer, CompletionMode, Id, Person } from '@/data/records';
import type { ShownItem } from './item';
import type { ChecklistTeamMember } from './progress';

/** A person who is shown as having completed an item. */
export type CompletionActor = {
  userId?: Id;
  id?: Id;
  _id?: Id;
  fullName?: string;
  name?: string;
  email?: string;
  avatarUrl?: string;
};

type Identified = { userId?: Id; id?: Id; _id?: Id };

/**
 * Takes the first id that isn't empty: `{ userId: '', id: 'a' }` gives "a". Nobody, or a person
 * without ids, gives an empty string.
 */
export const personIdOf = (person: Identified | null | undefined): Id =>
  String(person?.userId || person?.id || person?._id || '');

type Surroundings = {
  mode: CompletionMode;
  people: readonly Person[];
  team: readonly ChecklistTeamMember[];
  viewer: AuthUser | null;
  /** Shown for a person whose name isn't known. */
  unknownName: string;
};

export function completionActors(
  item: ShownItem,
  { mode, people, team, viewer, unknownName }: Surroundings,
): CompletionActor[] {
  // Without the check, an empty id would match the first person who has no id.
  const known = (id: Id) => (id ? people.find((person) => personIdOf(person) === id) : undefined);
  if (mode === 'shared') {
    if (!item.done) return [];
    const id = referenceId(item.completedByUserId);
    // Describes the person by what the item recorded, for someone who isn't among the known
    // people.
    const stranger = {
      id,
      fullName: item.completedByName || unknownName,
      email: item.completedByEmail || '',
      avatarUrl: item.completedByAvatarUrl,
    };
    return [known(id) ?? stranger];
  }
  const itemId = String(item._id ?? item.clientId);
  // An array on the item wins even when it is empty; the team's progress is used only when there
  // is none.
  const completers: readonly Completer[] = Array.isArray(item.completers)
    ? item.completers
    : team.filter(({ itemIds }) => itemIds?.map(String).includes(itemId));
  const actors: CompletionActor[] = completers.map(
    ({ userId, name, email, avatarUrl }) =>
      known(String(userId ?? '')) ?? { id: userId, fullName: name, email, avatarUrl },
  );
  const isListed = actors.some((actor) => personIdOf(actor) === personIdOf(viewer));
  // The viewer's own tick may not be among the completers yet. With Ann listed and Bo viewing a
  // ticked item, the result is Ann and Bo; once Bo is listed, he isn't added twice.
  return item.done && viewer && !isListed ? [...actors, viewer] : actors;
}

import type { Invitation, ResourceShare, WorkspaceMember } from '@/data/api';
import type { Id, Person, WorkspaceRole } from '@/data/records';
import type { PersonEntry } from '../props';
import {
  cleanEmail,
  type Directory,
  isBareAddress,
  joinPerson,
  type KnownPerson,
  personBehind,
  personId,
} from './directory';

export type ListedPerson = {
  id: Id;
  person: KnownPerson;
  share?: ResourceShare;
  isAssigned: boolean;
  isInherited: boolean;
  /** Owners and admins of the company reach everything in it. */
  isManager: boolean;
  isInvited: boolean;
  hasAccess: boolean;
  role?: WorkspaceRole;
};

type GroupKey = 'current' | 'available' | 'friends';
type PeopleGroup = { key: GroupKey; people: ListedPerson[] };

export type ListingInput = {
  directory: Directory;
  /** Active members of the resource's company; none in a personal workspace. */
  members: readonly WorkspaceMember[];
  friends: readonly PersonEntry[];
  shares: readonly ResourceShare[];
  invitations: readonly Invitation[];
  /** Who is assigned, directly or through the project, with the changes made in the sheet. */
  assigned: readonly Id[];
  inherited: readonly Id[];
  me: Id;
  /** True for a selection or an unsaved item: everybody whom the opener knows can be chosen too. */
  isSelection: boolean;
};

const isManagerRole = (role: string | undefined) => role === 'owner' || role === 'admin';

function managersOf(members: readonly WorkspaceMember[], me: Id): Id[] {
  return members
    .filter((member) => isManagerRole(member.role))
    .map((member) => personId(personBehind(member)))
    .filter((id) => id !== me);
}

/** Everybody once, in the order in which they first appear. */
function gather(input: ListingInput): Map<Id, KnownPerson> {
  const { directory, members, friends, shares, assigned, isSelection, me } = input;
  const people = new Map<Id, KnownPerson>();
  const entries: KnownPerson[] = [
    ...[...members, ...friends, ...shares].map((entry) => personBehind(entry)),
    ...assigned.map((id) => (isBareAddress(id) ? { _id: id, fullName: id, email: id } : { _id: id })),
    ...(isSelection ? directory.people : []),
  ];
  for (const person of entries) {
    const id = personId(person);
    if (id && id !== me) people.set(id, directory.complete(joinPerson(people.get(id) ?? {}, person)));
  }
  return people;
}

export const addressOf = ({ email }: Invitation): string =>
  cleanEmail(email && typeof email === 'object' ? (email as Person).email : email);

export type Listing = { groups: PeopleGroup[]; invited: Invitation[] };

/** The first rows of a long listing. */
export function firstRows({ groups, invited }: Listing, count: number): Listing {
  const rows = groups.flatMap(({ people }) => people).slice(0, count);
  const shown = new Set(rows);
  return {
    groups: groups
      .map(({ key, people }) => ({ key, people: people.filter((one) => shown.has(one)) }))
      .filter(({ people }) => people.length > 0),
    invited: invited.slice(0, count - rows.length),
  };
}

/** Who has access, who could get it, and the invitations of people who aren't among them. */
export function listPeople(input: ListingInput): Listing {
  const { directory, members, shares, invitations, assigned, inherited, me, isSelection } = input;
  const managers = managersOf(members, me);
  const roles = new Map(members.map((member) => [personId(personBehind(member)), member.role]));
  const sharesOf = new Map(shares.map((share) => [personId(personBehind(share)), share]));
  const addresses = new Set(invitations.map(addressOf));

  const people = [...gather(input)].map(([id, person]): ListedPerson => {
    const share = sharesOf.get(id);
    const isAssigned = assigned.includes(id);
    const isManager = managers.includes(id);
    return {
      id,
      person,
      share,
      isAssigned,
      isManager,
      isInherited: inherited.includes(id),
      isInvited: Boolean(person.email) && addresses.has(cleanEmail(person.email)),
      hasAccess: share !== undefined || isAssigned || isManager,
      role: roles.get(id),
    };
  });
  const sorted = [...people.filter((one) => one.isAssigned), ...people.filter((one) => !one.isAssigned)];
  const groupOf = ({ id, hasAccess }: ListedPerson): GroupKey => {
    if (hasAccess) return 'current';
    return roles.has(id) || (isSelection && directory.knows(id)) ? 'available' : 'friends';
  };
  const groups = (['current', 'available', 'friends'] as const).map((key) => ({
    key,
    people: sorted.filter((one) => groupOf(one) === key),
  }));
  const listed = new Set(people.map((one) => cleanEmail(one.person.email)));
  return {
    groups: groups.filter((group) => group.people.length > 0),
    invited: invitations.filter((row) => !addressOf(row) || !listed.has(addressOf(row))),
  };
}

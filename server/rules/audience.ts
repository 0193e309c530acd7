/*
 * Finds who holds a right on a record, by gathering candidates widely and then testing each one.
 */
import type { Right } from '../access.ts';
import type { Data } from '../store/data.ts';
import type { Content } from '../store/types.ts';
import { containerOf, Viewer } from './viewer.ts';

/** Everyone who has a right on a record, whichever way they came by it. */
export function peopleWith(data: Data, record: Content, right: Right): string[] {
  const people = new Set(data.members.by('workspace', record.workspaceId).map((row) => row.userId));
  // Climbs from the record through its containers, since people named higher up may have rights
  // here too.
  for (let place: Content | undefined = record; place; place = containerOf(data, place)) {
    for (const id of [place.ownerId, ...place.people]) people.add(id);
    for (const share of place.shares) people.add(share.userId);
    for (const { teamId } of place.teamShares) {
      for (const member of data.teams.get(teamId)?.members ?? []) people.add(member.userId);
    }
  }
  // Being gathered proves nothing yet: ids without a user drop out, and `Viewer` decides on the
  // others.
  return [...people].filter((id) => data.users.get(id) && new Viewer(data, id).can(record, right));
}

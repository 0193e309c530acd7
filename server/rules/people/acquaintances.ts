import { canSeeMembers } from '../../access.ts';
import type { Call } from '../../calls.ts';
import type { Person } from '../../records/people.ts';
import type { Content } from '../../store/types.ts';
import { friendsOf } from './friends.ts';

/** The people whom the caller knows, and everyone who has to do with these records. */
export function acquaintances(call: Call, records: readonly Content[] = []): Person[] {
  const { data } = call.env;
  const ids = new Set([call.user.id, ...friendsOf(data, call.user.id)]);
  for (const workspace of call.viewer.workspaces()) {
    if (!canSeeMembers(call.viewer.role(workspace.id))) continue;
    for (const member of data.members.by('workspace', workspace.id)) ids.add(member.userId);
  }
  for (const { ownerId, people, shares } of records) {
    ids.add(ownerId);
    for (const id of people) if (data.users.get(id)) ids.add(id);
    for (const share of shares) ids.add(share.userId);
  }
  return [...ids].map((id) => call.viewer.person(id));
}

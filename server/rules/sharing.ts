import { allRights, listedRights, type Right } from '../access.ts';
import type { Call } from '../calls.ts';
import { againstRule, Refusal } from '../refusals.ts';
import type { Data } from '../store/data.ts';
import type { Content, Share, ShareLink } from '../store/types.ts';
import { findToChange, touch } from './records.ts';
import { kindIn } from './resource-kind.ts';
import { Viewer } from './viewer.ts';

/** The record in the path, if the caller may share it. */
export function findToShare(call: Call): Content {
  const { resourceType, resourceId, projectId } = call.params;
  const record = findToChange(
    call,
    projectId ? 'project' : kindIn(resourceType),
    resourceId ?? projectId,
    'view',
  );
  if (call.viewer.can(record, 'share')) return record;
  throw new Refusal(403, 'SHARE_FORBIDDEN', 'You do not have the right to share this.');
}

/** The rights in the body. The caller can't give rights that they lack, except `held` ones, given before. */
export function readRights(call: Call, record: Content, held: readonly Right[] = []): Right[] {
  const known = allRights[record.kind];
  const wanted = call.body.list('permissions');
  if (!wanted?.every((right) => known.includes(right as Right)))
    throw againstRule('These rights do not exist here.', 'INVALID_SHARE_PERMISSIONS');
  const rights = known.filter((right) => right === 'view' || wanted.includes(right));
  if (rights.some((right) => !call.viewer.can(record, right) && !held.includes(right))) throw escalation();
  return rights;
}

export const escalation = () =>
  againstRule('You can only give rights that you have yourself.', 'SHARE_ESCALATION_FORBIDDEN');

/** Gives people a share. They keep the rights that an earlier share or `record.people` gave them. */
export function shareWith<T extends Content>(
  call: Call,
  record: T,
  userIds: string[],
  rights: Right[],
  byUserId = call.user.id,
): T {
  const others = userIds.filter((id) => id !== record.ownerId);
  const shares = record.shares.map((share) =>
    others.includes(share.userId) ? { ...share, rights: joined(record, share.rights, rights) } : share,
  );
  for (const userId of others) {
    if (shares.some((share) => share.userId === userId)) continue;
    const listed = record.people.includes(userId) ? listedRights[record.kind] : [];
    const share: Share = {
      userId,
      rights: joined(record, listed, rights),
      byUserId,
      at: call.env.stamp(),
    };
    shares.push(share);
  }
  if (JSON.stringify(shares) === JSON.stringify(record.shares)) return record;
  return touch<Content>(call, record, { shares }, 'shared') as T;
}

/** A public link lasts as long as the person who made it could make it again. */
export function isOpenLink(data: Data, { kind, resourceId, byUserId }: ShareLink): boolean {
  const record = data.find(kind, resourceId);
  const isThere = data.users.get(byUserId)?.purgeAfter === null;
  return record !== undefined && isThere && new Viewer(data, byUserId).can(record, 'share');
}

const joined = (record: Content, ...lists: (readonly Right[])[]) =>
  allRights[record.kind].filter((right) => lists.some((list) => list.includes(right)));

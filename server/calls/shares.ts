import type { Api, Call } from '../calls.ts';
import { showInvitation } from '../records/invitation.ts';
import { againstRule, gone, Refusal } from '../refusals.ts';
import { tellOfShare } from '../rules/notices.ts';
import { invite } from '../rules/people/invitations.ts';
import { receiverAt } from '../rules/people/read-people.ts';
import { find, touch } from '../rules/records.ts';
import { kindIn } from '../rules/resource-kind.ts';
import { findToShare, readRights, shareWith } from '../rules/sharing.ts';
import type { Content, Share, User } from '../store/types.ts';

const path = '/api/resources/:resourceType/:resourceId/shares';

export function shareCalls(api: Api) {
  api.get(path, (call) => {
    const record = find(call, kindIn(call.params.resourceType), call.params.resourceId);
    return { data: showShares(call, record) };
  });

  api.post(path, (call) => {
    const record = findToShare(call);
    const rights = readRights(call, record);
    const address = call.body.text('email');
    const account = address === undefined ? undefined : receiverAt(call, address, record);
    if (address !== undefined && !account) {
      const invitation = invite(call, address, { kind: record.kind, id: record.id, rights });
      return { shares: showShares(call, record), invitation: showInvitation(call, invitation) };
    }
    const shared = shareWith(call, record, readRecipients(call, account), rights);
    const isNew = shared.shares.length > record.shares.length;
    // Whoever is chosen from the list is assigned to the task next, and told of that. By address, nobody is.
    if (account && isNew && record.kind === 'task' && !record.people.includes(account.id))
      tellOfShare(call, [account.id], shared);
    return { shares: showShares(call, shared) };
  });

  api.patch(`${path}/:userId`, (call) => {
    const record = findToShare(call);
    const share = shareOf(call, record);
    const rights = readRights(call, record, share.rights);
    const shares = record.shares.map((row) => (row === share ? { ...share, rights } : row));
    touch<Content>(call, record, { shares });
    return showShare(call, { ...share, rights });
  });

  api.delete(`${path}/:userId`, (call) => {
    const record = findToShare(call);
    const { userId } = call.params;
    // Everybody in `record.people` has rights even without a share, so the person is removed from there too.
    // But whoever is assigned to a task stays assigned.
    const isKept = (id: string) => id !== userId || record.kind === 'task';
    const people = record.people.every(isKept) ? record.people : record.people.filter(isKept);
    if (people === record.people) shareOf(call, record);
    const shares = record.shares.filter((row) => row.userId !== userId);
    touch<Content>(call, record, { shares, people }, 'unshared');
    return { ok: true };
  });
}

function shareOf({ params }: Call, record: Content): Share {
  const share = record.shares.find((row) => row.userId === params.userId);
  if (!share) throw gone('share');
  return share;
}

const showShares = (call: Call, { shares }: Content) => shares.map((share) => showShare(call, share));

const showShare = ({ viewer }: Call, { userId, rights }: Share) => ({
  userId,
  user: viewer.person(userId),
  permissions: rights,
  actions: rights,
});

function readRecipients({ body, env, user }: Call, account?: User): string[] {
  const ids = account ? [account.id] : body.list('userIds');
  if (!ids?.length || !ids.every((id) => typeof id === 'string'))
    throw againstRule('Please choose somebody to share this with.', 'INVALID_SHARE_RECIPIENTS');
  if (ids.includes(user.id)) throw againstRule('This is shared with you already.', 'SELF_SHARE');
  if (!ids.every((id) => env.data.users.get(id)))
    throw new Refusal(404, 'SHARE_RECIPIENT_NOT_FOUND', 'One of these people has no account here.');
  return ids;
}

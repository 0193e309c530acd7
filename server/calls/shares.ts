import type { Api, Call } from '../calls.ts';
import { againstRule, gone, Refusal } from '../refusals.ts';
import { cleanEmail, isEmail, userByEmail } from '../rules/accounts.ts';
import { find, touch } from '../rules/records.ts';
import { kindIn } from '../rules/resource-kind.ts';
import { findToShare, readRights, shareWith } from '../rules/sharing.ts';
import type { Content, Share } from '../store/types.ts';

const path = '/api/resources/:resourceType/:resourceId/shares';

export function shareCalls(api: Api) {
  api.get(path, (call) => {
    const record = find(call, kindIn(call.params.resourceType), call.params.resourceId);
    return { data: showShares(call, record) };
  });

  api.post(path, (call) => {
    const record = findToShare(call);
    const rights = readRights(call, record);
    return { shares: showShares(call, shareWith(call, record, readRecipients(call), rights)) };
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
    const share = shareOf(call, record);
    touch<Content>(call, record, { shares: record.shares.filter((row) => row !== share) }, 'unshared');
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

function readRecipients(call: Call): string[] {
  const { body, env, user } = call;
  const email = body.text('email');
  const ids = email === undefined ? body.list('userIds') : [emailRecipient(call, email)];
  if (!ids?.length || !ids.every((id) => typeof id === 'string'))
    throw againstRule('Please choose somebody to share this with.', 'INVALID_SHARE_RECIPIENTS');
  if (ids.includes(user.id)) throw againstRule('This is shared with you already.', 'SELF_SHARE');
  if (!ids.every((id) => env.data.users.get(id))) throw unknownRecipient();
  return ids;
}

function emailRecipient({ env }: Call, email: string): string {
  if (!isEmail(cleanEmail(email)))
    throw againstRule('Please enter a complete e-mail address.', 'INVALID_SHARE_RECIPIENTS');
  const account = userByEmail(env, email);
  if (!account) throw unknownRecipient();
  return account.id;
}

const unknownRecipient = () =>
  new Refusal(404, 'SHARE_RECIPIENT_NOT_FOUND', 'One of these people has no account here.');

import type { Api, Call } from '../calls.ts';
import { isActive } from '../records/linked.ts';
import { againstRule, conflict, Refusal } from '../refusals.ts';
import { notify } from '../rules/notices.ts';
import { needConfirmedAddress, userByEmail } from '../rules/people/accounts.ts';
import { friendOf } from '../rules/people/friends.ts';
import type { Content, Friendship } from '../store/types.ts';

export function friendCalls(api: Api) {
  api.get('/api/friends', (call) => ({ data: own(call, (row) => row.isAccepted).map(showIn(call)) }));
  api.get('/api/friends/requests', (call) => ({
    data: own(call, (row) => !row.isAccepted && row.userIds[1] === call.user.id).map(showIn(call)),
  }));
  api.get('/api/friends/requests/sent', (call) => ({ data: sentRequests(call) }));
  api.post('/api/friends/requests', ask);

  const request = '/api/friends/requests/:requestId';
  api.post(`${request}/accept`, (call) => {
    const row = findRequest(call, 1);
    needConfirmedAddress(call.user);
    call.env.data.friendships.put({ ...row, isAccepted: true });
    notify(call, row.userIds, {
      type: 'friend_request_accepted',
      title: 'You have a new friend',
      body: `${call.user.fullName} accepted your request.`,
      data: { friendshipId: row.id },
    });
    return { ok: true };
  });
  api.post(`${request}/decline`, (call) => drop(call, findRequest(call, 1)));
  api.delete(request, (call) => drop(call, findRequest(call, 0)));

  api.get('/api/friends/:userId/shared', (call) => ({ data: sharedWith(call, call.params.userId ?? '') }));
  api.delete('/api/friends/:userId', (call) =>
    drop(call, own(call, (row) => row.isAccepted && friendOf(row, call.user.id) === call.params.userId)[0]),
  );
}

const own = ({ env, user }: Call, isMeant: (row: Friendship) => boolean) =>
  env.data.friendships.by('user', user.id).filter(isMeant).reverse();

export const sentRequests = (call: Call) =>
  own(call, (row) => !row.isAccepted && row.userIds[0] === call.user.id).map(showIn(call));

const showIn =
  ({ user, viewer }: Call) =>
  (row: Friendship) => ({
    id: row.id,
    user: viewer.person(friendOf(row, user.id)),
    ...(row.isAccepted ? {} : { status: 'pending' }),
    createdAt: row.createdAt,
  });

function ask(call: Call) {
  const { env, user, body } = call;
  needConfirmedAddress(user);
  const other = userByEmail(env, body.needText('email'));
  if (!other) throw new Refusal(404, 'USER_NOT_FOUND', 'Nobody here has this address.');
  if (other.id === user.id) throw againstRule('You can not add yourself.', 'SELF_REQUEST');
  const [known] = own(call, (row) => row.userIds.includes(other.id));
  if (known?.isAccepted) throw conflict('ALREADY_FRIENDS', 'You are friends already.');
  if (known) throw conflict('FRIEND_REQUEST_EXISTS', 'A request between you two is waiting already.');
  const row = env.data.friendships.put({
    id: env.id(),
    userIds: [user.id, other.id],
    isAccepted: false,
    createdAt: env.stamp(),
  });
  notify(call, [other.id], {
    type: 'friend_request_received',
    title: 'New friend request',
    body: `${user.fullName} would like to be your friend.`,
    data: { friendshipId: row.id },
  });
  return showIn(call)(row);
}

/** A waiting request that the caller has sent (0) or received (1). */
function findRequest({ env, user, params }: Call, side: 0 | 1): Friendship {
  const row = env.data.friendships.get(params.requestId);
  if (row && !row.isAccepted && row.userIds[side] === user.id) return row;
  throw new Refusal(404, 'FRIEND_REQUEST_NOT_FOUND', 'This request does not exist any more.');
}

function drop({ env }: Call, row: Friendship | undefined) {
  if (row) env.data.friendships.delete(row.id);
  return { ok: true };
}

/** Records that the caller owns and the friend has a part in, or the other way round. */
function sharedWith({ env, user, viewer }: Call, otherId: string) {
  const { projects, tasks, notes, checklists, workspaces } = env.data;
  const isBetween = (record: Content) =>
    (record.ownerId === user.id || record.ownerId === otherId) &&
    isActive(record) &&
    viewer.can(record, 'view');
  const between = <T extends Content>(table: { by(index: 'person', key: string): T[] }) => {
    const theirs = new Set(table.by('person', otherId));
    return table.by('person', user.id).filter((record) => theirs.has(record) && isBetween(record));
  };
  return {
    projects: between(projects).map(({ id, name, workspaceId }) => ({
      _id: id,
      name,
      workspaceName: workspaces.get(workspaceId)?.name ?? '',
    })),
    tasks: between(tasks).map(({ id, title, projectId }) => ({
      _id: id,
      title,
      projectId,
      projectName: projects.get(projectId)?.name ?? '',
    })),
    notes: between(notes).map(({ id, title }) => ({ _id: id, title })),
    checklists: between(checklists).map(({ id, fileName }) => ({ _id: id, fileName })),
  };
}

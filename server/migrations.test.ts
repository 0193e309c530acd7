import { beforeEach, expect, test } from 'vitest';
import { migrate } from './migrations.ts';
import { type Device, startTestServer } from './testing.ts';

const anna = 'anna@example.com';
const ben = 'ben@example.com';
const password = 'password';

let server: Awaited<ReturnType<typeof startTestServer>>;
let phone: Device;
let other: Device;

beforeEach(async () => {
  server = await startTestServer({
    people: [{ email: anna, password }, { email: ben }],
    workspaces: [{ name: 'Mill', members: { [ben]: 'owner' }, invites: { [anna]: 'member' } }],
    projects: [{ name: 'Garden', owner: anna, tasks: [{ title: 'Dig', assignees: [ben] }] }],
  });
  phone = await server.signIn(anna);
  other = await server.signIn(ben);
});

/** Starts the server with data as an earlier version has stored it. */
function update(makeOld: () => void) {
  const { env } = server.app;
  const { store, settings } = env.data;
  store.change(() => {
    makeOld();
    settings.put({ ...settings.get('settings')!, migrations: undefined });
  });
  migrate(env);
}

test('who registered with a capital İ gets in, and finds their invitations', async () => {
  const { users, invitations } = server.app.env.data;
  const login = (email: string) => server.call('POST', '/api/mobile/login', { email, password });
  const user = users.get(server.ids.people[anna])!;
  const email = 'i\u0307rem@example.com';
  update(() => {
    users.put({ ...user, email });
    for (const row of invitations.all()) invitations.put({ ...row, email });
  });
  expect((await login('irem@example.com')).status).toBe(200);
  expect((await login('İREM@example.com')).status).toBe(200);
  expect((await phone.get('/api/me/workspace-invitations')).body).toHaveLength(1);
});

test('who has one account with a capital İ and one without gets into both, and is written to in both', async () => {
  const { users } = server.app.env.data;
  const user = users.get(server.ids.people[anna])!;
  const plain = 'irem@example.com';
  const kept = 'i\u0307rem@example.com';
  update(() => {
    users.put({ ...user, email: kept });
    users.put({ ...user, id: 'second', email: plain });
  });
  const login = async (email: string) =>
    (await server.call('POST', '/api/mobile/login', { email, password })).body.user?._id;
  expect([await login('İREM@example.com'), await login(kept), await login(plain)]).toEqual([
    user.id,
    user.id,
    'second',
  ]);
  const { body } = await other.post('/api/direct-conversations', { recipientEmail: kept });
  expect(body.otherUser._id).toBe(user.id);
});

test('a notification names its message, and none if that is uncertain', async () => {
  const { comments, notifications, store } = server.app.env.data;
  const { _id: resourceId } = (await other.post('/api/direct-conversations', { recipientEmail: anna })).body;
  const write = async (text: string, device = phone) =>
    (await device.post('/api/comments', { resourceType: 'direct', resourceId, text })).body._id;
  const notices = () => notifications.by('user', server.ids.people[ben]!);
  const named = () => notices().map(({ data }) => data.commentId);
  const forgetNames = () => {
    for (const row of notices()) notifications.put({ ...row, data: {} });
  };

  const hello = await write('Hello');
  await write('OK', other);
  const [gone, last] = [await write('OK'), await write('Bye')];
  update(() => {
    forgetNames();
    comments.delete(gone);
  });
  expect(named()).toEqual([hello, undefined, last]);

  // Later starts leave everything as it is.
  store.change(forgetNames);
  migrate(server.app.env);
  expect(named()).toEqual([undefined, undefined, undefined]);
});

test('nobody who has deleted their account is still assigned to work', async () => {
  const { users, tasks } = server.app.env.data;
  const user = users.get(server.ids.people[ben])!;
  update(() => users.put({ ...user, email: '', purgeAfter: '2020-01-01T00:00:00.000Z' }));
  expect(tasks.get(server.ids.tasks.Dig)?.people).toEqual([]);
});

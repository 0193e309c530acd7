import { beforeEach, expect, test } from 'vitest';
import { type Device, startTestServer } from '../testing.ts';

const anna = 'anna@example.com';
const ben = 'ben@example.com';
const password = 'anna-anna';
const day = 24 * 3_600_000;

let server: Awaited<ReturnType<typeof startTestServer>>;
let phone: Device;
let other: Device;

beforeEach(async () => {
  server = await startTestServer({
    people: [{ email: anna, password }, { email: ben }],
    workspaces: [
      {
        name: 'Mill',
        members: { [anna]: 'owner', [ben]: 'member' },
        teams: [{ name: 'Bakers', members: { [ben]: 'lead' } }],
      },
      { name: 'Attic', members: { [anna]: 'owner' } },
    ],
    projects: [
      {
        name: 'Bread',
        owner: anna,
        assignees: [ben],
        tasks: [{ title: 'Bake', assignees: [ben], dueDate: '2020-01-01T00:00:00.000Z' }],
        checklists: [{ fileName: 'Tins', items: [{ text: 'Small', assignees: [ben] }] }],
      },
    ],
    notes: [{ title: 'Recipe', owner: anna, shares: { [ben]: ['view'] } }],
  });
  phone = await server.signIn(anna);
  other = await server.signIn(ben);
});

const codeOf = async (answer: Promise<{ status: number; body: { code?: string } }>) => {
  const { status, body } = await answer;
  return [status, body.code];
};

test('a new address holds once its link is opened, and ends every sign-in', async () => {
  const change = (newEmail: string, proof = {}) => phone.patch('/api/users', { newEmail, ...proof });
  expect((await change(' ANNA@example.com')).status).toBe(200);
  expect(await codeOf(change('a@new.example'))).toEqual([422, 'REAUTH_REQUIRED']);
  expect(await codeOf(change('a@new.example', { currentPassword: 'x' }))).toEqual([422, 'INVALID_PASSWORD']);
  expect(await codeOf(change(ben, { currentPassword: password }))).toEqual([409, 'EMAIL_EXISTS']);
  const { body } = await change('a@new.example', { currentPassword: password, fullName: 'Anna B.' });
  expect(body).toMatchObject({
    email: anna,
    fullName: 'Anna B.',
    pendingEmailChange: { newEmail: 'a@new.example' },
    emailChange: { pendingEmail: 'a@new.example' },
  });
  const [mail] = await server.control.mails('a@new.example');
  const { _id } = (await other.post('/api/notes', { title: 'Rye' })).body;
  await other.post(`/api/resources/note/${_id}/shares`, { email: 'a@new.example', permissions: ['view'] });
  const link = new URL(mail?.link ?? '').pathname;
  expect((await server.app.request(link)).status).toBe(200);
  expect((await server.app.request(link)).status).toBe(404);
  expect((await phone.get('/api/me')).status).toBe(401);
  phone = await server.signIn('a@new.example');
  expect((await phone.get('/api/notifications')).body.items).toMatchObject([{ type: 'resource_invitation' }]);
  expect(await codeOf(change('b@new.example', { currentPassword: password }))).toEqual([
    422,
    'EMAIL_CHANGE_TOO_SOON',
  ]);
});

test('without a password a mailed code proves who asks, with five tries', async () => {
  const change = (emailCode?: string) => other.patch('/api/users', { newEmail: 'b@new.example', emailCode });
  expect(await codeOf(change('123456'))).toEqual([422, 'REAUTH_CODE_REQUIRED']);
  const ask = () => other.post('/api/users/me/reauth-code', { purpose: 'change_email' });
  const mailedCode = async () => (await server.control.mails(ben)).at(-1)?.code ?? '';
  await ask();
  for (let tries = 0; tries < 5; tries += 1) {
    expect(await codeOf(change('none'))).toEqual([422, 'REAUTH_CODE_INVALID']);
  }
  expect(await codeOf(change(await mailedCode()))).toEqual([422, 'REAUTH_CODE_ATTEMPTS_EXCEEDED']);
  await ask();
  expect((await change(await mailedCode())).status).toBe(200);
});

test('neither a code nor a password can be found by trying on and on', async () => {
  const guess = (who: Device, proof: object) =>
    who.patch('/api/users', { newEmail: 'b@new.example', ...proof });
  const ask = () => other.post('/api/users/me/reauth-code');
  for (let codes = 0; codes < 6; codes += 1) {
    expect((await ask()).status).toBe(200);
    await guess(other, { emailCode: 'none' });
  }
  expect(await codeOf(ask())).toEqual([429, 'RATE_LIMITED']);
  await server.control.shiftClock(2 * 3_600_000);
  other = await server.signIn(ben);
  expect((await ask()).status).toBe(200);

  phone = await server.signIn(anna);
  for (let tries = 0; tries < 5; tries += 1) await guess(phone, { currentPassword: 'x' });
  const deletion = phone.post('/api/me/account-deletion', { password });
  expect(await codeOf(deletion)).toEqual([429, 'RATE_LIMITED']);
});

test('an account is deleted after its workspaces, and comes back with a sign-in in time', async () => {
  const path = '/api/me/account-deletion';
  expect(await codeOf(phone.post(path, { password }))).toEqual([409, 'OWNED_WORKSPACES_REQUIRE_ACTION']);
  expect((await phone.get(path)).body).toMatchObject({
    canDelete: false,
    requiresPassword: true,
    blockers: [{ name: 'Mill', otherMemberCount: 1 }],
    soloWorkspaces: [{ name: 'Attic' }],
  });
  await phone.post(`/api/workspaces/${server.ids.workspaces.Mill}/delete`, { confirmName: 'Mill' });
  expect(await codeOf(phone.post(path, { password: 'x' }))).toEqual([422, 'INVALID_PASSWORD']);
  expect((await phone.post(path, { password })).status).toBe(200);
  expect((await phone.get('/api/me')).status).toBe(401);

  const login = () => server.call('POST', '/api/mobile/login', { email: anna, password });
  const seenByBen = async () => {
    const { body } = await (await server.signIn(ben)).get('/api/me/app-data?access=all');
    return body.notes.map((note: { title: string }) => note.title);
  };
  await server.control.shiftClock(29 * day);
  phone = await server.signIn(anna);
  const calendar = new URL((await phone.post('/api/me/calendar-feed')).body.url).pathname;
  await phone.post(path, { password });
  expect((await server.app.request(calendar)).status).toBe(404);
  expect(await seenByBen()).toEqual(['Recipe']);
  await server.control.shiftClock(60 * day);
  expect((await login()).status).toBe(401);
  expect(await seenByBen()).toEqual([]);
  expect(server.app.env.data.users.get(server.ids.people[anna])?.fullName).toBe('Deleted user');
});

test('a deleted account leaves no name in the answers to its messages', async () => {
  const { _id: resourceId } = (await other.post('/api/direct-conversations', { recipientEmail: anna })).body;
  const write = async (device: Device, text: string, replyToId?: string): Promise<string> =>
    (await device.post('/api/comments', { resourceType: 'direct', resourceId, text, replyToId })).body._id;
  const [deleted, kept] = [await write(phone, 'Bye'), await write(phone, 'I move')];
  await write(other, 'Why?', deleted);
  await phone.delete('/api/comments', { id: deleted });
  const { comments, store } = server.app.env.data;
  const answer = comments.get(await write(other, 'Far?', kept))!;
  // Earlier quotes don't say whose they are.
  store.change(() => comments.put({ ...answer, replyTo: { ...answer.replyTo!, authorId: undefined } }));
  await phone.post(`/api/workspaces/${server.ids.workspaces.Mill}/delete`, { confirmName: 'Mill' });
  await phone.post('/api/me/account-deletion', { password });
  await server.control.shiftClock(31 * day);
  other = await server.signIn(ben);
  const { body } = await other.get(`/api/comments?resourceType=direct&resourceId=${resourceId}`);
  const nameless = { authorName: 'Deleted user', authorEmail: '' };
  expect(body.slice(1)).toMatchObject([
    { replyTo: { text: 'Bye', ...nameless } },
    { replyTo: { text: 'I move', ...nameless } },
  ]);
});

test('a deleted account has no work, no shares and no team any more', async () => {
  const { projects, notes, workspaces } = server.ids;
  await other.post('/api/me/account-deletion', { confirmation: ben });
  await server.control.shiftClock(31 * day);
  phone = await server.signIn(anna);
  const remind = await phone.post(`/api/projects/${projects.Bread}/review/remind`, {});
  expect(remind.body).toEqual({ reminded: 0, cooldown: 0, unassigned: 1 });
  const { body } = await phone.get('/api/me/app-data');
  expect(body.projects).toMatchObject([{ assignees: [] }]);
  expect(body.checklists[0].items).toMatchObject([{ assignees: [] }]);
  expect(body.notes).toMatchObject([{ _id: notes.Recipe, accessUsers: [] }]);
  const teams = await phone.get(`/api/workspaces/${workspaces.Mill}/teams`);
  expect(teams.body.teams).toMatchObject([{ name: 'Bakers', members: [] }]);
});

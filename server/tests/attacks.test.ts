import { beforeEach, expect, test } from 'vitest';
import { type Device, startTestServer } from '../testing.ts';

// What somebody could do to others with a link, an address, a photo or a text.

const anna = 'anna@example.com';
const ben = 'ben@example.com';
const colleague = 'colleague@example.com';
const endless = 'a'.repeat(60_000);

let server: Awaited<ReturnType<typeof startTestServer>>;
let phone: Device;
let helper: Device;

beforeEach(async () => {
  server = await startTestServer({
    people: [{ email: anna }, { email: ben }, { email: colleague, verified: false }],
    workspaces: [{ name: 'Acme', members: { [anna]: 'owner', [ben]: 'member' } }],
    projects: [{ name: 'Garden', owner: anna, tasks: [{ title: 'Dig' }] }],
    notes: [{ title: 'Plan', owner: anna, shares: { [ben]: ['view', 'edit'] } }],
    checklists: [{ fileName: 'Trip', owner: anna, items: [endless, 'Tent'] }],
  });
  phone = await server.signIn(anna);
  helper = await server.signIn(ben);
});

test.each(['constructor', 'toString', '__proto__'])('no code of a link runs: %s', async (kind) => {
  const answer = await server.app.request(`/dashboard/${kind}/javascript:alert(1)`);
  const text = await answer.text();
  expect(text).toContain('This is in the app');
  expect(text).not.toMatch(/<a |javascript/);
  expect(text).toMatch(/Content-Security-Policy" content="default-src 'none';.*form-action 'self'"/);
});

test('an address gives access to nothing until it is confirmed', async () => {
  const squatter = await server.signIn(colleague);
  const id = server.ids.notes.Plan;
  const seen = async () => JSON.stringify((await squatter.get('/api/me/app-data')).body);
  const told = async () => (await squatter.get('/api/notifications')).body.items;

  const share = { email: colleague, permissions: ['view'] };
  const { body } = await phone.post(`/api/resources/note/${id}/shares`, share);
  expect(body).toMatchObject({ shares: [{}], invitation: { email: colleague, status: 'pending' } });
  expect((await phone.put('/api/notes', { id, sharedWith: [colleague] })).body.sharedWith).toEqual([
    colleague,
  ]);
  const taskId = server.ids.tasks.Dig;
  await phone.put('/api/tasks', { id: taskId, assignees: [{ email: colleague }] });
  expect(await seen()).not.toMatch(/Plan|Dig|Garden/);
  expect(await told()).toEqual([]);
  for (const email of [anna, ben])
    expect((await squatter.post('/api/friends/requests', { email })).body.code).toBe(
      'EMAIL_VERIFICATION_REQUIRED',
    );

  const writeTo = (device: Device, recipientEmail: string) =>
    device.post('/api/direct-conversations', { recipientEmail });
  expect((await writeTo(phone, colleague)).body.code).toBe('USER_NOT_FOUND');
  expect((await writeTo(squatter, anna)).body.code).toBe('EMAIL_VERIFICATION_REQUIRED');

  await server.control.verify(colleague);
  expect((await writeTo(phone, colleague)).status).toBe(200);
  expect(await told()).toMatchObject([{ type: 'resource_invitation' }]);
  expect(await seen()).not.toMatch(/Plan|Dig|Garden/);
  // An autosave sends the people too. They are still the same, though the address has an account now.
  const autosave = { id, title: 'Plans', sharedWith: [colleague] };
  expect((await helper.put('/api/notes', autosave)).status).toBe(200);
  expect(await seen()).not.toMatch(/Plan/);
  // Whoever may share the note can choose that account.
  const userId = squatter.session.user.id;
  expect((await phone.put('/api/notes', { id, sharedWith: [userId] })).body.sharedWith).toEqual([userId]);
  expect(await seen()).toMatch(/Plan/);
});

test('a copied photo stays until the last note or item without it', async () => {
  const [first, second] = [
    server.ids.notes.Plan,
    (await phone.post('/api/notes', { title: 'Copy' })).body._id,
  ];
  const upload = { name: 'a.png', data: 'data:image/png;base64,AAAA', taskId: `note:${first}` };
  const { url, _id } = (await phone.post('/api/files', upload)).body;
  const isThere = async () =>
    (await server.app.request(url, { headers: { Authorization: `Bearer ${phone.session.token}` } }))
      .status === 200;
  const richContent = `<p><img src="${url}"></p>`;
  await phone.put('/api/notes', { id: first, richContent });
  // The photo was taken out of the copy, and its note still shows it.
  await phone.delete('/api/files', { id: _id });
  expect(await isThere()).toBe(true);
  await phone.put('/api/notes', { id: second, richContent });
  const list = (
    await phone.post('/api/checklists', { fileName: 'Copy', items: [{ text: 'a', images: [url] }] })
  ).body;

  await phone.delete('/api/files', { id: _id });
  expect(await isThere()).toBe(true);
  for (const id of [first, second]) await phone.delete('/api/notes', { id, permanent: true });
  expect(await isThere()).toBe(true);
  await phone.delete('/api/checklists', { id: list._id, permanent: true });
  expect(await isThere()).toBe(false);
});

test('a drawing has no place that can only be sent on as null', async () => {
  const headers = { Authorization: `Bearer ${phone.session.token}` };
  const body = '{"title":"a","drawingData":[{"points":[{"x":1e999,"y":1}]}]}';
  expect((await server.app.request('/api/notes', { method: 'POST', headers, body })).status).toBe(400);
});

test.each([
  ['a message', '/api/comments', { text: 'a'.repeat(5001) }],
  ['the address of a picture', '/api/comments', { text: 'a', imageUrl: endless }],
  ['a new item', '/api/checklists', { fileName: 'a', items: [{ text: 'a'.repeat(5001) }] }],
  ['a picture', '/api/notes', { title: 'a', images: [endless] }],
  ['a list of pictures', '/api/notes', { title: 'a', images: Array(201).fill('/api/files/1') }],
  ['a drawing', '/api/notes', { title: 'a', drawingData: Array(200_001).fill({ points: [] }) }],
  ['a description', '/api/projects', { name: 'a', description: endless }],
  ['a list of changes', '/api/resources/bulk', { operations: Array(10_001).fill({}) }],
  ['a list of people', '/api/projects', { name: 'a', assignees: Array(5001).fill(ben) }],
])('nothing is endless: %s', async (_what, path, body) => {
  const thread = { resourceType: 'task', resourceId: server.ids.tasks.Dig };
  expect((await phone.post(path, { ...thread, ...body })).status).toBe(422);
});

test('what is too long already can be sent back as it is, or shortened', async () => {
  const id = server.ids.checklists.Trip;
  const { items } = (await phone.get(`/api/checklists?id=${id}`)).body;
  const save = (...texts: string[]) =>
    phone.put('/api/checklists', {
      id,
      items: texts.map((text, place) => ({ ...items[place], text })),
    });
  expect((await save(endless, 'Tents')).body.items).toMatchObject([{ text: endless }, { text: 'Tents' }]);
  expect((await save(`${endless}a`, 'Tents')).status).toBe(422);
  expect((await save(endless.slice(1), 'Tents')).status).toBe(200);
});

test('half an emoji in a name becomes a sign that an address can hold', async () => {
  const { body } = await phone.post('/api/projects', { name: 'Party \ud83c' });
  expect(body.name).toBe('Party \ufffd');
});

test('whoever registered an address first loses its calendar link to the owner', async () => {
  const open = (url = '', body?: URLSearchParams) =>
    server.app.request(new URL(url).pathname, body && { method: 'POST', body });
  const { url } = (await (await server.signIn(colleague)).post('/api/me/calendar-feed')).body;
  expect((await open(url)).status).toBe(200);
  await server.call('POST', '/api/password-reset/request', { email: colleague });
  const reset = (await server.control.mails(colleague)).at(-1);
  await open(reset?.link ?? '', new URLSearchParams({ password: 'a new password' }));
  expect((await open(url)).status).toBe(404);
});

const open = async (link = '', password?: string) =>
  (
    await server.app.request(
      new URL(link).pathname,
      password ? { method: 'POST', body: new URLSearchParams({ password }) } : {},
    )
  ).status;
const mailed = async (to: string) => (await server.control.mails(to)).at(-1)?.link ?? '';

test('a new password ends what somebody else has asked for, and so does a new address', async () => {
  const account = { email: 'eva@example.com', fullName: 'Eva', password: 'of a stranger' };
  const { token } = (await server.call('POST', '/api/register', account)).body;
  const change = { newEmail: 'stranger@example.com', currentPassword: account.password };
  await server.call('PATCH', '/api/users', change, { Authorization: `Bearer ${token}` });
  const askForPassword = () => server.call('POST', '/api/password-reset/request', account);
  await askForPassword();
  const link = await mailed(account.email);
  // Whoever asks again doesn't end the link that the owner is about to open.
  await askForPassword();
  expect(await open(link, 'of the owner')).toBe(200);
  for (const email of [account.email, change.newEmail]) expect(await open(await mailed(email))).toBe(404);

  await askForPassword();
  const old = await mailed(account.email);
  const owner = await server.signIn(account.email);
  await owner.patch('/api/users', { newEmail: 'new@example.com', currentPassword: 'of the owner' });
  expect([await open(await mailed('new@example.com')), await open(old)]).toEqual([200, 404]);
});

test('a stranger whose address is not confirmed puts nothing into the app of others', async () => {
  const stranger = await server.signIn(colleague);
  const { _id } = (await stranger.post('/api/notes', { title: 'Ad', sharedWith: [anna] })).body;
  const share = { email: anna, permissions: ['view'] };
  const { body } = await stranger.post(`/api/resources/note/${_id}/shares`, share);
  expect(body).toMatchObject({ shares: [], invitation: { status: 'pending' } });
  expect((await phone.get(`/api/notes?id=${_id}`)).status).toBe(403);

  // Colleagues have agreed to work together.
  await server.control.plant({
    workspaces: [{ name: 'Shop', members: { [colleague]: 'owner', [ben]: 'member' } }],
  });
  const withBen = await stranger.post(`/api/resources/note/${_id}/shares`, { ...share, email: ben });
  expect(withBen.body.shares).toMatchObject([{ user: { email: ben } }]);
});

test('whoever has left a workspace has no way back, and reminds nobody in it any more', async () => {
  const workspaceId = server.ids.workspaces.Acme;
  const note = { title: 'Pay', workspaceId, sharedWith: [colleague] };
  const { _id, sharedWith } = (await phone.post('/api/notes', note)).body;
  expect(sharedWith).toEqual([colleague]);
  await phone.post(`/api/resources/note/${_id}/shares`, { email: colleague, permissions: ['view'] });
  await phone.post(`/api/workspaces/${workspaceId}/invitations`, { email: colleague, role: 'member' });
  await server.control.verify(colleague);
  const former = await server.signIn(colleague);
  const accept = (kind: string, invitationId: string) =>
    former.patch(`/api/me/${kind}-invitations`, { invitationId, action: 'accept' });
  const { resourceInvitations, workspaceInvitations } = (await former.get('/api/me/invitations-overview'))
    .body;
  await accept('workspace', workspaceInvitations.received[0]._id);
  const timing = { absolute: '2030-01-01T09:00Z' };
  await former.post('/api/reminders', { title: 'Ha', workspaceId, timing, audience: { type: 'all' } });
  expect((await phone.get('/api/reminders')).body.items).toHaveLength(1);

  await phone.delete(`/api/workspaces/${workspaceId}/members/${former.session.user.id}`);
  expect((await accept('resource', resourceInvitations.received[0]._id)).status).toBe(404);
  // The next autosave would give the note to the account that the address has now.
  expect((await phone.get(`/api/notes?id=${_id}`)).body.sharedWith).toEqual([]);
  expect((await phone.get('/api/reminders')).body.items).toEqual([]);
});

test('nobody is invited into a workspace that will go with its owner', async () => {
  const owner = await server.signIn('olga@example.com');
  const { _id } = (await owner.post('/api/workspaces', { name: 'Shop' })).body;
  await owner.post(`/api/workspaces/${_id}/invitations`, { email: ben, role: 'member' });
  await owner.post('/api/me/account-deletion', { confirmation: 'olga@example.com' });
  expect((await helper.get('/api/me/workspace-invitations')).body).toMatchObject([{ status: 'revoked' }]);
});

test('only people who are signed in send large requests', async () => {
  const body = { text: 'a'.repeat(200_000) };
  const send = async (path: string, headers = {}) => (await server.call('POST', path, body, headers)).status;
  expect([await send('/api/mobile/login'), await send('/reset-password/x')]).toEqual([413, 413]);
  expect(await send('/api/notes', { Authorization: 'Bearer over' })).toBe(401);
  expect((await phone.post('/api/notes', body)).status).toBe(200);
});

test('what is named twice is changed once', async () => {
  const taskId = server.ids.tasks.Dig;
  const list = (await phone.post('/api/checklists', { fileName: 'Steps', taskId, items: [{ text: 'a' }] }))
    .body;
  const item = { checklistId: list._id, itemId: list.items[0]._id };
  const sent = { action: 'request_changes', note: 'Again', items: [item, item] };
  expect((await phone.post(`/api/tasks/${taskId}/review`, sent)).body.revisedItems).toEqual([item]);
  expect((await phone.get(`/api/checklists?id=${list._id}`)).body.items[0].revisionCount).toBe(1);

  const archive = (id: unknown) => ({ resourceType: 'task', id, action: 'archive' });
  const operations = [archive(taskId), archive({ _id: taskId }), archive({ id: taskId })];
  expect((await phone.post('/api/resources/bulk', { operations })).body.failedCount).toBe(2);
});

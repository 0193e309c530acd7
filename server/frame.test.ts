import { beforeEach, describe, expect, test } from 'vitest';
import { type Device, startTestServer } from './testing.ts';

const anna = 'anna@example.com';
const ben = 'ben@example.com';

let server: Awaited<ReturnType<typeof startTestServer>>;
let phone: Device;

beforeEach(async () => {
  server = await startTestServer({
    people: [{ email: anna, password: 'anna-anna' }, { email: ben }],
    workspaces: [{ name: 'Acme', members: { [anna]: 'owner', [ben]: 'member' } }],
    projects: [{ name: 'Garden', owner: anna, tasks: [{ title: 'Dig' }] }],
  });
  phone = await server.signIn(anna);
});

describe('repeated changes', () => {
  const key = { 'Idempotency-Key': 'op:1' };

  test('the same key gives the first answer and changes nothing', async () => {
    const first = await phone.post('/api/projects', { name: 'Kitchen' }, key);
    const again = await phone.post('/api/projects', { name: 'Cellar' }, key);
    expect(again.body).toEqual(first.body);
    expect((await phone.get('/api/projects')).body).toHaveLength(2);

    const other = await (await server.signIn(ben)).post('/api/projects', { name: 'Attic' }, key);
    expect(other.body.name).toBe('Attic');
  });

  test('a refusal is forgotten, so that a corrected body is taken', async () => {
    expect((await phone.post('/api/projects', { name: ' ' }, key)).status).toBe(400);
    expect((await phone.post('/api/projects', { name: 'Kitchen' }, key)).status).toBe(200);
  });

  test('an answer that got lost on the way is given again', async () => {
    await server.control.trouble({ method: 'POST', path: '/api/projects', times: 1, drop: 'after' });
    await expect(phone.post('/api/projects', { name: 'Kitchen' }, key)).rejects.toThrow('dropped');
    const again = await phone.post('/api/projects', { name: 'Kitchen' }, key);
    expect((await phone.get('/api/projects')).body).toHaveLength(2);
    expect(again.body.name).toBe('Kitchen');
  });

  test('after months a change is still carried out only once, and its answer has kept no texts', async () => {
    const { _id } = (await phone.post('/api/notes', { title: 'Secret' }, key)).body;
    await phone.put('/api/notes', { id: _id, title: 'Plan' });
    const message = { resourceType: 'note', resourceId: _id, text: 'Hello' };
    const said = await phone.post('/api/comments', message, { 'Idempotency-Key': 'op:4' });
    await server.control.shiftClock(91 * 24 * 3_600_000);
    phone = await server.signIn(anna);
    await phone.post('/api/notes', { title: 'New' }, { 'Idempotency-Key': 'op:2' });
    expect((await phone.post('/api/notes', { title: 'Secret' }, key)).body).toMatchObject({
      _id,
      title: 'Plan',
    });
    const again = await phone.post('/api/comments', message, { 'Idempotency-Key': 'op:4' });
    expect(again.body).toEqual(said.body);
    await phone.delete('/api/notes', { id: _id, permanent: true });
    expect((await phone.post('/api/notes', { title: 'Secret' }, key)).status).toBe(404);
  });
});

test('a change against an old copy is refused only when another device or window made the newer one', async () => {
  const id = server.ids.tasks.Dig;
  const change = (device: Device, title: string, baseRevision?: number | string, window?: string) =>
    device.put('/api/tasks', { id, title, baseRevision, window });

  expect((await change(phone, 'Dig deep', 1)).body.__v).toBe(2);
  expect((await change(phone, 'Dig deeper', 1)).body.__v).toBe(3);

  const tablet = await server.signIn(anna);
  const refused = await change(tablet, 'Plant', '2');
  expect(refused.status).toBe(409);
  expect(refused.body).toMatchObject({
    code: 'REVISION_CONFLICT',
    serverRevision: 3,
    serverData: { title: 'Dig deeper' },
  });
  expect((await change(tablet, 'Plant', 3)).status).toBe(200);

  expect((await change(tablet, 'Water', 3, 'second')).status).toBe(409);
  expect((await change(tablet, 'Water', 4, 'second')).status).toBe(200);
  expect((await change(tablet, 'Water it', 4, 'second')).status).toBe(200);
  expect((await change(tablet, 'Plant', 4)).status).toBe(409);
});

describe('sessions', () => {
  const refresh = (refreshToken: string) => server.call('POST', '/api/mobile/refresh', { refreshToken });

  test('a refresh token is replaced; the old one repeats the answer until the new one was used', async () => {
    const { refreshToken } = phone.session;
    const first = await refresh(refreshToken);
    expect((await refresh(refreshToken)).body).toEqual(first.body);
    await server.control.shiftClock(2 * 3_600_000);
    const { body } = await refresh(refreshToken);
    expect(body.refreshToken).toBe(first.body.refreshToken);
    const headers = { Authorization: `Bearer ${body.token}` };
    expect((await server.call('GET', '/api/me', undefined, headers)).status).toBe(200);
    expect((await refresh(body.refreshToken)).status).toBe(200);
    expect((await refresh(refreshToken)).status).toBe(401);
  });

  test('an access token buys no new pair once there is a refresh token', async () => {
    const headers = { Authorization: `Bearer ${phone.session.token}` };
    expect((await server.call('POST', '/api/mobile/refresh', {}, headers)).status).toBe(401);
    const asAccess = { Authorization: `Bearer ${phone.session.refreshToken}` };
    expect((await server.call('GET', '/api/me', undefined, asAccess)).status).toBe(401);
  });

  test('an access token ends after an hour, and with its sign-in', async () => {
    await server.control.shiftClock(3_601_000);
    expect((await phone.get('/api/me')).status).toBe(401);
    await server.control.shiftClock(0);
    expect((await phone.get('/api/me')).status).toBe(200);
    await server.call('POST', '/api/mobile/logout', { refreshToken: phone.session.refreshToken });
    expect((await phone.get('/api/me')).status).toBe(401);
  });

  test('a token that was tampered with is refused', async () => {
    const [head, , signature] = phone.session.token.split('.');
    const forged = Buffer.from(JSON.stringify({ sid: 'x', exp: 9e9 })).toString('base64url');
    for (const token of ['', 'x', `${head}.${forged}.${signature}`]) {
      expect(
        (await server.call('GET', '/api/me', undefined, { Authorization: `Bearer ${token}` })).status,
      ).toBe(401);
    }
  });

  test('five wrong passwords block the address for a minute', async () => {
    const login = (password: string) =>
      server.call('POST', '/api/mobile/login', { email: ' Anna@Example.com ', password });
    for (let tries = 0; tries < 5; tries += 1) expect((await login('wrong')).status).toBe(401);
    const blocked = await login('anna-anna');
    expect(blocked.status).toBe(429);
    expect(blocked.headers.get('Retry-After')).toBe(String(blocked.body.retryAfterSeconds));
    await server.control.shiftClock(60_000);
    expect((await login('anna-anna')).body.user.email).toBe(anna);
  });
});

describe('a new account', () => {
  const form = {
    fullName: 'Cem',
    email: 'Cem@Example.com',
    password: '12345678',
    accountType: 'company',
    companyName: 'Cem Ltd',
    locale: 'pl',
  };

  test('starts with its workspaces, and goes on without a refresh token', async () => {
    const { body } = await server.call('POST', '/api/register', form);
    expect(body.refreshToken).toBeUndefined();
    await server.control.shiftClock(2 * 3_600_000);
    const renewed = await server.call(
      'POST',
      '/api/mobile/refresh',
      {},
      { Authorization: `Bearer ${body.token}` },
    );
    const headers = { Authorization: `Bearer ${renewed.body.token}` };
    const { data } = (await server.call('GET', '/api/workspaces', undefined, headers)).body;
    expect(data.map((row: { name: string }) => row.name)).toEqual(['Osobiste', 'Cem Ltd']);
    expect((await server.call('GET', '/api/me/legal-consent', undefined, headers)).body.required).toBe(true);
  });

  test.each([
    ['known address', { email: anna }, 409, 'EMAIL_EXISTS'],
    ['short password', { password: '1234567' }, 422, 'VALIDATION_FAILED'],
    ['old documents', { consent: { privacy: 'old', terms: 'old' } }, 409, 'LEGAL_VERSION_OUTDATED'],
    ['no name', { fullName: '' }, 400, 'VALIDATION_FAILED'],
  ])('is refused: %s', async (_case, change, status, code) => {
    const refused = await server.call('POST', '/api/register', { ...form, ...change });
    expect([refused.status, refused.body.code]).toEqual([status, code]);
    expect(refused.body.message.includes('already')).toBe(code === 'EMAIL_EXISTS');
  });

  test('confirms its address and sets a new password by mail', async () => {
    const { token } = (await server.call('POST', '/api/register', form)).body;
    const [mail] = await server.control.mails(form.email);
    const open = (link: string | null | undefined, init?: RequestInit) =>
      server.app.request(new URL(link ?? '').pathname, init);
    expect((await open(mail?.link)).status).toBe(200);
    await server.call('POST', '/api/password-reset/request', { email: form.email });
    const reset = (await server.control.mails(form.email)).at(-1);
    const broken = { method: 'POST', body: 'x', headers: { 'Content-Type': 'multipart/form-data' } };
    expect((await open(reset?.link, broken)).status).toBe(422);
    const body = new URLSearchParams({ password: 'a new one' });
    expect((await open(reset?.link, { method: 'POST', body })).status).toBe(200);
    expect((await open(reset?.link, { method: 'POST', body })).status).toBe(404);
    const old = await server.call('GET', '/api/me', undefined, { Authorization: `Bearer ${token}` });
    expect(old.status).toBe(401);
    const login = await server.call('POST', '/api/mobile/login', {
      email: form.email,
      password: 'a new one',
    });
    expect(login.body.user.emailVerified).toBe(true);
  });
});

test('new legal documents ask everybody again', async () => {
  const consent = { privacy: '2', terms: '2' };
  expect((await phone.get('/api/me/legal-consent')).body.required).toBe(false);
  await server.control.publishLegal(consent);
  expect((await phone.get('/api/me/legal-consent')).body.required).toBe(true);
  expect((await phone.post('/api/me/legal-consent', { consent: { ...consent, terms: '1' } })).status).toBe(
    409,
  );
  expect((await phone.post('/api/me/legal-consent', { consent })).body).toEqual({ required: false });
});

test('what can not be reached is told apart', async () => {
  const stranger = await server.signIn('zoe@example.com');
  const member = await server.signIn(ben);
  const workspaceId = server.ids.workspaces.Acme;
  const { _id } = (await phone.post('/api/projects', { name: 'Plans', workspaceId })).body;
  const read = async (device: Device, path: string) => {
    const { status, body } = await device.get(path);
    return [status, body.code];
  };
  expect(await read(member, `/api/projects/${_id}`)).toEqual([403, 'PERMISSION_DENIED']);
  expect(await read(stranger, `/api/projects/${_id}`)).toEqual([403, 'WORKSPACE_ACCESS_REVOKED']);
  expect(await read(stranger, `/api/workspaces/${workspaceId}`)).toEqual([403, 'WORKSPACE_ACCESS_REVOKED']);
  expect(await read(phone, '/api/projects/local:1')).toEqual([404, 'NOT_FOUND']);
  expect(await read(phone, '/api/nothing')).toEqual([404, 'NOT_FOUND']);
  expect((await stranger.get(`/api/projects?workspaceId=${workspaceId}`)).body).toEqual([]);
  expect((await server.call('POST', '/api/mobile/login')).status).toBe(401);
  expect((await phone.put('/api/projects', { id: _id, name: { a: 1 } })).status).toBe(400);
});

test('what is done part by part, while others are served, is whole and done once', async () => {
  const richContent = 'a'.repeat(5000);
  const notes = Array.from({ length: 400 }, (_, place) => ({ title: `${place}`, owner: anna, richContent }));
  await server.control.plant({ notes });
  const { body } = await phone.get('/api/notes');
  expect(body.map(({ title }: { title: string }) => title).sort()).toEqual(
    notes.map(({ title }) => title).sort(),
  );

  const remove = { resourceType: 'note', action: 'deleteForever' };
  const operations = body.map(({ _id }: { _id: string }) => ({ ...remove, id: _id }));
  // The second request comes while the first is under way.
  const send = () => phone.post('/api/resources/bulk', { operations }, { 'Idempotency-Key': 'op:3' });
  const [first, second] = await Promise.all([send(), send()]);
  expect(first.body.failedCount).toBe(0);
  expect(second.body).toEqual(first.body);
});

describe('what nobody could have meant', () => {
  const nested = JSON.parse('['.repeat(40) + ']'.repeat(40));

  test.each([
    ['deep nesting', '/api/notes', { title: 'a', drawingData: nested }],
    ['a million values', '/api/notes', { title: 'a', junk: Array(1_000_000).fill(0) }],
    [
      'hundreds of names',
      '/api/notes',
      { title: 'a', junk: Object.fromEntries(Array(201).fill(0).entries()) },
    ],
    ['a record as an id', '/api/tasks/reorder', { projectId: { _id: { toString: 5 } }, orderedIds: [{}] }],
    ['a number as an address', '/api/notes', { title: 'a', images: [{ url: 5 }] }],
    ['a stroke without places', '/api/notes', { title: 'a', drawingData: [{ points: [{ x: '1' }] }] }],
    ['a record as a text', '/api/checklists', { fileName: 'a', items: [{ text: {} }] }],
    ['a record as a revision', '/api/projects', { baseRevision: { toString: 5 } }],
  ])('is refused: %s', async (_case, path, body) => {
    expect((await phone.post(path, body)).status).toBe(400);
  });

  test('is refused when it is too large', async () => {
    const items = Array.from({ length: 5001 }, () => ({ text: 'a' }));
    expect((await phone.post('/api/checklists', { fileName: 'a', items })).status).toBe(422);
    const email = 'a'.repeat(21 * 1024 * 1024);
    expect((await server.call('POST', '/api/mobile/login', { email })).status).toBe(413);
  });

  test('holds nobody up', async () => {
    // Patterns that are slow on such texts would take minutes.
    const email = `a@${'.'.repeat(80_000)}`;
    await server.call('POST', '/api/register', { fullName: 'A', email, password: '12345678' });
    await phone.post('/api/files', { taskId: server.ids.tasks.Dig, data: `data:${'a'.repeat(200_000)}` });
    const { _id: id } = (await phone.post('/api/notes', { title: 'a', richContent: '<'.repeat(50_000) }))
      .body;
    await phone.post('/api/me/resource-views', { resourceType: 'note', resourceId: id });
    expect((await phone.patch('/api/users', { fullName: 'a'.repeat(1_000_000) })).status).toBe(422);
  });
});

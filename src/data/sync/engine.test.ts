/*
 * Runs the sync engine on a simulated phone against a test server. Before each test, a project is
 * created online as 'House' and renamed to 'Home' offline, so one update waits in the queue. The
 * tests then make the server or the database fail, go online, and look at the queue, at what was
 * sent and at what the server holds.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { device } from '@/platform/device.node';
import { type Phone, startPhone } from '../testing/phone';

const ADA = 'ada@example.org';
let phone: Phone;
let workspaceId: string;
let projectId: string;

beforeEach(async () => {
  phone = await startPhone({ people: [{ email: ADA }] });
  await phone.signIn(ADA);
  workspaceId = (await phone.app.api.getWorkspaces())[0]!._id;
  projectId = (await phone.app.api.createProject('House', workspaceId))._id;
  phone.goOffline();
  await phone.app.api.updateProject(projectId, 'Home');
});

afterEach(() => void vi.useRealTimers());

/**
 * Asks as a second signed-in device, because the phone's own copy may say 'Home' before anything
 * is sent.
 */
const nameOnServer = async () => {
  const tablet = await phone.server.signIn(ADA);
  return (await tablet.get(`/api/projects/${projectId}`)).body.name;
};

test('after a write that failed, what waits is sent a little later', async () => {
  let writes = 0;
  // Only the first write fails. Nothing here asks for another pass, so the name arrives only if
  // the failed pass has set the retry timer, which waits at least 250 ms.
  device.refusesWrite = () => ++writes === 1;
  await expect(phone.goOnline()).rejects.toThrow('disk I/O error');
  await expect.poll(nameOnServer, { timeout: 5000 }).toBe('Home');
});

test('whoever asks for it has a waiting change tried again at once', async () => {
  await phone.server.control.trouble({ path: '/api/projects', times: 1, status: 503 });
  await phone.goOnline();
  expect(await phone.queue()).toHaveLength(1);
  await phone.app.retryFailedSync();
  expect([await phone.queue(), await nameOnServer()]).toEqual([[], 'Home']);
});

test('after a sign-in, a change that got no answer is sent again at once', async () => {
  const { trouble, calm } = phone.server.control;
  await trouble({ path: '/api/projects', drop: 'after' });
  await phone.goOnline();
  for (let tries = 0; tries < 3; tries += 1) await phone.app.retryFailedSync();
  await phone.signOut();
  await calm();
  await phone.signIn(ADA);
  // No timeout is given, so vitest's short default applies: the sign-in itself has to set off the
  // sending.
  await expect.poll(phone.queue).toEqual([]);
});

test('a change does not wait for hours because the clock was set back', async () => {
  await phone.server.control.trouble({ path: '/api/projects', times: 1, status: 503 });
  // Only `Date` is faked, so timers still run. The failed try happens six hours ahead, and its
  // next try is reckoned by that clock; once real time is back, it lies hours away.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 6 * 3_600_000 });
  await phone.goOnline();
  expect(await phone.queue()).toHaveLength(1);
  vi.useRealTimers();
  await phone.restart();
  await phone.app.runSyncEngine();
  expect(await nameOnServer()).toBe('Home');
});

test('while the server keeps failing, a read shows what waits, and no later change of a record goes first', async () => {
  const { api } = phone.app;
  await api.archiveProject(projectId);
  // The result is dropped, but the call matters: the list read at the end holds only what was sent
  // after this, without the project's creation.
  await phone.changes();
  const { trouble, calm } = phone.server.control;
  // Only the PUT fails. The PATCH that archives the project would get through, so if it didn't
  // wait for the earlier change of its record, it would come first in the list.
  await trouble({ method: 'PUT', path: '/api/projects', status: 500 });
  await phone.goOnline();
  expect(await api.getProject(projectId)).toMatchObject({ name: 'Home', status: 'archived' });
  expect(await api.getProjects()).toEqual([]);
  await calm();
  await expect.poll(() => phone.queue(), { timeout: 5000 }).toEqual([]);
  const sent = (await phone.changes()).map(({ call, status }) => `${call} ${status}`);
  expect(sent).toEqual(['PUT /api/projects 500', 'PUT /api/projects 200', 'PATCH /api/projects 200']);
});

test('tasks stay in the order in which they were made, though the first one got no answer at once', async () => {
  const make = (title: string) => phone.app.api.createTask({ projectId, title });
  const titles = ['Sand', 'Paint', 'Dry'];
  const garden = await phone.app.api.createProject('Garden', workspaceId);
  for (const title of titles.slice(0, 2)) await make(title);
  // The single 503 hits Sand, which then holds back Paint and the later Dry, as new tasks of the
  // same project, while Mow goes out. The retry sends Sand, Paint and Dry.
  await phone.server.control.trouble({ method: 'POST', path: '/api/tasks', times: 1, status: 503 });
  await phone.goOnline();
  await make('Dry');
  // Another project doesn't wait.
  await phone.app.api.createTask({ projectId: garden._id, title: 'Mow' });
  await phone.app.retryFailedSync();
  const made = (await phone.changes()).filter(
    ({ call, status }) => call.startsWith('POST') && status === 200,
  );
  expect(made.map(({ body }) => body.title).filter(Boolean)).toEqual(['Mow', ...titles]);
});

test('a record whose change was refused for a lost right leaves the stored copies, until the server lists it', async () => {
  const { trouble, calm, plant } = phone.server.control;
  await plant({ projects: [{ name: 'Garden', owner: ADA }] });
  await phone.goOnline();
  await phone.app.refreshAppData({ force: true });
  phone.goOffline();
  await phone.app.api.updateProject(projectId, 'Villa');
  await trouble({ method: 'PUT', path: '/api/projects', times: 1, status: 403 });
  // With the app data failing too, no fresh list can replace the stored copies: what is gone from
  // them was removed because of the 403.
  await trouble({ path: '/api/me/app-data', status: 500 });
  await phone.goOnline();
  expect(await phone.conflicts()).toHaveLength(1);
  phone.goOffline();
  await phone.restart();
  // An array in `toMatchObject` has to match in length as well, so Garden must be the only project
  // left.
  expect(await phone.app.hydrateAppDataCache()).toMatchObject({ projects: [{ name: 'Garden' }] });
  const database = [...device.databases.values()][0]!;
  const stored = database.prepare(
    'SELECT payload_json FROM cache_snapshots UNION SELECT payload_json FROM resources',
  );
  expect(JSON.stringify(stored.all())).not.toContain(projectId);
  await calm();
  await phone.goOnline();
  await phone.settle('server');
  const names = (await phone.app.refreshAppData({ force: true }))!.projects.map(({ name }) => name);
  // The refused 'Villa' never took effect on the server, so the project comes back as 'Home'.
  expect(names.toSorted()).toEqual(['Garden', 'Home']);
});

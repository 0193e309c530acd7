import { beforeEach, describe, expect, test } from 'vitest';
import { type Device, startTestServer } from '../testing.ts';

const anna = 'anna@example.com';
const ben = 'ben@example.com';
const cleo = 'cleo@example.com';
const dora = 'dora@example.com';

let server: Awaited<ReturnType<typeof startTestServer>>;
let owner: Device;
let helper: Device;
let other: Device;

beforeEach(async () => {
  server = await startTestServer({
    people: [{ email: anna }, { email: ben }, { email: cleo }, { email: dora }],
    workspaces: [{ name: 'Acme', members: { [anna]: 'owner', [ben]: 'member', [cleo]: 'member' } }],
    projects: [
      { name: 'Launch', owner: anna, workspace: 'Acme', tasks: [{ title: 'Film', assignees: [cleo] }] },
    ],
    notes: [
      {
        title: 'Plan',
        owner: anna,
        workspace: 'Acme',
        sharedWith: [cleo],
        shares: { [ben]: ['view', 'share'] },
      },
    ],
  });
  [owner, helper, other] = [await server.signIn(anna), await server.signIn(ben), await server.signIn(cleo)];
});

const person = (email: string) => server.ids.people[email] as string;
const note = () => `/api/resources/note/${server.ids.notes.Plan}`;
const rightsOf = async (device: Device) =>
  (await device.get(`/api/notes?id=${server.ids.notes.Plan}`)).body.effectivePermissions;

describe('sharing', () => {
  test('takes nothing from anyone who had more', async () => {
    const userIds = [person(ben), person(cleo)];
    const { body } = await owner.post(`${note()}/shares`, { userIds, permissions: ['view'] });
    expect(body.shares).toHaveLength(2);
    expect(await rightsOf(helper)).toEqual(['view', 'share']);
    expect(await rightsOf(other)).toEqual(['view', 'edit']);
  });

  test('gives nobody more than the giver holds, by no detour', async () => {
    const list = (...emails: string[]) =>
      helper.put('/api/notes', { id: server.ids.notes.Plan, sharedWith: emails.map(person) });
    await list(cleo, dora, ben);
    expect(await rightsOf(await server.signIn(dora))).toEqual(['view']);
    await helper.delete(`${note()}/shares/${person(ben)}`);
    expect(await rightsOf(helper)).toBeUndefined();
  });

  test('ends for somebody who is listed too, with a share or without', async () => {
    await owner.put('/api/notes', { id: server.ids.notes.Plan, sharedWith: [person(cleo), person(dora)] });
    await owner.delete(`${note()}/shares/${person(dora)}`);
    expect(await rightsOf(await server.signIn(dora))).toBeUndefined();
    expect((await owner.delete(`${note()}/shares/${person(dora)}`)).status).toBe(404);
    await owner.post(`${note()}/shares`, { userIds: [person(cleo)], permissions: ['view'] });
    await owner.patch(`${note()}/shares/${person(cleo)}`, { permissions: ['view'] });
    expect(await rightsOf(other)).toEqual(['view']);
    await owner.delete(`${note()}/shares/${person(cleo)}`);
    expect(await rightsOf(other)).toBeUndefined();
  });

  test.each([
    ['a right that the giver lacks', { permissions: ['edit'] }, 422, 'SHARE_ESCALATION_FORBIDDEN'],
    ['an unknown right', { permissions: ['fly'] }, 422, 'INVALID_SHARE_PERMISSIONS'],
    ['nobody', { userIds: [] }, 422, 'INVALID_SHARE_RECIPIENTS'],
    ['an unknown person', { userIds: ['f'.repeat(24)] }, 404, 'SHARE_RECIPIENT_NOT_FOUND'],
    ['oneself', { email: ben, userIds: undefined }, 422, 'SELF_SHARE'],
  ])('refuses %s', async (_, fields, status, code) => {
    const body = { userIds: [person(cleo)], permissions: ['view'], ...fields };
    expect(await helper.post(`${note()}/shares`, body)).toMatchObject({ status, body: { code } });
  });

  test('replaces the rights of a share, keeps "view", and tells new people', async () => {
    const project = `/api/resources/project/${server.ids.projects.Launch}/shares`;
    await owner.post(project, { email: ' BEN@example.com ', permissions: ['view', 'edit'] });
    const changed = await owner.patch(`${project}/${person(ben)}`, { permissions: ['share'] });
    expect(changed.body).toMatchObject({ userId: person(ben), actions: ['view', 'share'] });
    expect((await helper.get('/api/notifications')).body.items).toMatchObject([{ type: 'resource_shared' }]);
    expect(await other.post(project, { userIds: [person(ben)], permissions: [] })).toMatchObject({
      status: 403,
    });
  });

  test('tells people of a task once: of a share by address, or of the assignment that follows a choice', async () => {
    const id = server.ids.tasks.Film;
    const share = (fields: object) =>
      owner.post(`/api/resources/task/${id}/shares`, { ...fields, permissions: ['view'] });
    for (const email of [dora, dora, cleo]) await share({ email });
    await share({ userIds: [person(ben)] });
    await owner.put('/api/tasks', { id, assignees: [cleo, ben].map(person) });
    const told = async (email: string) =>
      (await (await server.signIn(email)).get('/api/notifications')).body.items.map(
        ({ type }: { type: string }) => type,
      );
    expect(await Promise.all([dora, ben, cleo].map(told))).toEqual([
      ['resource_shared'],
      ['task_assigned'],
      [],
    ]);
  });
});

test('a team gets a record through the admins of its workspace alone, and one member other rights', async () => {
  const members = [person(ben), person(cleo)].map((userId) => ({ userId, role: 'member' as const }));
  const team = { id: server.app.env.id(), name: 'Design', description: '', color: '#123456', members };
  const workspaceId = server.ids.workspaces.Acme as string;
  const { data, stamp } = server.app.env;
  data.store.change(() => data.teams.put({ ...team, workspaceId, createdAt: stamp() }));
  const path = `/api/resources/project/${server.ids.projects.Launch}/team-shares`;
  const rights = async (device: Device) =>
    (await device.get(`/api/projects/${server.ids.projects.Launch}`)).body.effectivePermissions;

  const unreadable = await owner.post(path, { teamIds: [{ toString: 5 }], permissions: ['view'] });
  expect(unreadable.body.code).toBe('INVALID_SHARE_TEAMS');
  await owner.post(path, { teamIds: [team.id], permissions: ['view', 'share'] });
  await owner.put(`${path}/${team.id}/members/${person(cleo)}`, { permissions: ['edit'] });
  expect([await rights(helper), await rights(other)]).toEqual([
    ['view', 'share'],
    ['view', 'edit'],
  ]);
  expect(await helper.delete(`${path}/${team.id}`)).toMatchObject({ body: { code: 'TEAM_SHARE_FORBIDDEN' } });
  expect((await helper.get(path)).body).toMatchObject({ enabled: true, canManage: false, teams: [] });

  // A team loses its share in what is moved to another workspace.
  const plan = server.ids.notes.Plan as string;
  await owner.post(`/api/resources/note/${plan}/team-shares`, { teamIds: [team.id], permissions: ['view'] });
  const home = (await owner.post('/api/projects', { name: 'Home' })).body._id;
  await owner.put('/api/notes', { id: plan, projectId: home });
  expect((await owner.get(`/api/resources/note/${plan}/team-shares`)).body.shares).toEqual([]);

  await owner.delete(`${path}/${team.id}/members/${person(cleo)}`);
  const { body } = await owner.delete(`${path}/${team.id}`);
  expect(body).toMatchObject({ canManage: true, teams: [{ name: 'Design', memberCount: 2 }], shares: [] });
  expect((await helper.get(`/api/projects/${server.ids.projects.Launch}`)).status).toBe(403);
});

describe('a public link', () => {
  const open = (url: string) => server.app.request(url);

  test('shows the content to anyone until it is removed or trashed, and runs nothing of it', async () => {
    const id = server.ids.notes.Plan as string;
    const richContent =
      '<ul data-type="taskList"><li data-checked="true"><p>Roses</p></li></ul>' +
      '<p>Beans</p><scr<script></script>ipt>alert(1)</script><svg/onload=alert(2)><img src="/api/files/1">';
    await owner.put('/api/notes', { id, richContent });
    const target = { resourceType: 'note', resourceId: id };
    const { data: link } = (await helper.post('/api/share-links', target)).body;
    expect((await owner.post('/api/share-links', target)).body.data.token).toBe(link.token);
    expect(await other.post('/api/share-links', target)).toMatchObject({ body: { code: 'SHARE_FORBIDDEN' } });

    const page = await open(`/s/${link.token}`);
    const text = await page.text();
    expect(text).toContain('<li data-checked="true"><p>Roses</p></li>');
    expect(text).not.toMatch(/<script|<svg|onload=|<img/);
    expect(page.headers.get('Content-Security-Policy')).toMatch(/default-src 'none'.*sandbox/);
    const query = `/api/share-links?resourceType=note&resourceId=${id}`;
    expect((await owner.get(query)).body.data.viewCount).toBe(1);

    await owner.delete('/api/notes', { id });
    expect((await open(`/s/${link.token}`)).status).toBe(404);
    await owner.patch('/api/notes', { id, action: 'restore' });
    expect((await open(`/s/${link.token}`)).status).toBe(200);
    await owner.delete(`/api/share-links/${link.id}`);
    expect((await open(`/s/${link.token}`)).status).toBe(404);
    expect((await owner.get(query)).body.data).toBeNull();
    // Exports without a link lead to the record's own address.
    expect(await (await open(`/dashboard/notes/${id}`)).text()).toContain(
      `href="/resource-location/note/${id}"`,
    );
  });

  test('ends with the right of whoever made it', async () => {
    const target = { resourceType: 'note', resourceId: server.ids.notes.Plan };
    const { data: link } = (await helper.post('/api/share-links', target)).body;
    await owner.delete(`${note()}/shares/${person(ben)}`);
    expect((await open(`/s/${link.token}`)).status).toBe(404);
    const fresh = (await owner.post('/api/share-links', target)).body.data;
    expect((await open(`/s/${fresh.token}`)).status).toBe(200);
    expect((await open(`/s/${link.token}`)).status).toBe(404);
  });

  test('shows a project with its tasks and what is linked to them', async () => {
    const resourceId = server.ids.projects.Launch as string;
    const { body } = await owner.post('/api/share-links', { resourceType: 'project', resourceId });
    await owner.post('/api/checklists', {
      fileName: 'Props',
      items: [{ text: 'Lamp', done: true }],
      taskId: server.ids.tasks.Film,
    });
    const text = await (await open(`/s/${body.data.token}`)).text();
    expect(text).toMatch(/Launch<\/h1>.*Film<\/h3>.*Props<\/h3>.*checked">✓<\/span><span>Lamp/s);
  });
});

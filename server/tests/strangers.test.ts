import { beforeAll, expect, test } from 'vitest';
import { type Device, startTestServer } from '../testing.ts';

// Tries every call of the server as people who have no access, or have lost it.

const anna = 'anna@secret.example';
const former = 'ben@example.com';
const ended = 'cleo@example.com';
const guest = 'gita@example.com';
const member = 'mia@example.com';
const stranger = 'zoe@example.com';
const helper = 'ira@example.com';

let server: Awaited<ReturnType<typeof startTestServer>>;
let owner: Device;
/** Values for the parameters in the paths. */
let ids: Record<string, string>;
/** The records that the calls are tried on. */
let things: [type: string, id: string][];

beforeAll(async () => {
  const people = [former, ended, member];
  const shared = { owner: anna, workspace: 'Acme', shares: { [ended]: ['view' as const, 'share' as const] } };
  server = await startTestServer({
    people: [anna, former, ended, guest, member, stranger, helper].map((email) => ({ email })),
    workspaces: [
      {
        name: 'Acme',
        description: 'secret plans',
        members: { [anna]: 'owner', [former]: 'member', [member]: 'member' },
        teams: [{ name: 'secret team', members: { [former]: 'lead', [member]: 'member' } }],
        invites: { 'new@secret.example': 'member' },
      },
    ],
    projects: [
      {
        ...shared,
        name: 'secret project',
        description: 'secret aim',
        assignees: people,
        tasks: [
          {
            title: 'secret task',
            assignees: people,
            messages: [{ from: anna, text: 'secret message', at: '2026-01-01T00:00:00.000Z' }],
            checklists: [{ fileName: 'secret steps', items: ['secret step'] }],
            subtasks: [{ title: 'Known', assignees: [guest] }],
          },
        ],
      },
    ],
    notes: [{ ...shared, title: 'secret note', richContent: 'secret text', sharedWith: people }],
    checklists: [
      {
        ...shared,
        fileName: 'secret list',
        assignees: people,
        items: [
          { text: 'secret item', assignees: people },
          { text: 'Open', assignees: [helper] },
        ],
      },
    ],
    reminders: [
      { title: 'secret reminder', owner: anna, workspace: 'Acme', at: '2026-01-01T09:00Z', audience: 'all' },
    ],
    supportRequests: [{ owner: anna, subject: 'secret request', description: 'secret trouble' }],
  });
  owner = await server.signIn(anna);

  const { data } = server.app.env;
  const first = (rows: Iterable<{ id: string }>) => [...rows][0]?.id ?? '';
  const { projects, tasks, notes, checklists } = server.ids;
  ids = {
    userId: server.ids.people[anna],
    workspaceId: server.ids.workspaces.Acme,
    projectId: projects['secret project'],
    taskId: tasks['secret task'],
    checklistId: checklists['secret list'],
    itemId: data.checklists.get(checklists['secret list'])?.items[0]?.id,
    teamId: first(data.teams.all()),
    invitationId: first(data.invitations.all()),
    reminderId: first(data.reminders.all()),
    occurrenceId: first(data.occurrences.all()),
    ticketId: first(data.supportRequests.all()),
  } as Record<string, string>;
  const note = { resourceType: 'note', resourceId: notes['secret note'] };
  ids.shareLinkId = (await owner.post('/api/share-links', note)).body.data.id;
  const file = { name: 'secret.txt', data: 'data:text/plain;base64,eA==', taskId: ids.taskId };
  things = [
    ['project', ids.projectId as string],
    ['task', ids.taskId as string],
    ['note', note.resourceId as string],
    ['checklist', ids.checklistId as string],
    ['checklistItem', `${ids.checklistId}:${ids.itemId}`],
    ['comment', first(data.comments.all())],
    ['file', (await owner.post('/api/files', file)).body._id],
  ];

  await owner.delete(`/api/workspaces/${ids.workspaceId}/members/${server.ids.people[former]}`);
  await owner.put('/api/tasks', { id: ids.taskId, assignees: [member] });
  await owner.patch(`/api/checklists/${ids.checklistId}/items/${ids.itemId}`, { assignees: [] });
  for (const [type, id] of things.filter(([type]) => ['project', 'note', 'checklist'].includes(type)))
    await owner.delete(`/api/resources/${type}/${id}/shares/${server.ids.people[ended]}`);
});

const withoutSignIn = ['/api/mobile/', '/api/register', '/api/password-reset/', '/api/legal/'];

const calls = () =>
  server.app.routes.filter(
    ({ method, path }) =>
      method !== 'ALL' && path.startsWith('/api/') && !withoutSignIn.some((start) => path.startsWith(start)),
  );

/** One record is enough where the path decides which one is meant, or the call is about the caller only. */
function thingsFor(path: string) {
  const isOneEnough = /:(?!resource)|^\/api\/(me\/(?!resource-views)|friends|support|mobile)/.test(path);
  if (isOneEnough) return things.slice(0, 1);
  return things.filter(([type]) => !['comment', 'file'].includes(type) || path.includes(type));
}

/** Tries each call on each record. Returns those that revealed something or changed other people's data. */
async function attack(who: Device, knows: string[] = []) {
  const own = who.session.user.id;
  const found = new Set<string>();
  for (const { method, path } of calls()) {
    // Whoever is signed in and knows the id of a file can read it.
    if (path === '/api/files/:fileId') continue;
    const before = foreignRows(own);
    for (const [type, id] of thingsFor(path)) {
      const parts: Record<string, string> = { ...ids, resourceType: type, resourceId: id };
      const url = path.replace(/:(\w+)/g, (_, name: string) => parts[name] ?? id);
      for (const fields of method === 'GET' ? queries(path, type, id) : bodies(type, id, own)) {
        const query = method === 'GET' ? `?${new URLSearchParams(fields as Record<string, string>)}` : '';
        const send = who[method.toLowerCase() as 'get'];
        const { status, body } = await send(url + query, query ? undefined : fields);
        for (const text of JSON.stringify(body).match(/secret[ .]\w+/g) ?? [])
          if (!knows.includes(text)) found.add(`${method} ${path} tells "${text}"`);
        if (status >= 500) found.add(`${method} ${path} fails`);
      }
    }
    const after = foreignRows(own);
    for (const [key, row] of before)
      if (after.get(key) !== row) found.add(`${method} ${path} changes ${key.split('/')[0]}`);
    for (const [key, row] of after) {
      const isAbout = (id: string) => JSON.stringify(row).includes(id);
      if (!before.has(key) && Object.values(ids).some(isAbout))
        found.add(`${method} ${path} adds to ${key.split('/')[0]}`);
    }
  }
  return [...found];
}

/** All stored rows, except those that belong to this person. */
function foreignRows(own: string): Map<string, object> {
  const rows = new Map<string, object>();
  for (const [name, table] of Object.entries(server.app.env.data)) {
    if (typeof table !== 'object' || !('all' in table)) continue;
    for (const row of table.all() as Iterable<{ id: string; userId?: string; ownerId?: string }>) {
      const isOwn = row.id.startsWith(own) || row.userId === own || row.ownerId === own;
      if (!isOwn) rows.set(`${name}/${row.id}`, row);
    }
  }
  return rows;
}

function queries(path: string, resourceType: string, id: string): object[] {
  const owners = [id, `${resourceType}:${id}`, `checklist:${id}:${ids.itemId}`, `profile:${anna}`];
  if (path === '/api/files') return [{ checklistId: id }, ...owners.map((taskId) => ({ taskId }))];
  const about = { resourceType, resourceId: id, projectId: ids.projectId, includeReminders: 'true' };
  return [about, { ...about, id, workspaceId: ids.workspaceId }];
}

/** Bodies that suit any call: each has every field that some call reads. */
function bodies(resourceType: string, id: string, own: string): object[] {
  const { workspaceId, projectId, taskId, teamId, itemId, invitationId } = ids;
  const texts = ['text', 'title', 'fileName', 'note', 'emoji', 'listKey', 'description'];
  const fields = {
    ...Object.fromEntries(texts.map((name) => [name, 'x'])),
    ...{ id, resourceType, resourceId: id, type: resourceType, invitationId, name: 'xx', role: 'member' },
    ...{ userId: own, userIds: [own], assignees: [own], sharedWith: [own], teamIds: [teamId] },
    ...{ targetWorkspaceId: workspaceId, targetProjectId: projectId, targetTaskId: taskId },
    ...{ done: true, forever: true, permanent: true, confirmName: 'Acme', permissions: ['view'] },
    ...{ timing: { absolute: '2030-01-01' }, audience: { type: 'all' }, source: { type: resourceType, id } },
    data: 'data:text/plain;base64,eA==',
  };
  const places = [{}, { workspaceId }, { projectId }, { projectId, taskId, parentId: taskId }];
  const items = [{ type: resourceType, id, itemId, key: id, position: 1 }];
  const inBulk = ['archive', 'restore', 'trash', 'delete', 'deleteForever', 'assign', 'transfer'];
  const actions = ['archive', 'restore', 'accept', 'reaction', 'submit', 'approve', 'block'];
  return actions.map((action, index) => ({
    ...{ ...fields, ...places[index % places.length], action, items, orderedIds: [id] },
    assignees: [index % 2 ? own : { userId: own, actions: ['edit'] }],
    operations: [{ ...fields, action: inBulk[index] }],
  }));
}

/** More than a thousand calls each. */
const timeout = 60_000;

test('nobody gets anything without signing in', async () => {
  for (const { method, path } of calls())
    expect([path, (await server.call(method, path)).status]).toEqual([path, 401]);
});

test.each([
  ['a stranger', stranger, []],
  ['somebody who has left the workspace', former, []],
  ['somebody whose shares have ended', ended, []],
  // These two may know where their item or subtask lies, and who made it.
  ['somebody with a single item', helper, ['secret list', 'secret.example']],
  ['somebody with a single subtask', guest, ['secret project', 'secret.example']],
])('%s learns nothing more, and changes nothing', { timeout }, async (_, email, knows) => {
  expect(await attack(await server.signIn(email), knows)).toEqual([]);
});

test('a deleted workspace is closed to its members', { timeout }, async () => {
  const who = await server.signIn(member);
  expect(JSON.stringify((await who.get('/api/notes')).body)).toContain('secret text');
  await owner.post(`/api/workspaces/${ids.workspaceId}/delete`, { confirmName: 'Acme' });
  expect(await attack(who)).toEqual([]);
});

import { beforeEach, expect, test } from 'vitest';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings';
import { api, forgetTypedTitles } from './index';

let sent: string[];
let answer: () => Response;

beforeEach(() => {
  sent = [];
  answer = () => Response.json({});
  device.fetch = async (url, { method = 'GET', body = '' }) => {
    const address = url.slice(API_URL.replace(/\/$/, '').length).replace(/_fresh=\d+/, '_fresh=NOW');
    sent.push([method, address, body].filter(Boolean).join(' '));
    return answer();
  };
});

const CALLS: [() => Promise<unknown>, string][] = [
  [() => api.getAppData(), 'GET /api/me/app-data?access=all'],
  [() => api.getAppData({ workspaceId: 'w', access: 'personal' }), 'GET /api/me/app-data?workspaceId=w'],
  [
    () => api.getCalendarData({ access: 'personal' }),
    'GET /api/me/app-data?includeReminders=true&access=personal',
  ],
  [() => api.getAssignments(), 'GET /api/me/assignments?type=all&page=1&limit=20'],
  [() => api.getStoredResources('', { workspaceId: '' }), 'GET /api/me/storage?access=all'],
  [() => api.getChecklists('a b'), 'GET /api/checklists?q=a%20b&access=all'],
  [() => api.getChecklist('c', { fresh: true }), 'GET /api/checklists?id=c&_fresh=NOW'],
  [() => api.updateProject('p', 'Name'), 'PUT /api/projects {"id":"p","name":"Name"}'],
  [
    () => api.createProject('Name', 7 as unknown as string),
    'POST /api/projects {"name":"Name","workspaceId":"7"}',
  ],
  [
    () => api.createNote({ title: 'T', workspaceId: { _id: 'w' } }, ''),
    'POST /api/notes {"title":"T","workspaceId":"w"}',
  ],
  [
    () => api.reorderTasks('p', '', ['a', 'b']),
    'POST /api/tasks/reorder {"projectId":"p","parentId":null,"orderedIds":["a","b"]}',
  ],
  [
    () => api.reviewTask('t', { action: 'approve', items: [] }),
    'POST /api/tasks/t/review {"action":"approve","note":""}',
  ],
  [
    () => api.taskBlocker('t', 'block', { note: 'n', extraDays: 0 }),
    'POST /api/tasks/t/blocker {"action":"block","note":"n"}',
  ],
  [
    () => api.register('Ada', 'a@b.c', 'secret', undefined, undefined, undefined, 'pt-BR'),
    'POST /api/register {"fullName":"Ada","email":"a@b.c","password":"secret","accountType":"individual",' +
      '"companyName":"","consent":null,"client":"mobile","locale":"pt"}',
  ],
  [() => api.getLegalDocuments(''), 'GET /api/legal/documents?locale=en'],
  [() => api.getCreatableWorkspaces(''), 'GET /api/me/creatable-workspaces'],
  [() => api.getShareInvitations('project', 'p'), 'GET /api/projects/p/invitations'],
  [() => api.revokeShareInvitation('note', 'n', 'i'), 'DELETE /api/resources/note/n/share-invitations/i'],
  [() => api.getFiles(''), 'GET /api/files?taskId='],
  [() => api.getReminders({ workspaceId: '', limit: 100 }), 'GET /api/reminders?limit=100'],
  [() => api.getComments('t'), 'GET /api/comments?resourceType=task&resourceId=t'],
  [() => api.sendFriendRequest(' Ada@B.c '), 'POST /api/friends/requests {"email":"ada@b.c"}'],
  [
    () => api.respondToResourceInvitation('i', 'decline'),
    'PATCH /api/me/resource-invitations {"invitationId":"i","action":"decline"}',
  ],
  [
    () => api.respondToResourceInvitation('i', 'resource', 'accept'),
    'PATCH /api/me/resource-invitations {"invitationId":"i","invitationType":"resource","action":"accept"}',
  ],
];

test.each(CALLS.map(([call, line]) => ({ call, line })))('$line', async ({ call, line }) => {
  await call();
  expect(sent).toEqual([line]);
});

test('no id can lead a call to another path', async () => {
  await api.getTask('../me?x=1#y');
  await api.getTask('..');
  await api.getTasks('p&access=all');
  expect(sent).toEqual([
    'GET /api/tasks/..%2Fme%3Fx%3D1%23y',
    'GET /api/tasks/_',
    'GET /api/tasks?projectId=p%26access%3Dall',
  ]);
});

test('nothing is created without a workspace, and nothing sent', async () => {
  const refusal = 'Yeni içerik için hedef çalışma alanını seçin.';
  await expect(api.createNote({ title: 'T' }, '')).rejects.toThrow(refusal);
  await expect(api.createProject('Name', '')).rejects.toThrow(refusal);
  await expect(api.createChecklist(null)).rejects.toThrow(refusal);
  expect(sent).toEqual([]);
});

test.each<[object, string, number]>([
  [{ ok: false, results: [{ ok: true }, { ok: false, message: 'm' }] }, 'm', 2],
  [{ ok: false, failedCount: 3 }, '3 işlem tamamlanamadı.', 0],
  [{ ok: false }, '1 işlem tamamlanamadı.', 0],
])('a bulk action that failed in part says so: %j', async (body, message, results) => {
  answer = () => Response.json(body);
  const failure = await api.bulkResources([]).catch((error) => error);
  expect([failure.message, failure.results.length]).toEqual([message, results]);
});

test.each<[string, () => Promise<unknown>, Response, unknown]>([
  ['the record itself', () => api.markResourceSeen('note', 'n'), Response.json({}), {}],
  [
    'the record in data',
    () => api.markResourceSeen('note', 'n'),
    Response.json({ data: { changedLines: [] } }),
    { changedLines: [] },
  ],
  ['a missing friend', () => api.getSharedWithFriend('u'), Response.json({}), null],
  ['no invitations', () => api.getMyResourceInvitations(), Response.json({}), { received: [], sent: [] }],
  ['no list yet', () => api.getNotes(), Response.json({ message: 'x' }, { status: 404 }), []],
  [
    'a link without a token',
    () => api.createShareLink('note', 'n'),
    Response.json({ data: { token: '' } }),
    null,
  ],
])('answers with %s', async (_case, call, response, expected) => {
  answer = () => response;
  expect(await call()).toEqual(expected);
});

test('a title sent again after a failure makes one task, until it means another', async () => {
  const names = new Map<unknown, string>();
  const { fetch } = device;
  device.fetch = (url, init = {}) => {
    const key = (init.headers as Record<string, string> | undefined)?.['Idempotency-Key'];
    if (key && !names.has(key)) names.set(key, `key ${names.size + 1}`);
    if (key) used.push(names.get(key)!);
    return fetch(url, init);
  };
  let used: string[] = [];
  const refused = () => Response.json({}, { status: 400 });
  const create = async (...answers: (() => Response)[]) => {
    used = [];
    for (const next of answers) {
      answer = next;
      await api.createTask({ projectId: 'p', title: 'Milk' }).catch(() => {});
    }
    return used;
  };
  answer = refused;
  await Promise.allSettled([1, 2].map(() => api.createTask({ projectId: 'p', title: 'Milk' })));
  expect(used).toEqual(['key 1', 'key 2']);
  const made = () => Response.json({ _id: 't', title: 'Milk' });
  expect(await create(made, made, made)).toEqual(['key 1', 'key 2', 'key 3']);

  expect(await create(refused, refused)).toEqual(['key 4', 'key 4']);
  answer = () => Response.json([{ _id: 'u', title: 'Eggs' }]);
  await api.getTasks('p');
  expect(await create(refused)).toEqual(['key 4']);
  answer = () => Response.json([{ _id: 't', title: 'Milk' }]);
  await api.getTasks('p');
  expect(await create(refused)).toEqual(['key 5']);
  forgetTypedTitles();
  expect(await create(refused)).toEqual(['key 6']);
});

test('signing out needs no call when there is no session to end', async () => {
  expect(await api.logout()).toBeNull();
  expect(sent).toEqual([]);
});

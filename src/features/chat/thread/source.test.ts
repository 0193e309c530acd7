import { beforeEach, expect, test } from 'vitest';
import type { ThreadType } from '@/data/api';
import { type Phone, startPhone } from '@/data/testing/phone';

const [ADA, BO] = ['ada@example.org', 'bo@example.org'];

let phone: Phone;

beforeEach(async () => {
  phone = await startPhone({
    people: [{ email: ADA }, { email: BO }],
    projects: [
      {
        name: 'House',
        owner: ADA,
        notes: [{ title: 'Colours' }],
        tasks: [
          {
            title: 'Paint',
            subtasks: [
              {
                title: 'Walls',
                checklists: [{ fileName: 'Tools', items: ['Brush'], shares: { [BO]: ['view'] } }],
              },
            ],
          },
        ],
      },
    ],
    notes: [{ title: 'Diary', owner: ADA }],
    checklists: [{ fileName: 'Shopping', owner: ADA, items: [{ text: 'Milk', assignees: [BO] }] }],
  });
  await phone.signIn(ADA);
});

const itemOf = async (fileName: string) => {
  const id = phone.server.ids.checklists[fileName]!;
  const { checklist } = await phone.app.api.getChecklistDetail(id);
  return `${id}:${checklist.items?.[0]?._id}`;
};

test('A thread knows the way to what it is about', async () => {
  const { loadSource } = await import('./source');
  const { hydrateAppDataCache, knownProjectId } = await import('@/data/app-data');
  const { projects, tasks, notes, checklists } = phone.server.ids;
  const house = projects.House!;
  const walls = { label: 'House › Paint › Walls', projectId: house, focusTaskId: tasks.Walls };
  const cases: [ThreadType, string, object | null, string][] = [
    ['task', tasks.Walls!, walls, house],
    ['checklist', checklists.Tools!, walls, house],
    ['note', notes.Colours!, { label: 'House', projectId: house, focusTaskId: null }, house],
    ['note', notes.Diary!, null, ''],
    ['checklist', checklists.Shopping!, null, ''],
    ['direct', 'anything', null, ''],
  ];
  await phone.app.refreshAppData();
  // The projects must still be known after another workspace was shown.
  await hydrateAppDataCache({ workspaceId: 'f'.repeat(24) });
  for (const [type, id, breadcrumb, projectId] of cases) {
    expect(await loadSource({ type, id })).toMatchObject({ breadcrumb, projectId });
    expect(knownProjectId({ type, id })).toBe(projectId);
  }
});

test('Who sees an item alone gets no way into its project', async () => {
  const { loadSource } = await import('./source');
  const id = await itemOf('Tools');
  const label = 'House › Walls › Tools';
  expect((await loadSource({ type: 'checklistItem', id })).breadcrumb).toMatchObject({
    label,
    projectId: phone.server.ids.projects.House,
  });
  const milk = await itemOf('Shopping');
  await phone.signIn(BO);
  expect(await loadSource({ type: 'checklistItem', id: milk })).toMatchObject({
    breadcrumb: { label: 'Shopping', projectId: null },
  });
});

test('The thread of a list that was shared without its task opens, and so do those of its items', async () => {
  const { loadSource } = await import('./source');
  const brush = await itemOf('Tools');
  await phone.signIn(BO);
  const list = await loadSource({ type: 'checklist', id: phone.server.ids.checklists.Tools! });
  expect(list.breadcrumb).toBeNull();
  expect(await loadSource({ type: 'checklistItem', id: brush })).toMatchObject({
    breadcrumb: { label: 'Tools', projectId: null },
    // Without it, the thread would open without the PIN of a locked project.
    projectId: phone.server.ids.projects.House,
  });
});

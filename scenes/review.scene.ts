import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { pressOnceShown } from './steps/second-tap.ts';

const owner = 'owner@example.com';
const member = 'member@example.com';
const inDays = (days: number) => {
  const date = new Date();
  date.setDate(date.getDate() + days);
  return date.toISOString();
};

const kitchen = (tasks: NonNullable<NonNullable<Seed['projects']>[number]['tasks']>): Seed => ({
  people: [{ email: owner }, { email: member, fullName: 'Marek' }],
  workspaces: [{ name: 'Bakery', members: { [owner]: 'owner', [member]: 'member' } }],
  projects: [
    { name: 'Kitchen', workspace: 'Bakery', owner, assignees: [member], requireTaskApproval: true, tasks },
  ],
});

const consoleOf = ({ ids }: SceneServer) => `/project-admin/${ids.projects.Kitchen}`;
const treeOf = ({ ids }: SceneServer) => `/tasks/${ids.projects.Kitchen}`;

/** Opens the review sheet from a task's menu. */
async function openReview(phone: Phone) {
  await phone.tap('Open task menu');
  await phone.tap('Approval & submit');
}

const soup = {
  title: 'Soup',
  assignees: [member],
  checklists: [
    {
      fileName: 'Steps',
      items: ['Cut', 'Boil', 'Salt', 'Serve'].map((text) => ({ text, doneBy: [owner] })),
    },
  ],
};

scene(
  'Finished work waits for a yes, or comes back',
  { as: member, seed: kitchen([soup]) },
  async (stage) => {
    const { phone, server, anotherPhone } = stage;
    await phone.go(treeOf(server));
    await phone.tap('Open task menu');
    await phone.tap(/^Status/);
    await phone.tap('Completed');
    await phone.sees('Task sent for approval');
    await openReview(phone);
    await phone.sees('Awaiting approval');
    await phone.sees("Waiting for a manager's approval.");
    expect(await phone.page.getByText('Approve', { exact: true }).count()).toBe(0);

    const manager = await anotherPhone({ as: owner, route: treeOf(server) });
    await openReview(manager);
    await manager.tap('Request changes');
    await manager.type('What needs to be fixed? (required)', '   ');
    await manager.tap('Send');
    await manager.sees('Write what is missing to request changes.');
    await manager.tap('Tamam');
    await manager.tap('Quick replies');
    await manager.tap('Fix the typos');
    await manager.tap('Boil');
    await manager.tap('Salt');
    await manager.sees('2 items will be sent back');
    await manager.tap('Send');
    await manager.sees('Changes requested');

    await phone.go(treeOf(server));
    await phone.sees(/Revision 1.*Fix the typos/);
    const web = await server.signIn(member);
    const { body } = await web.get(`/api/checklists?id=${server.ids.checklists.Steps}`);
    const done = (body.items as { text: string; done: boolean }[]).map((item) => item.done);
    expect(done).toEqual([true, false, false, true]);

    await openReview(manager);
    await manager.tap('Approve');
    await manager.sees('Task approved');
  },
);

const waiting = (title: string) => ({ title, assignees: [member], submittedBy: member });
scene(
  'A note comes back when its sending fails after the sheet was closed or the screen left',
  { as: owner, seed: kitchen([waiting('Soup')]) },
  async ({ phone, server }) => {
    const note = () => phone.page.getByPlaceholder('What needs to be fixed? (required)').last().inputValue();
    const sendAndClose = async () => {
      const path = '/api/tasks/*/review';
      await server.control.trouble({ method: 'POST', path, times: 1, status: 500, delay: 2000 });
      await phone.tap('Send');
      // As long as a person needs at least to close the sheet.
      await phone.wait(300);
      await phone.page.keyboard.press('Escape');
      await phone.missesText('TASK APPROVAL');
    };
    await phone.go('/projects');
    await phone.tap('Kitchen');
    await openReview(phone);
    await phone.tap('Request changes');
    await phone.type('What needs to be fixed? (required)', 'Too salty');
    await sendAndClose();
    await phone.tap('Tamam');
    expect(await note()).toBe('Too salty');

    await sendAndClose();
    await phone.goBack();
    await phone.tap('Tamam');
    await phone.tap('Kitchen');
    await openReview(phone);
    await phone.tap('Request changes');
    expect(await note()).toBe('Too salty');
  },
);

const sent = { fileName: 'Steps', items: ['Boil'] };

scene(
  'Work is shown as it is now, and not approved if it was just sent back or taken back',
  { as: owner, seed: kitchen([{ ...waiting('Soup'), checklists: [sent] }]) },
  async ({ phone, server }) => {
    const { tasks, checklists } = server.ids;
    const web = await server.signIn(owner);
    const stateOf = async (path: string) => (await web.get(path)).body;
    await phone.go(treeOf(server));
    await openReview(phone);
    await phone.sees('Awaiting approval');
    const worker = await server.signIn(member);
    await worker.put('/api/tasks', { id: tasks.Soup, status: 'todo' });
    await phone.tap('Approve');
    await phone.missesText('Awaiting approval');
    expect(await stateOf(`/api/tasks/${tasks.Soup}`)).toMatchObject({ status: 'todo', reviewState: null });

    await worker.post(`/api/tasks/${tasks.Soup}/review`, { action: 'submit' });
    await phone.go(treeOf(server));
    await openReview(phone);
    await phone.sees('Awaiting approval');
    const review = { action: 'request_changes', note: 'Too salty' };
    await web.post(`/api/tasks/${tasks.Soup}/review`, review);
    await phone.tap('Approve');
    await phone.sees('Too salty');
    expect(await stateOf(`/api/tasks/${tasks.Soup}`)).toMatchObject({ reviewState: 'changes_requested' });
    await phone.tap('Approve');
    await phone.sees('Task approved');

    await phone.go(`/checklist?id=${checklists.Steps}`);
    const item = (await stateOf(`/api/checklists?id=${checklists.Steps}`)).items[0]._id;
    const path = `/api/checklists/${checklists.Steps}/items/${item}`;
    const submit = async (note: string) => worker.post(`${path}/review`, { action: 'submit', note });
    await submit('It boils');
    await phone.go(`/checklist?id=${checklists.Steps}`);
    await phone.page.getByLabel('Item actions').waitFor();
    await submit('The pot is broken');
    await phone.tap('Item actions');
    await phone.tap('Approval & submit');
    await phone.sees('The pot is broken');
    await web.post(`${path}/review`, review);
    await phone.tap('Approve');
    await phone.sees('Too salty');
    expect((await stateOf(path)).item).toMatchObject({ done: false, reviewState: 'changes_requested' });
    await phone.tap('Approve');
    await phone.sees('Task approved');
  },
);

const three = kitchen(['Soup', 'Bread', 'Cake'].map(waiting));

scene(
  'A note outlives the approval of another task',
  { as: owner, seed: three },
  async ({ phone, server }) => {
    await phone.go(consoleOf(server));
    await phone.tap(phone.page.getByText('Request changes').first());
    await phone.type('What needs to be fixed? (required)', 'Too salty');
    const path = '/api/tasks/*/review';
    await server.control.trouble({ method: 'POST', path, times: 1, delay: 1000 });
    // "Approve" for the next task comes to that place.
    const secondTap = phone.page.evaluate(pressOnceShown, ['Approve', '2']);
    await phone.tap('Approve');
    await secondTap;
    await phone.sees('Task approved');
    await phone.missesText('Cake');
    const note = phone.page.getByPlaceholder('What needs to be fixed? (required)');
    expect(await note.inputValue()).toBe('Too salty');
    await phone.wait(1000);
    const { requests } = await server.control.requests();
    expect(requests.filter(({ method, path }) => method === 'POST' && /review$/.test(path))).toHaveLength(1);
  },
);

scene('What is refused among many still waits', { as: owner, seed: three }, async ({ phone, server }) => {
  await phone.go(consoleOf(server));
  await phone.tap('Select');
  await phone.tap('Select all');
  const path = `/api/tasks/${server.ids.tasks.Bread}/review`;
  await server.control.trouble({ method: 'POST', path, times: 1, status: 409 });
  await phone.tap('Approve 3');
  await phone.sees("2 approved, 1 couldn't be approved");
  await phone.tap('Tamam');
  await phone.missesText('Soup');
  await phone.sees('Bread');
});

const late = (count: number) =>
  Array.from({ length: count }, (_, at) => ({
    title: `Late ${at}`,
    dueDate: inDays(-1),
    assignees: at < 5 ? [member] : [],
  }));

scene('Everyone is reminded once a day', { as: owner, seed: kitchen(late(7)) }, async ({ phone, server }) => {
  await phone.go(consoleOf(server));
  await phone.tap('Overdue 7');
  const remind = async () => {
    await phone.tap('Remind everyone');
    await phone.sees(/^Assignees of 7 overdue tasks/);
    await phone.tap('Send');
  };
  await remind();
  await phone.sees('Reminder sent for 5 tasks · 2 have no assignee');
  await remind();
  await phone.sees('No reminder sent · 5 already reminded in the last 24 hours · 2 have no assignee');
});

const later = [{ title: 'Soup', startDate: inDays(2), dueDate: inDays(3) }];

scene('Work due earlier starts earlier', { as: owner, seed: kitchen(later) }, async ({ phone, server }) => {
  await phone.go(consoleOf(server));
  await phone.tap('Project info');
  await phone.tap('Soup');
  await phone.tap('Tomorrow');
  await phone.sees('Saved');
  const { body } = await (await server.signIn(owner)).get(`/api/tasks/${server.ids.tasks.Soup}`);
  // Tomorrow by the phone's own calendar.
  const [start, end] = await phone.page.evaluate(() => {
    const day = new Date();
    day.setDate(day.getDate() + 1);
    return [day.setHours(0, 0, 0, 0), day.setHours(23, 59)];
  });
  expect([Date.parse(body.startDate), Date.parse(body.dueDate)]).toEqual([start, end]);
});

scene('A project is archived without a connection', { as: owner, seed: three }, async ({ phone, server }) => {
  await phone.go('/archive');
  await phone.go('/projects');
  await phone.sees('Kitchen');
  await phone.wait(2000);
  await phone.go(consoleOf(server));
  await phone.tap('Project info');
  await phone.goOffline();
  await phone.tap('Archive');
  await phone.tap('Archive');
  await phone.sees('Project archived');
  await phone.restart({ route: '/archive', offline: true });
  await phone.sees('Kitchen');
});

import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';
import { text } from './steps/notes.ts';

const as = 'ada@example.org';
const seed: Seed = {
  people: [{ email: as }],
  notes: [{ title: 'Plan', owner: as, richContent: '<p>One</p>' }],
  projects: [{ name: 'Bread', owner: as, tasks: [{ title: 'Dough' }] }],
};

scene(
  'While the server is silent, work goes on as without a connection, and is sent later',
  { as, seed, route: '/projects' },
  async ({ phone, server }) => {
    const { projects, notes } = server.ids;
    await phone.sees('Plan');
    await phone.wait(2000);
    server.fallSilent();
    await phone.restart({ route: `/tasks/${projects.Bread}` });
    await phone.tap(/^Add$/);
    await phone.tap(/^Task$/);
    await phone.type('New task name...', 'Flour');
    await phone.tap('Create task');
    await phone.sees('Flour');

    await phone.restart({ route: `/blank-note?id=${notes.Plan}` });
    await text(phone).getByText('One').tap();
    await phone.page.keyboard.press('End');
    await phone.page.keyboard.type(' and two');
    await text(phone).getByText('One and two').waitFor();
    const tablet = await server.signIn(as);
    const tasks = async () => (await tablet.get(`/api/tasks?projectId=${projects.Bread}`)).body;
    expect(await tasks()).toHaveLength(1);

    server.speak();
    await expect.poll(tasks).toHaveLength(2);
    const note = async () => (await tablet.get(`/api/notes?id=${notes.Plan}`)).body.richContent;
    await expect.poll(note).toContain('One and two');
  },
);

const cleo = 'cleo@example.org';
const team = { workspace: 'Bakery', owner: as };
const reviewed: Seed = {
  people: [{ email: as }, { email: cleo, fullName: 'Cleo' }],
  workspaces: [{ name: 'Bakery', members: { [as]: 'owner', [cleo]: 'member' } }],
  projects: [
    {
      ...team,
      name: 'Bread',
      requireTaskApproval: true,
      tasks: ['Dough', 'Crust'].map((title) => ({ title, submittedBy: cleo })),
    },
  ],
  checklists: [{ ...team, fileName: 'Doors', items: ['Front'] }],
};

scene(
  'A change that reads first waits for a line that stands still for a moment',
  { as, seed: reviewed },
  async ({ phone, server }) => {
    const { projects, checklists } = server.ids;
    await phone.page.clock.install();
    const tapWhileSilent = async (button: string) => {
      await settle(phone.page);
      server.fallSilent();
      await phone.tap(button);
      await phone.page.clock.runFor(7000);
      server.speak();
    };
    await phone.go(`/checklist?id=${checklists.Doors}`);
    await phone.tap('Item actions');
    await phone.tap(/^Share/);
    await phone.tap('Cleo');
    await tapWhileSilent('Save (1 people)');
    await phone.sees('Sharing updated');

    await phone.go(`/tasks/${projects.Bread}`);
    await phone.tap('Open task menu');
    await phone.tap('Approval & submit');
    await tapWhileSilent('Approve');
    await phone.sees('Task approved');

    await phone.go(`/project-admin/${projects.Bread}`);
    await tapWhileSilent('Approve');
    await phone.sees('Task approved');

    await phone.go(`/tasks/${projects.Bread}`);
    await phone.swipe('Dough', { x: -200 });
    await phone.tap('Delete');
    await phone.sees(/^Delete “Dough”/);
    await tapWhileSilent('Delete');
    await phone.missesText('Dough');
  },
);

import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import { scene } from './harness/scene.ts';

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
    const text = phone.page.frameLocator('iframe').locator('.ProseMirror[contenteditable=true]');
    await text.getByText('One').tap();
    await phone.page.keyboard.press('End');
    await phone.page.keyboard.type(' and two');
    await text.getByText('One and two').waitFor();
    const tablet = await server.signIn(as);
    const tasks = async () => (await tablet.get(`/api/tasks?projectId=${projects.Bread}`)).body;
    expect(await tasks()).toHaveLength(1);

    server.speak();
    await expect.poll(tasks).toHaveLength(2);
    const note = async () => (await tablet.get(`/api/notes?id=${notes.Plan}`)).body.richContent;
    await expect.poll(note).toContain('One and two');
  },
);

import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';

const owner = 'owner@example.com';

/** Touches the free room below the tasks. */
const leaveField = (phone: Phone) => phone.page.touchscreen.tap(120, 700);

scene('A note that could not be saved keeps its text', { as: owner }, async ({ phone, server }) => {
  await phone.go(`/tasks/${server.ids.projects['New oven']}`);
  await phone.sees('Before the delivery');
  await phone.tap('Add');
  await phone.tap('Note');
  const trouble = await server.control.trouble({ path: '/api/notes', status: 500 });
  // The field settles while the keyboard comes up.
  await phone.page.waitForTimeout(1300);
  await phone.type('Add a note', 'Ask about <the door>\n\n');
  await leaveField(phone);
  await phone.sees('Action could not be completed');
  await server.control.calm(trouble.id);
  await phone.tap('Tamam');

  await phone.tap('Add a note');
  await leaveField(phone);
  await phone.sees('New oven Note');
  const { body } = await (await server.signIn(owner)).get('/api/notes?access=all');
  const notes = body as unknown as { title: string; richContent: string }[];
  expect(notes.find(({ title }) => title === 'New oven Note')?.richContent).toBe(
    '<p>Ask about &lt;the door&gt;</p>',
  );
});

scene('A name that the server refuses goes back', { as: owner }, async ({ phone, server }) => {
  await phone.go(`/tasks/${server.ids.projects['Winter menu']}`);
  await phone.sees('The idea in three lines');
  await server.control.trouble({ path: '/api/notes', method: 'PUT', status: 500, delay: 600 });
  await phone.tap('The idea in three lines');
  await phone.tap('The idea in three lines');
  const field = phone.page.locator('input:focus');
  await field.fill('Two lines');
  await field.press('Enter');
  await phone.sees('Two lines');
  await phone.sees('Note could not be saved automatically');
  await phone.sees('The idea in three lines');
});

scene('A note is saved whichever way its field is left', { as: owner }, async ({ phone, server }) => {
  await phone.go('/projects');
  for (const project of ['New oven', 'Website']) {
    await phone.tap(project);
    await phone.tap('Add');
    await phone.tap('Note');
    await phone.page.locator('textarea:focus').fill('Ask about the door');
    // While the field still settles: by a touch, and by leaving the project.
    await phone.page.waitForTimeout(500);
    if (project === 'New oven') {
      await leaveField(phone);
      await phone.sees('New oven Note');
    }
    await phone.goBack();
  }
  const titles = async () => {
    const { requests } = await server.control.requests();
    const creations = requests.filter(({ method, path }) => method === 'POST' && path === '/api/notes');
    return creations.map(({ body }) => JSON.parse(body).title);
  };
  await expect.poll(titles).toEqual(['New oven Note', 'Website Note']);
});

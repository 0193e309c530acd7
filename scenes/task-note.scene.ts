import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import { scene } from './harness/scene.ts';

const owner = 'owner@example.com';
const seed: Seed = {
  people: [{ email: owner }],
  projects: [
    {
      name: 'Shop',
      owner,
      notes: [{ title: 'Colours', richContent: '<p>Blue</p><p>Grey</p>' }],
      tasks: [
        {
          title: 'Paint',
          notes: [{ title: 'Walls', richContent: '<h2>Hall</h2><p>Two coats</p>' }],
        },
      ],
    },
  ],
};

scene('A task’s note is read and written in its place', { as: owner, seed }, async ({ phone, server }) => {
  const elsewhere = await server.signIn(owner);
  const id = server.ids.notes.Walls!;
  const note = async () => (await elsewhere.get(`/api/notes?id=${id}`)).body;
  await phone.go(`/tasks/${server.ids.projects.Shop}`);
  await phone.tap('Colours');
  await phone.sees('Grey');
  await phone.tap('Paint');
  await phone.sees('Two coats');
  await phone.page.getByLabel('Add a photo to note').nth(1).waitFor();
  // Somebody else names it meanwhile, and draws on it.
  const stroke = { color: '#25282D', width: 4, points: [{ x: 1, y: 1 }] };
  await elsewhere.put('/api/notes', { id, title: 'All walls', drawingData: [stroke] });

  const words = phone.page.getByText('Two coats');
  await words.dblclick();
  const field = phone.page.locator('textarea:focus');
  expect(await field.inputValue()).toBe('## Hall\n\nTwo coats');
  await field.fill('**Hi**\nuse <br> here');
  await expect.poll(note, { timeout: 10_000 }).toMatchObject({
    title: 'All walls',
    drawingData: [stroke],
    richContent: '<p><strong>Hi</strong><br>use &lt;br&gt; here</p>',
  });
});

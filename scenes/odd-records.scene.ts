import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';

const as = 'ada@example.org';
const seed = {
  people: [{ email: as }],
  projects: [{ name: 'Bread', owner: as }],
  notes: ['Odd note', 'Sound note'].map((title) => ({ title, owner: as })),
  checklists: ['Odd list', 'Sound list'].map((fileName) => ({ fileName, owner: as, items: ['Salt'] })),
};

type Records = Record<'assignedTasks' | 'notes' | 'checklists', Record<string, unknown>[]>;

/** Changes the server's answer with all records, for this phone only. */
const garble = (phone: Phone, change: (data: Records) => void) =>
  phone.page.route('**/api/me/app-data*', async (route) => {
    const response = await route.fetch();
    const json = await response.json();
    change(json.data ?? json);
    await route.fulfill({ response, json });
  });

scene('An odd record costs only its own card', { as, seed }, async ({ phone }) => {
  await garble(phone, ({ notes, checklists }) => {
    Object.assign(notes.find(({ title }) => title === 'Odd note')!, { images: [{ url: 5 }], title: 5 });
    Object.assign(checklists.find(({ fileName }) => fileName === 'Odd list')!, { items: 'none' });
  });
  await phone.go('/projects');
  for (const text of ['Bread', 'Sound note', 'Sound list', 'Something went wrong. Please try again.']) {
    await phone.sees(text);
  }
  await phone.sees(/^5$/);
});

scene('A screen that fails leaves the way to the others', { as, seed }, async ({ phone }) => {
  await garble(phone, ({ assignedTasks }) => assignedTasks.push({ _id: 'odd', createdByEmail: 5 }));
  await phone.go('/projects');
  await phone.sees('Something went wrong. Please try again.');
  await phone.tap('Try again');
  await phone.sees('Something went wrong. Please try again.');
  await phone.tap('Open menu');
  await phone.tap('Archive');
  await phone.page.waitForURL('**/archive');
  expect(await phone.page.getByText('Something went wrong').filter({ visible: true }).count()).toBe(0);
});

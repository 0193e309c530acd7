/*
 * Gives the app records of the wrong shape or of extreme length and checks that the damage stays
 * within one card or one screen. `garble` rewrites the server's answer on its way to the phone, so
 * it has to be set up before the first page opens; the overlong texts come from the seed instead.
 */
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
    // Fetches the real answer first, so the records that are not changed stay as the server sent
    // them.
    const response = await route.fetch();
    // Nothing is new.
    if (response.status() === 304) return route.fulfill({ response });
    const json = await response.json();
    // The records may lie under `data` or at the top. They are changed in place, so sending `json`
    // below includes the change in either case.
    change(json.data ?? json);
    await route.fulfill({ response, json });
  });

scene('An odd record costs only its own card', { as, seed }, async ({ phone }) => {
  await garble(phone, ({ notes, checklists }) => {
    // Both records are found by name before the change. A number stands where text belongs, and
    // below, a string where a list belongs.
    Object.assign(notes.find(({ title }) => title === 'Odd note')!, { images: [{ url: 5 }], title: 5 });
    Object.assign(checklists.find(({ fileName }) => fileName === 'Odd list')!, { items: 'none' });
  });
  await phone.go('/projects');
  for (const text of ['Bread', 'Sound note', 'Sound list', 'Something went wrong. Please try again.']) {
    await phone.sees(text);
  }
  // The note keeps its card and shows the number as its title; the anchors stop a 5 inside other
  // text from matching.
  await phone.sees(/^5$/);
});

scene('A screen that fails leaves the way to the others', { as, seed }, async ({ phone }) => {
  await garble(phone, ({ assignedTasks }) => assignedTasks.push({ _id: 'odd', createdByEmail: 5 }));
  await phone.go('/projects');
  await phone.sees('Something went wrong. Please try again.');
  await phone.tap('Try again');
  // The retry meets the same odd task, so the message must come back and the menu must still work.
  await phone.sees('Something went wrong. Please try again.');
  await phone.tap('Open menu');
  await phone.tap('Archive');
  await phone.page.waitForURL('**/archive');
  // The failed screen may remain in the document behind the new one, so hidden matches are left
  // out.
  expect(await phone.page.getByText('Something went wrong').filter({ visible: true }).count()).toBe(0);
});

const bo = 'bo@example.org';
/**
 * Six characters repeated 170,000 times make 1,020,000.
 */
const endless = 'Hello '.repeat(170_000);
const chatty = {
  people: [{ email: as }, { email: bo }],
  workspaces: [{ name: 'Bakery', members: { [as]: 'owner' as const, [bo]: 'member' as const } }],
  projects: [
    {
      name: 'Bread',
      owner: as,
      workspace: 'Bakery',
      assignees: [bo],
      tasks: [
        {
          title: 'Dough',
          messages: [{ from: bo, text: endless, at: '2026-01-01T08:00:00Z', unreadBy: [as] }],
        },
      ],
    },
  ],
  checklists: [{ fileName: 'Shop', owner: as, items: ['Salt', endless] }],
};

scene('An endless text stops no page', { as, seed: chatty }, async ({ phone, server }) => {
  await phone.go('/notifications');
  await phone.sees(/Hello Hello/);
  await phone.go('/messages');
  await phone.tap(/Hello Hello/);
  await phone.page.waitForURL('**/chat/**');
  // The text must be cut: it ends in an ellipsis after its first words.
  await phone.sees(/^Hello Hello.*…$/);
  await phone.go(`/checklist?id=${server.ids.checklists.Shop}`);
  await phone.tap('Salt');
});

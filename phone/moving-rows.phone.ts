import { setTimeout as wait } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';

test('An item can be written while another one above it, which was ticked, moves down', async () => {
  const { phone, server, shows } = await firstStart();
  phone.openLink(`/checklist?id=${server.ids.checklists['Opening the shop']}`);
  await shows('Board outside');
  await phone.tapFirst('Complete item');
  await phone.tap('Board outside');
  await phone.type('Edit checklist item', 'Board out');
  // Longer than ticked items keep their places.
  await wait(4000);
  await phone.type('Edit checklist item', 'Board outside, with chalk');
  await phone.tap('Save item edits');
  await shows('Board outside, with chalk');
  expect(phone.faults()).toEqual([]);
});

test('An item can be written while one above it moves down that somebody else has ticked', async () => {
  const { phone, server, shows } = await firstStart();
  const id = server.ids.checklists['Opening the shop']!;
  phone.openLink(`/checklist?id=${id}`);
  await shows('Board outside');
  // Until the list has been read.
  await wait(1500);
  const { items } = server.app.env.data.checklists.get(id)!;
  const above = items.find(({ text }) => text === 'Bread on the shelves');
  const other = await server.signIn('owner@example.com');
  await other.patch(`/api/checklists/${id}/items/${above!.id}/progress`, { done: true });
  // Opening the field reads the list again.
  await phone.tap('Board outside');
  await phone.type('Edit checklist item', 'Board out');
  await wait(2000);
  await phone.type('Edit checklist item', 'Board outside, with chalk');
});

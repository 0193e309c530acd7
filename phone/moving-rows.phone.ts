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

test('An item can be written while its task, which was made offline, reaches the server', async () => {
  const { phone, server } = await firstStart();
  phone.openLink(`/tasks/${server.ids.projects.Website}`);
  await phone.sees('Order form for cakes');
  phone.setOnline(false);
  await phone.tap('Add');
  await phone.tap('Task');
  await phone.typeAndReturn('New task name...', 'Cellar');
  await phone.sees('Cellar');
  await phone.tap('Add a subtask');
  await phone.tap('Checklist');
  await phone.press('Add a new item', 'Hose');
  phone.setOnline(true);
  const lists = () => [...server.app.env.data.checklists.all()].filter(({ taskId }) => taskId);
  const before = lists().length;
  await expect.poll(() => lists().length).toBe(before + 1);
  // Until the project has been read again.
  await wait(2000);
  expect(await phone.press('Add a new item', ' and pump')).toBe('Hose and pump');
});

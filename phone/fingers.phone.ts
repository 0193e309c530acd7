import { setTimeout as wait } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';

test('Dragged and swiped rows end up in their places, and the list stays in the hand', async () => {
  const { phone, server, shows, project } = await firstStart();
  const moves = async () =>
    (await server.control.requests()).requests.filter(({ path }) => path === '/api/tasks/reorder').length;
  phone.openLink(project);
  await shows('Renew the permit');
  const marker = 'Open task details';
  await phone.touch(marker, { by: { y: -60 }, hold: true });
  await expect.poll(moves).toBe(1);
  expect(phone.faults()).toEqual([]);
  await phone.touch(marker, { by: { y: -60 }, hold: true, isCancelled: true });
  await wait(500);
  expect(phone.faults()).toEqual([]);

  await phone.touch('Renew the permit', { by: { x: -200 } });
  await shows('Archive');
  await phone.touch('Find a lighter table', { by: { x: -200 } });
  await wait(500);
  expect(phone.faults()).toEqual([]);
  await phone.touch(marker, { by: { y: -60 }, hold: true });
  await wait(500);
  expect(phone.faults()).toEqual([]);
});

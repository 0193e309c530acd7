import { setTimeout as wait } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';

test('A sheet that was open in a locked project stays beneath the lock when the user comes back to it', async () => {
  const { phone, server, project } = await firstStart();
  const web = await server.signIn('owner@example.com');
  await web.put('/api/me/project-lock/pin', { pin: '1234' });
  const id = server.ids.projects['Saturday market'];
  await web.put(`/api/me/project-lock/projects/${id}`, { locked: true });
  phone.leaveAndReturn();
  phone.openLink(project);
  await phone.sees('Enter your PIN to open');
  for (const digit of '1234') await phone.tap(digit);
  await phone.tap('Open task menu');
  await phone.sees('Close Task actions menu');

  // A notification is tapped while another app is open.
  phone.leaveAndReturn();
  await phone.sees('Enter your PIN to open');
  phone.openLink('/reminders');
  await phone.sees('Order flour');
  // For a moment, the sheet lies above the page that opens.
  expect(phone.isDrawn('Close Task actions menu')).toBe(false);
  phone.goBack();
  await phone.sees('Enter your PIN to open');
  await expect.poll(phone.hears).toContain('Enter your PIN to open');
  for (const digit of '1234') await phone.tap(digit);
  await expect.poll(() => phone.isDrawn('Close Task actions menu')).toBe(true);
});

test('Writing in a chat leaves the project beneath it where it was', async () => {
  const { phone, server, project } = await firstStart();
  phone.openLink(project);
  await phone.sees('Renew the permit');
  phone.openLink(`/chat/${server.ids.tasks['Renew the permit']}?title=Permit`);
  await phone.tapField('Write a message');
  await wait(1000);
  expect(phone.scrolledPages()).not.toContainEqual(expect.stringMatching(/^tasks/));
});

test('Pages that are opened from the menu again and again leave none behind', async () => {
  const { phone } = await firstStart();
  for (const name of ['Home', 'Messages', 'Messages']) {
    phone.openLink('/reminders');
    await phone.sees('Order flour');
    await phone.tap('Open menu');
    await phone.tap(name);
    await expect.poll(phone.pages).toBe(name === 'Home' ? 1 : 2);
  }
});

test('Writing in a sheet leaves the project beneath it where it was', async () => {
  const { phone, project } = await firstStart();
  phone.openLink(project);
  await phone.tap('Open task menu');
  await phone.tap("I'm stuck / ask for help");
  await expect.poll(phone.hasKeyboard).toBe(true);
  await wait(1000);
  expect(phone.scrolledPages()).not.toContainEqual(expect.stringMatching(/^tasks/));
});

test('What the PIN has opened in the archive is in no picture of the app switcher', async () => {
  const { phone, server } = await firstStart();
  const web = await server.signIn('owner@example.com');
  await web.put('/api/me/project-lock/pin', { pin: '1234' });
  await web.put(`/api/me/project-lock/projects/${server.ids.projects['New oven']}`, { locked: true });
  const task = { resourceType: 'task', id: server.ids.tasks['Sell the old oven'], action: 'archive' };
  await web.post('/api/resources/bulk', { operations: [task] });
  phone.leaveAndReturn();
  phone.openLink('/archive');
  await phone.tap('Enter your PIN to open');
  for (const digit of '1234') await phone.activate(digit);
  await phone.sees('Sell the old oven');
  // The phone takes the picture while the app leaves, and nothing new is drawn by then.
  phone.leaveAndReturn();
  expect(await phone.lacks('Sell the old oven')).toBe(true);
  expect(phone.isPrivate()).toBe(true);
});

import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';

test('With a screen reader, tasks are renamed and their notes written', async () => {
  const { phone, server, shows } = await firstStart();
  phone.openLink(`/tasks/${server.ids.projects['Winter menu']}`);
  await shows('Work out the prices');
  expect(phone.hears()).toEqual(
    expect.arrayContaining(['Edit project name, Winter menu', 'Choose the six recipes, Completed']),
  );

  await phone.activate('Work out the prices', 'Edit title');
  await phone.type('Work out the prices', 'Work out all prices');
  phone.leaveAndReturn();
  await shows('Work out all prices');

  await phone.activate('Expand subtasks');
  const note = 'Buns: 12 minutes at 210°, not 15.\nRye: needs a whole night. The short version tastes flat.';
  await phone.activate(note);
  await phone.type('What we learned so far', 'Buns: 11 minutes.');
});

test('A sheet is closed by the button beside it, also with a screen reader', async () => {
  const { phone, shows, project } = await firstStart();
  phone.openLink(project);
  await shows('Find a lighter table');
  await phone.activate('Share project');
  await shows('Deniz Kaya');
  await phone.activate('Close sharing');
  await expect.poll(phone.hears).toContain('Share project');
});

test('A new note gets a photo, though a screen reader sends no touches', async () => {
  const { phone, shows, project } = await firstStart();
  phone.openLink(project);
  await shows('Find a lighter table');
  await phone.activate('Find a lighter table');
  await phone.tap('Add a subtask');
  await phone.tap('Note');
  phone.album.visits.push(['Table 4000x3000', 'Stall 4000x3000']);
  await phone.activate('Add a photo to note');
  await phone.sees('Remove photo');
});

test('Reading the clock of a reminder changes nothing, and each press says the new time', async () => {
  const { phone, shows } = await firstStart();
  phone.openLink('/reminders');
  await shows('Order flour');
  // It rings today at eleven.
  const isLate = new Date().getHours() >= 11;
  const flour = phone.hears().find((text) => text.startsWith('Order flour, '));
  expect(flour?.endsWith(', Overdue')).toBe(isLate);
  await phone.activate('Create new content');
  await shows('New reminder');
  await phone.tap('Time');
  await shows('Select time');
  const clock = () => phone.hears().slice(0, 10);
  const before = Number(clock()[3]?.match(/\d+/));
  await phone.activate('Increase hour');
  const hour = `Hour: ${(before + 1) % 24}`;
  const minute = expect.stringMatching(/^Minute: \d+$/);
  const steps = (unit: string) => [`Increase ${unit}`, `Decrease ${unit}`];
  await expect
    .poll(clock)
    .toEqual(['Cancel', 'Select time', 'Done', hour, ...steps('hour'), ':', minute, ...steps('minute')]);
});

test('A day of the next month can be chosen with a screen reader', async () => {
  const { phone, shows } = await firstStart();
  phone.openLink('/reminders');
  await shows('Order flour');
  await phone.activate('Create new content');
  await shows('New reminder');
  await phone.tap('Date');
  await shows('Select date');
  const heard = (words: RegExp) => phone.hears().find((text) => words.test(text));
  const month = () => heard(/^\w+ 20\d\d$/);
  const before = month();
  expect(before).toBeDefined();
  await phone.activate('Next');
  await expect.poll(month).not.toBe(before);
  await phone.activate(heard(new RegExp(` 15 ${month()}`))!);
  await phone.activate('Done');
  await expect.poll(() => heard(/^Date: \d+\/15\//)).toBeDefined();
});

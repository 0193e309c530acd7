import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';

test('What was typed is there again after the phone has ended the app', async () => {
  const { phone, server, project } = await firstStart();
  const chat = `/chat/${server.ids.tasks['Renew the permit']}`;
  const list = `/checklist?id=${server.ids.checklists['Opening the shop']}`;
  phone.openLink(chat);
  await phone.type('Write a message', 'Half a mess');
  phone.openLink(list);
  await phone.tap('Add a new item');
  await phone.type('Add a new item', 'Lamps');
  phone.openLink(project);
  for (const title of ['Find a lighter table', 'Find a lighter table']) await phone.tap(title);
  await phone.type('Find a lighter table', 'Borrow a table');
  const openReminder = async () => {
    phone.openLink('/reminders');
    await phone.sees("Today's Reminders");
    await phone.tap('Create new content');
  };
  await openReminder();
  await phone.type('Title *', 'Water the plants');
  await phone.tap('Repeat: Once');
  await phone.tap('Weekly');
  await phone.sees('Repeat: Weekly');
  await phone.leaveAndStartAnew();
  expect(phone.starts()).toBe(2);

  phone.openLink(project);
  await phone.sees('Borrow a table');
  phone.openLink(list);
  await phone.tap('Add item');
  await phone.sees('Lamps');
  phone.openLink(chat);
  await phone.tap('Send');
  await phone.sees('Half a mess');
  await openReminder();
  await phone.sees('Repeat: Weekly');
});

test('A link that starts the app opens its page, and a later start the usual one', async () => {
  const { phone, project } = await firstStart();
  await phone.leaveAndStartAnew(project);
  await phone.sees('Renew the permit');
  await phone.leaveAndStartAnew();
  await phone.sees('Winter menu');
});

test('A note that is being written is saved once, and its field closes, when a notification opens its project anew', async () => {
  const { phone, server, project } = await firstStart();
  phone.openLink(project);
  await phone.sees('Renew the permit');
  phone.setOnline(false);
  await phone.tap('Add');
  await phone.tap('Note');
  await phone.type('Add a note', 'Bring the scales');
  phone.pressAlarm({ id: 'reminder-alarm:1', title: 'Market', body: '', data: { url: project } });
  await phone.sees('Saturday market Note');
  expect(await phone.lacks('Add a note')).toBe(true);
  phone.setOnline(true);
  const saved = () =>
    [...server.app.env.data.notes.all()].filter(({ richContent }) => richContent.includes('scales')).length;
  await expect.poll(saved).toBe(1);
});

test('An item that was begun on a list’s page is added once when a notification leads to the list again', async () => {
  const { phone, server } = await firstStart();
  const id = server.ids.checklists['Opening the shop']!;
  phone.openLink(`/checklist?id=${id}`);
  await phone.tap('Add a new item');
  await phone.type('Add a new item', 'Lam');
  const url = `/resource-location/checklist/${id}`;
  phone.pressAlarm({ id: 'reminder-alarm:1', title: 'Shop', body: '', data: { url } });
  await expect.poll(phone.pages).toBe(3);
  await phone.tap('Lam');
  await phone.type('Add a new item', 'Lamps');
  await phone.tap('Add item');
  for (const pages of [2, 1]) {
    phone.goBack();
    await expect.poll(phone.pages).toBe(pages);
  }
  await phone.lacks('Lam');
  const { items } = server.app.env.data.checklists.get(id)!;
  expect(items.map(({ text }) => text).filter((text) => text.startsWith('Lam'))).toEqual(['Lamps']);
});

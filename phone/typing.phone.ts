import { setTimeout as wait } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';

// A busy phone hands in at once all that happened meanwhile, and the app renders only afterwards.
test('A busy phone saves what is typed to its last letter, and two taps count as one', async () => {
  const { phone, server, shows, project } = await firstStart();
  /** Types, and waits until the button beside the field can be pressed. */
  const write = async (field: string, text: string) => {
    await phone.type(field, text);
    await wait(500);
  };
  phone.openLink('/home');
  await shows('See calendar');
  await phone.tap('Open menu');
  await shows('Close menu');
  await phone.tap('Add');
  await shows('Checklist');
  await phone.tap('Task');
  await write('What do you need to do?', 'Call the baker');
  await phone.tap('Add', 2);
  await shows('Call the baker');
  // The second tap reopens the task: nothing may say then that it is completed.
  await phone.tap('Complete', 2);
  expect(await phone.lacks('Task completed')).toBe(true);

  const pages = phone.pages();
  phone.openLink('/projects');
  await expect.poll(phone.pages).toBe(pages + 1);
  await phone.tap('Create new content');
  await phone.tap('Project note');
  await shows('Bireysel alan');
  await phone.tap('Harbour Bakery');
  await write('Project Title', 'Autumn fair');
  await phone.tap('Create project', 2);
  await phone.typeAndReturn('New task name...', 'Buy string');
  await shows('Buy string');
  expect(phone.pages()).toBe(pages + 2);

  phone.openLink('/checklists');
  await expect.poll(phone.pages).toBe(pages + 3);
  await phone.tap('Opening the shop', 2);
  await phone.tap('Add a new item');
  await phone.typeAndReturn('Add a new item', 'Oven');
  await shows('Oven');
  expect(await phone.press('Add a new item', 'Milk\nOx\nOxtail')).toBe('Oxtail');
  await shows('Milk');
  await shows('Ox');
  expect(await phone.press('Add a new item', '\n1\n11')).toBe('11');
  expect(phone.pages()).toBe(pages + 4);
  await phone.tap('Item actions');
  await phone.tap('Add date');
  await phone.tap('Next', 2);
  const today = new Date();
  const inTwoMonths = new Date(today.getFullYear(), today.getMonth() + 2);
  await shows(inTwoMonths.toLocaleDateString('en', { month: 'long', year: 'numeric' }));
  phone.goBack();

  await server.signIn('sam@example.com');
  phone.openLink('/profile/friends');
  await phone.tap('Arkadaş ekle');
  await phone.typeAndReturn('E-posta', 'sam@example.com');
  await shows('Arkadaşlık isteği gönderildi');

  const chat = `/chat/${server.ids.tasks['Renew the permit']}?title=Permit`;
  const below = phone.pages();
  phone.openLink(chat);
  await phone.press('Write a message', 'On my way');
  phone.goBack();
  await expect.poll(phone.pages).toBe(below);
  phone.openLink(chat);
  await Promise.all([phone.tap('Send', 2), phone.paste('Write a message', 'O')]);
  expect(await phone.press('Write a message', 'k')).toBe('Ok');
  await shows('On my way');

  const { requests } = await server.control.requests();
  const made = requests.flatMap(({ method, path, body }) => {
    const { title, name, email, text } =
      method === 'POST' && /^\/api\/(tasks|projects|friends\/requests|comments)$/.test(path)
        ? JSON.parse(String(body))
        : {};
    return title ?? name ?? email ?? text ?? [];
  });
  expect(made).toEqual(['Call the baker', 'Autumn fair', 'Buy string', 'sam@example.com', 'On my way']);
  const changes = requests.filter(({ method, path }) => method === 'PUT' && path === '/api/tasks');
  expect(changes.map(({ body }) => JSON.parse(String(body)).status)).toEqual(['done', 'todo']);

  const web = await server.signIn('owner@example.com');
  await web.put('/api/me/project-lock/pin', { pin: '1234' });
  await web.put(`/api/me/project-lock/projects/${server.ids.projects['Saturday market']}`, { locked: true });
  phone.leaveAndReturn();
  phone.openLink(project);
  await shows('Enter your PIN to open');
  await Promise.all([...'1234'].map((digit) => phone.tap(digit)));
  expect(await phone.lacks('Enter your PIN to open')).toBe(true);
});

import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';

test('On a small phone with larger letters, every text can be read and every button touched', async () => {
  const { phone, server, project } = await firstStart(1.3);
  const { checklists, projects, tasks, workspaces } = server.ids;
  phone.openLink('/profile/preferences');
  await phone.tap('Polish');
  await phone.sees('Preferencje');

  const workspace = `/workspaces/${workspaces['Harbour Bakery']}`;
  const pages: [route: string, ...windows: string[]][] = [
    ['/home'],
    [project, 'Otwórz menu zadania', 'Udostępnij projekt'],
    [`/chat/${tasks['Renew the permit']}`],
    [`/project-admin/${projects['New oven']}`, 'Informacje o projekcie'],
    [workspace],
    [`${workspace}/settings`, 'Utwórz nowy zespół'],
    [`/checklist?id=${checklists['Opening the shop']}`, 'Otwórz menu listy'],
    ['/calendar'],
    ['/reminders', 'Utwórz coś nowego'],
    ['/notes', 'Otwórz menu'],
    ['/blank-note'],
    ['/messages'],
    ['/notifications'],
    ['/profile'],
    ['/profile/support'],
  ];
  const found: string[] = [];
  const look = async (place: string) => {
    for (const fault of await phone.misplaced()) found.push(`${place}: ${fault}`);
  };
  for (const [route, ...windows] of pages) {
    const before = phone.pages();
    phone.openLink(route);
    await expect.poll(phone.pages).toBe(before + 1);
    await look(route);
    for (const name of windows) {
      await phone.tap(name);
      await look(`${route}, ${name}`);
      phone.goBack();
    }
  }
  expect(found).toEqual([]);
});

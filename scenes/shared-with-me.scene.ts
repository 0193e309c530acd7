import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';

const owner = 'owner@example.com';

scene('Shared work can be looked through without a connection', { as: owner }, async ({ phone, server }) => {
  const marek = await server.signIn('member@example.com');
  const workspaceId = server.ids.workspaces['Harbour Bakery'];
  const sharedWith = [server.ids.people[owner]];
  await marek.post('/api/notes', {
    title: 'Supplier',
    richContent: '<p>Good flour</p>',
    workspaceId,
    sharedWith,
  });
  await phone.go('/assigned');
  await phone.sees('Supplier');
  await phone.sees('Website');

  // What was read is stored a little later.
  await phone.wait(2000);
  await phone.restart({ route: '/assigned', offline: true });
  await phone.sees('Supplier');
  await phone.tap('All');
  await phone.tap('Notes');
  await phone.missesText('Website');
  await phone.tap('Search');
  await phone.type('Search shared items...', 'FLOUR');
  await phone.tap('Supplier');
});

const listOf = (text: string) => [{ fileName: 'List', items: [{ text, assignees: [owner] }] }];
const seed = {
  people: [{ email: owner }],
  projects: [
    { name: 'Shop', owner, checklists: listOf('Buy paint') },
    { name: 'Diary', owner, checklists: listOf('Secret') },
  ],
};

scene('The items of a locked project are not listed', { as: owner, seed }, async ({ phone, server }) => {
  const web = await server.signIn(owner);
  await web.put('/api/me/project-lock/pin', { pin: '1234' });
  await web.put(`/api/me/project-lock/projects/${server.ids.projects.Diary}`, { locked: true });
  await phone.go('/assigned');
  await phone.sees('Buy paint');
  await phone.missesText('Secret');
  await phone.sees('Items assigned to you (1)');
  await phone.missesText(/no assigned content/);
});

const member = 'member@example.com';
const notes = Array.from({ length: 30 }, (_, at) => ({
  title: `Note ${at}`,
  owner: member,
  sharedWith: [owner],
}));
const many = { people: [{ email: owner }, { email: member }], notes };

scene('A page that fails is asked for again only by scrolling', { as: owner, seed: many }, async (stage) => {
  const { phone, server } = stage;
  const scroll = (by: number) => phone.page.mouse.wheel(0, by);
  const secondPages = async () => (await server.log()).match(/ 500 GET .*page=2/g)?.length ?? 0;
  await phone.go('/assigned');
  await phone.sees('Note 29');
  await settle(phone.page);
  const trouble = await server.control.trouble({ path: '/api/me/assignments', status: 500, delay: 200 });
  await phone.page.mouse.move(200, 400);
  await expect.poll(() => scroll(3000).then(secondPages)).toBeGreaterThan(0);
  await settle(phone.page);
  expect(await secondPages()).toBeLessThan(3);

  await server.control.calm(trouble.id);
  await scroll(-1000);
  await settle(phone.page);
  await expect.poll(() => scroll(3000).then(() => phone.page.getByText('Note 0').count())).toBe(1);
});

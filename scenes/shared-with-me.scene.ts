import { scene } from './harness/scene.ts';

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
  await phone.page.waitForTimeout(2000);
  await phone.restart({ route: '/assigned', offline: true });
  await phone.sees('Supplier');
  await phone.tap('All');
  await phone.tap('Notes');
  await phone.missesText('Website');
  await phone.tap('Search');
  await phone.type('Search shared items...', 'FLOUR');
  await phone.tap('Supplier');
});

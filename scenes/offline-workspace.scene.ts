/*
 * Restarts the app without a connection and checks that it shows stored cards or says that loading
 * failed, but never claims that there is no content.
 */
import { expect } from 'vitest';
import { scene } from './harness/scene.ts';

const as = 'ada@example.org';
const seed = {
  people: [{ email: as }],
  workspaces: [{ name: 'Bakery', members: { [as]: 'owner' as const } }],
  projects: [{ name: 'Bread', owner: as, workspace: 'Bakery' }],
};

scene('Offline, a workspace that was never opened shows its cards', { as, seed }, async (stage) => {
  const { phone, server } = stage;
  await phone.go('/projects');
  await phone.sees('Bread');
  // Gives the app time to store what it has loaded before the restart cuts it off; the workspace's
  // own page has not been opened.
  await phone.wait(2000);
  await phone.restart({ offline: true, route: `/workspaces/${server.ids.workspaces.Bakery}` });
  await phone.sees('Bread');
  expect(await phone.page.getByText('No content yet.').count()).toBe(0);
});

scene('Without any copy, the page says that loading failed', { as, seed }, async ({ phone }) => {
  await phone.restart({ offline: true, route: '/projects' });
  await phone.tap('Tamam');
  await phone.sees('Bağlantı hatası');
  expect(await phone.page.getByText('No content yet.').count()).toBe(0);
});

import { expect } from 'vitest';
import { scene } from './harness/scene.ts';

const as = 'owner@example.com';
const seed = {
  people: [{ email: as }],
  projects: [{ name: 'Shop', owner: as, tasks: [{ title: 'Paint' }] }],
};

scene(
  "A phone's own browser opens the app over HTTPS, and keeps work without a connection",
  { as, seed, fromElsewhere: true },
  async ({ phone, server }) => {
    const path = `/tasks/${server.ids.projects.Shop}?from=mail`;
    const address = `${await server.openToOthers()}${path}`;
    await phone.go(address.replace('https:', 'http:'));
    expect(phone.page.url()).toBe(address);
    await phone.sees('Paint');

    await phone.goOffline();
    await phone.tap('Add');
    await phone.tap('Task');
    await phone.page.locator('input:focus').waitFor();
    await phone.page.keyboard.type('Sweep');
    await phone.page.keyboard.press('Enter');
    await phone.sees('Sweep');
    await phone.restart({ route: path, offline: true });
    await phone.sees('Sweep');
    await phone.comeBack();
    const web = await server.signIn(as);
    const stored = async () => (await web.get(`/api/tasks?projectId=${server.ids.projects.Shop}`)).body;
    await expect.poll(async () => JSON.stringify(await stored())).toContain('Sweep');
  },
);

import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';
import { signIn } from './steps/sign-in.ts';

scene('The first screen shows, with and without a connection', { route: '/' }, async ({ phone }) => {
  await phone.sees('Welcome');
  await phone.restart({ offline: true });
  await phone.sees('Welcome');
});

scene('A person signs in and chooses where the app opens', { route: '/' }, async ({ phone, server }) => {
  await signIn(phone, 'owner@example.com');
  await phone.tap('Home');
  await expect.poll(() => new URL(phone.page.url()).pathname).toBe('/home');

  const { get } = await server.signIn('owner@example.com');
  const { body } = await get('/api/me/app-data?access=all');
  expect(body.projects.map(({ name }: { name: string }) => name)).toContain('Winter menu');
});

scene(
  'The browser keeps the app, which then opens without its server',
  { as: 'owner@example.com', keepsApp: true, route: '/home' },
  async ({ phone, server }) => {
    await phone.sees('Winter menu');
    await phone.page.evaluate(() => navigator.serviceWorker.ready);
    await settle(phone.page);
    for (const trouble of [{ page: 'html', status: 502 } as const, { delay: 8000 }]) {
      await server.control.trouble({ path: '/home', times: 1, ...trouble });
      await phone.restart({ route: '/home' });
      await phone.sees('Winter menu');
    }
    await server.stop();
    await phone.restart({ route: `/tasks/${server.ids.projects['Winter menu']}` });
    await phone.sees('Test bakes');
  },
);

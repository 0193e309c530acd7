import { expect } from 'vitest';
import { scene } from './harness/scene.ts';

scene('The first screen shows, with and without a connection', {}, async ({ phone }) => {
  await phone.sees('TenvoLis');
  await phone.restart({ offline: true });
  await phone.sees('TenvoLis');
});

scene('A person signs in and reads the demo data', {}, async ({ server }) => {
  const { get } = await server.signIn('owner@example.com');
  const { body } = await get('/api/me/app-data?access=all');
  expect(body.projects.map(({ name }: { name: string }) => name)).toContain('Winter menu');
});

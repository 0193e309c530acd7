import { expect, test } from 'vitest';
import { demoSeed } from '../server/seed/demo.ts';
import { startTestServer } from '../server/testing.ts';
import { startPhone } from './host/phone.ts';

const password = 'a-demo-password';

test('From the first start to the hub', async () => {
  const server = await startTestServer(demoSeed(Date.now(), password));
  const phone = startPhone((request) => server.app.fetch(request));
  await phone.sees('Welcome');
  await phone.type('Email', 'owner@example.com');
  await phone.type('Password', password);
  await phone.tap('Sign in');
  await new Promise((r) => setTimeout(r, 4000));
  console.log(phone.texts().join('\n'));
  expect(phone.complaints).toEqual([]);
});

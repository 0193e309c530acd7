import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { signIn } from './steps/sign-in.ts';

const owner = 'owner@example.com';

scene('Too many attempts: the form counts down, then lets the person in', {}, async ({ phone, server }) => {
  await server.control.trouble({ path: '/api/mobile/login', status: 429, retryAfter: 90, times: 1 });
  await signIn(phone, ` ${owner.toUpperCase()} `);
  await phone.sees('You can try again in 1:30.');
  await phone.sees('You can try again in 1:29.');
  expect(await phone.page.getByRole('button', { name: 'Sign in' }).isDisabled()).toBe(true);

  await phone.page.clock.install();
  await phone.page.clock.fastForward(95_000);
  await phone.missesText('You can try again');
  await phone.tap('Sign in');
  await phone.page.waitForURL('**/home');
});

scene('A start without a connection opens what the phone has', { as: owner }, async ({ phone }) => {
  await phone.page.waitForURL('**/home');
  await phone.restart({ offline: true });
  await phone.page.waitForURL('**/home');
});

scene('A sign-in that the server refuses leads to the form', { as: owner }, async ({ phone, server }) => {
  await phone.page.waitForURL('**/home');
  await server.control.endSignIns(owner);
  await phone.restart();
  await phone.sees('Welcome');
});

scene(
  'A link opened while signed out waits for the sign-in',
  { route: '/reminders/r1?x=1' },
  async ({ phone }) => {
    await phone.sees('Welcome');
    await signIn(phone, owner);
    await phone.page.waitForURL('**/reminders/r1?x=1');
    await phone.goBack();
    await phone.page.waitForURL('**/home');
  },
);

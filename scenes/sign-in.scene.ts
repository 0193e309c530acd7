import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { password } from './harness/server.ts';
import { endSignIn, signIn } from './steps/sign-in.ts';

const owner = 'owner@example.com';

scene(
  'Too many attempts: the form counts down, then lets the person in',
  { route: '/' },
  async ({ phone, server }) => {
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
  },
);

scene('Only a refusal blames the password', { route: '/' }, async ({ phone, server }) => {
  await server.control.trouble({ path: '/api/mobile/login', status: 503, times: 1 });
  await signIn(phone, owner);
  await phone.sees('The test asked for this refusal.');
  await phone.goOffline();
  await phone.tap('Sign in');
  await phone.sees(/^Couldn't connect to the internet/);
  await phone.comeBack();
  await phone.type('Password', 'not this one');
  await phone.tap('Sign in');
  await phone.sees('Could not sign in. Check your email and password.');
});

scene(
  'An address in the capitals of a Turkish keyboard is still the same address',
  { route: '/', seed: { people: [{ email: 'irem@example.org', password }] } },
  async ({ phone }) => {
    await signIn(phone, 'İREM@EXAMPLE.ORG');
    await phone.page.waitForURL('**/home');
  },
);

scene(
  'A start without a connection opens what the phone has',
  { as: owner, route: '/' },
  async ({ phone }) => {
    await phone.page.waitForURL('**/home');
    await phone.restart({ offline: true });
    await phone.page.waitForURL('**/home');
  },
);

scene(
  'A sign-in that the server refuses leads to the form',
  { as: owner, route: '/' },
  async ({ phone, server }) => {
    await phone.page.waitForURL('**/home');
    await server.control.endSignIns(owner);
    await phone.restart();
    await phone.sees('Welcome');
  },
);

scene(
  'A link opened while signed out waits for the sign-in',
  { route: '/notifications?x=1' },
  async ({ phone }) => {
    await phone.sees('Welcome');
    await signIn(phone, owner);
    await phone.page.waitForURL('**/notifications?x=1');
    // The home screen lies beneath, and its question waits until that screen is shown.
    const question = phone.page.getByText('Which page should the app open with?');
    await question.waitFor({ state: 'hidden' });
    await phone.goBack();
    await phone.page.waitForURL('**/home');
    await question.waitFor();
  },
);

scene(
  'New legal documents hold a person until they are accepted',
  { as: owner, route: '/' },
  async ({ phone, server }) => {
    await phone.page.waitForURL('**/home');
    await server.control.publishLegal({ privacy: 'p-2', terms: 't-2' });
    await phone.restart();
    await phone.sees('Confirm the terms');
    await phone.tap('Sign out');
    await phone.sees('Welcome');
    expect(await phone.page.evaluate(() => localStorage.getItem('secure:auth_token'))).toBeNull();
    await phone.goBack();
    await phone.missesText('Confirm the terms');
  },
);

scene(
  'A sign-in that ends elsewhere leads to the form in the middle of the work',
  { as: owner, route: '/' },
  async ({ phone }) => {
    await phone.page.waitForURL('**/home');
    await endSignIn(phone, owner);
  },
);

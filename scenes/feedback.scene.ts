import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import { password } from './harness/server.ts';
import { settle } from './harness/settle.ts';

const as = 'ada@example.org';
const route = '/projects';
const seed = { people: [{ email: as, fullName: 'Ada', password }] };

scene(
  'A web page in place of an answer is told in the user’s words',
  { route: '/forgot-password' },
  async ({ phone, server }) => {
    await server.control.trouble({ path: '/api/password-reset/request', status: 502, page: 'html' });
    await phone.type('Email', as);
    await phone.tap('Send the link');
    await phone.sees('The server is having a temporary problem. Please try again shortly.');
  },
);

/** Creates a project while the phone's clock is stopped. Returns a function that lets the server answer. */
async function createSlowly(phone: Phone) {
  await settle(phone.page);
  await phone.tap('Create new content');
  await phone.tap('Project note');
  await phone.type('Project Title', 'Garden');

  const asked = Promise.withResolvers<void>();
  const answer = Promise.withResolvers<void>();
  await phone.page.route('**/api/projects', async (route) => {
    asked.resolve();
    await answer.promise;
    await route.continue();
  });
  await phone.page.clock.install();
  await phone.page.clock.pauseAt(Date.now() + 60_000);
  await phone.tap('Create project');
  await asked.promise;
  return async () => {
    answer.resolve();
    await phone.page.waitForURL('**/tasks/*');
  };
}

scene('Only slow work covers the app, and never for a blink', { as, route, seed }, async (stage) => {
  // Something that fades in stays invisible while the clock is stopped, so hidden elements count too.
  const cover = (phone: Phone) =>
    phone.page.getByRole('progressbar', { name: 'Creating', includeHidden: true });

  const quick = stage.phone;
  const answerQuickly = await createSlowly(quick);
  await quick.page.clock.runFor(100);
  await answerQuickly();
  await quick.page.clock.runFor(100);
  expect(await cover(quick).count()).toBe(0);

  const slow = await stage.anotherPhone({ as, route });
  const answer = await createSlowly(slow);
  await slow.page.clock.runFor(149);
  expect(await cover(slow).count()).toBe(0);
  await slow.page.clock.runFor(1);
  await cover(slow).waitFor({ state: 'attached' });
  await slow.page.clock.runFor(50);
  await answer();
  await slow.page.clock.runFor(399);
  expect(await cover(slow).count()).toBe(1);
  await slow.page.clock.runFor(300);
  await cover(slow).waitFor({ state: 'detached' });
});

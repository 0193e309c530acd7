import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import { password, type SceneServer } from './harness/server.ts';
import { settle } from './harness/settle.ts';

const owner = 'owner@example.com';
const inside = 'Sell the old oven';
const lockPath = '/api/me/project-lock';

/** Locks a project with 1234, as on another device, and gives its route. */
async function lockedProject(server: SceneServer): Promise<string> {
  const web = await server.signIn(owner);
  const id = server.ids.projects['New oven'];
  await web.put(`${lockPath}/pin`, { pin: '1234' });
  await web.put(`${lockPath}/projects/${id}`, { locked: true });
  return `/tasks/${id}?name=New%20oven`;
}

/** Runs in the page: whether a tap anywhere hits the window with this text. */
function isAllBehind(text: string): boolean {
  const parts = [0.05, 0.25, 0.5, 0.75, 0.95];
  const places = parts.flatMap((x) => parts.map((y) => [x * innerWidth, y * innerHeight] as const));
  return places.every(([x, y]) =>
    document.elementFromPoint(x, y)?.closest('[role=dialog]')?.textContent?.includes(text),
  );
}

async function typePin(phone: Phone, pin: string) {
  for (const digit of pin)
    await phone.tap(phone.page.getByRole('button', { name: digit, exact: true }).last());
}

scene(
  'A locked project opens with its PIN, and is covered when the app was left',
  { as: owner },
  async (stage) => {
    const { phone, server } = stage;
    await phone.go(await lockedProject(server));
    await phone.sees('Enter your PIN to open');
    await phone.missesText(inside);
    await typePin(phone, '4321');
    await phone.sees('Wrong PIN');
    await typePin(phone, '1234');
    await phone.sees(inside);

    // The menu that is open over the project is covered too, and is still open afterwards.
    await phone.tap('Open menu');
    await phone.sees('Notifications');
    // In a browser, a menu that is still fading in counts as the topmost window.
    await settle(phone.page);
    await phone.leaveApp();
    await phone.returnToApp();
    await phone.sees('Enter your PIN to open');
    const isCovered = () => phone.page.evaluate(isAllBehind, 'Enter your PIN to open');
    await expect.poll(isCovered).toBe(true);
    await typePin(phone, '1234');
    await phone.missesText('Enter your PIN to open');
    await phone.sees('Notifications');
  },
);

scene(
  'A project is locked from its card, and stays as it was behind the lock',
  {
    as: owner,
    route: '/projects',
    seed: {
      people: [{ email: owner }],
      projects: [
        {
          name: 'Shop',
          owner,
          tasks: Array.from({ length: 40 }, (_, index) => ({ title: `Shelf ${index}` })),
        },
      ],
    },
  },
  async ({ phone }) => {
    await phone.tap('Kart seçenekleri');
    await phone.tap('Lock');
    await phone.sees('Set a 4-digit PIN');
    await typePin(phone, '12341234');
    await phone.sees('Project locked');
    await phone.tap('Shop');
    await phone.sees('Enter your PIN to open');
    await typePin(phone, '1234');
    await phone.sees('Shelf 3');

    await phone.page.getByText('Shelf 30').scrollIntoViewIfNeeded();
    const place = () => phone.page.getByText('Shelf 30').boundingBox();
    const before = await place();
    await phone.leaveApp();
    await phone.returnToApp();
    await phone.sees('Enter your PIN to open');
    await typePin(phone, '1234');
    await phone.missesText('Enter your PIN to open');
    expect(await place()).toEqual(before);
  },
);

scene('A PIN confirmed after the app was left opens nothing', { as: owner }, async ({ phone, server }) => {
  await phone.go(await lockedProject(server));
  await phone.sees('Enter your PIN to open');
  await server.control.trouble({ path: `${lockPath}/verify`, delay: 800, times: 1 });
  const answer = phone.page.waitForResponse(`**${lockPath}/verify`);
  await typePin(phone, '1234');
  await phone.leaveApp();
  await phone.returnToApp();
  await answer;
  await phone.wait(300);
  await phone.sees('Enter your PIN to open');
  await phone.missesText(inside);
});

scene(
  'A locked project is given to nobody without its PIN',
  { as: owner, seed: { people: [{ email: owner }], projects: [{ name: 'New oven', owner }] } },
  async ({ phone, server }) => {
    await lockedProject(server);
    const asksFirst = async () => {
      await phone.sees('Enter your current PIN');
      expect(await phone.page.getByText('Select People').count()).toBe(0);
      await typePin(phone, '1234');
      await phone.sees('Select People');
    };
    await phone.go('/projects');
    await phone.tap('Kart seçenekleri');
    await phone.tap('Share');
    await asksFirst();
    await phone.go('/project-notes');
    await phone.sees('New oven');
    await settle(phone.page);
    await phone.hold('New oven');
    await phone.tap('Assign people to project');
    await asksFirst();
  },
);

scene(
  'What was archived in a locked project shows in the archive with its PIN, until the app is left',
  { as: owner },
  async ({ phone, server }) => {
    await lockedProject(server);
    const task = { resourceType: 'task', id: server.ids.tasks[inside], action: 'archive' };
    await (await server.signIn(owner)).post('/api/resources/bulk', { operations: [task] });
    await phone.go('/archive');
    await phone.tap('Enter your PIN to open');
    expect(await phone.page.getByText(inside).count()).toBe(0);
    await typePin(phone, '1234');
    await phone.sees(inside);
    await phone.leaveApp();
    await phone.returnToApp();
    await phone.sees('Enter your PIN to open');
    await phone.missesText(inside);

    // The PIN is confirmed only after the app was left.
    await phone.tap('Enter your PIN to open');
    await server.control.trouble({ path: `${lockPath}/verify`, delay: 800, times: 1 });
    await typePin(phone, '1234');
    await phone.leaveApp();
    await phone.returnToApp();
    await phone.missesText('Enter your current PIN');
    await phone.sees('Enter your PIN to open');
    expect(await phone.page.getByText(inside).count()).toBe(0);
  },
);

scene(
  'What the PIN has opened in the archive of notes can no longer be exported once the app was left',
  { as: owner },
  async ({ phone, server }) => {
    await lockedProject(server);
    const projectId = server.ids.projects['New oven'];
    const note = { title: 'Offers', richContent: '<p>The oven for 900</p>', projectId, status: 'archived' };
    await (await server.signIn(owner)).post('/api/notes', note);
    await phone.go('/notes');
    await phone.tap('Show archived notes');
    await phone.tap('Enter your PIN to open');
    await typePin(phone, '1234');
    await phone.sees('Offers');
    await phone.tap('Kart seçenekleri');
    await phone.tap('Share');
    await phone.tap('Share');
    await phone.sees(/The oven for 900.*characters/s);
    await phone.leaveApp();
    await phone.returnToApp();
    await phone.sees('Enter your PIN to open');
    await phone.missesText(/The oven for 900/);

    // The sheet has gone for good: it would open over any page on which the PIN is given next.
    await phone.tap('Enter your PIN to open');
    await typePin(phone, '1234');
    await phone.sees('Offers');
    expect(await phone.page.getByText('Select People').count()).toBe(0);
  },
);

scene(
  'Five wrong PINs without a connection cost five minutes, over a restart',
  { as: owner },
  async (stage) => {
    const { phone, server } = stage;
    const route = await lockedProject(server);
    await phone.go(route);
    await typePin(phone, '1234');
    await phone.sees(inside);

    await phone.restart({ route, offline: true });
    for (let tries = 0; tries < 5; tries += 1) {
      await typePin(phone, '0000');
      await phone.sees(tries < 4 ? 'Wrong PIN' : 'Too many wrong attempts. Try again in 5 min.');
    }
    await phone.restart({ route, offline: true });
    await typePin(phone, '1234');
    await phone.sees('Too many wrong attempts. Try again in 5 min.');
  },
);

scene(
  'A forgotten PIN is set anew with the password of the account',
  { as: owner },
  async ({ phone, server }) => {
    await phone.go(await lockedProject(server));
    await phone.tap('I forgot my PIN');
    await phone.type('Account password', 'not mine');
    await phone.tap('Continue');
    await typePin(phone, '5678');
    await phone.sees('Enter the PIN again');
    await typePin(phone, '5679');
    await phone.sees("PINs didn't match, set it again");
    await typePin(phone, '56785678');
    await phone.sees('Wrong password');
    await phone.type('Account password', password);
    await phone.tap('Continue');
    await typePin(phone, '56785678');
    await phone.sees(inside);
    await phone.leaveApp();
    await phone.returnToApp();
    await typePin(phone, '5678');
    await phone.missesText('Enter your PIN to open');
  },
);

scene(
  'While nobody knows whether a project is locked, it stays shut',
  {},
  async ({ server, anotherPhone }) => {
    const route = await lockedProject(server);
    const { id } = await server.control.trouble({ path: lockPath, status: 503 });
    const phone = await anotherPhone({ as: owner, route });
    const answer = phone.page.waitForResponse(`**${lockPath}`);
    await phone.tap('Try again');
    await answer;
    await phone.sees('Try again');
    await phone.missesText(inside);
    await server.control.calm(id);
    await phone.tap('Try again');
    await phone.sees('Enter your PIN to open');
  },
);

import { expect } from 'vitest';
import { touch } from './harness/fingers.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';
import { signIn } from './steps/sign-in.ts';

const as = 'owner@example.com';
const drawer = 'Shared';
/** On home, the button at the bottom right has the same name. It is there first, and opens another menu. */
const openDrawer = (phone: Phone) =>
  phone.tap(
    phone.page.locator('[aria-label="Open menu"]:not([aria-expanded])').filter({ visible: true }).last(),
  );

scene('The page that the app opens with is asked for once', { route: '/' }, async ({ phone }) => {
  await signIn(phone, as);
  await phone.sees('Which page should the app open with?');
  await phone.tap(/^All$/);
  await phone.page.waitForURL('**/projects?view=all**');
  await phone.restart();
  await phone.page.waitForURL('**/projects?view=all**');
});

scene(
  'The drawer opens by a long swipe to the right and leads to the pages',
  { as, route: '/' },
  async ({ phone }) => {
    await phone.page.waitForURL('**/home');
    await settle(phone.page);
    // Not over a row: those have swipes of their own.
    const title = phone.page.getByText('Needs attention');
    const swipe = (by: { x: number; y?: number }) => touch(phone.page, title, { by });
    await swipe({ x: 50 });
    await swipe({ x: 70, y: 300 });
    await phone.missesText(drawer);
    await swipe({ x: 80 });
    await phone.sees('Harbour Bakery');

    await phone.swipe(drawer, { x: 80 });
    await phone.missesText(drawer);

    await openDrawer(phone);
    await phone.tap('Notifications');
    await phone.page.waitForURL('**/notifications');
    await phone.goBack();
    await phone.page.waitForURL('**/home');

    await openDrawer(phone);
    await phone.tap(/^Trash/);
    await phone.page.waitForURL('**/trash');
    await phone.missesText(drawer);
  },
);

scene('Without a connection the drawer counts what is stored', { as, route: '/' }, async ({ phone }) => {
  const count = async () => {
    await openDrawer(phone);
    const row = phone.page.getByRole('button', { name: /^Shared, \d+$/ });
    return row.getAttribute('aria-label');
  };
  const online = await count();
  // What was just loaded is stored in the background.
  await phone.wait(3000);
  await phone.restart({ offline: true });
  expect(await count()).toBe(online);
});

scene('A task known by its id opens in its project', { as }, async ({ phone, server }) => {
  const task = server.ids.tasks['Test bakes'];
  await phone.go(`/task-detail/${task}`);
  await phone.page.waitForURL(`**/tasks/*?focus=${task}`);

  await phone.go('/task-detail/gone');
  await phone.sees('Görev açılamadı');
  await phone.page.waitForURL('**/home');
});

scene('A note or checklist opens in its project, or by itself', { as }, async ({ phone, server }) => {
  const { notes, checklists } = server.ids;
  const inProject = checklists['Shopping for the test bakes'];
  await phone.go(`/resource-location/checklist/${inProject}`);
  await phone.page.waitForURL(`**/tasks/*?resource=checklist%3A${inProject}`);
  const loose = notes['Sourdough, the long way'];
  await phone.go(`/resource-location/note/${loose}`);
  await phone.page.waitForURL(`**/blank-note?id=${loose}`);
});

const due = new Date().toISOString();
const day = {
  people: [{ email: as }],
  projects: [
    { name: 'Shop', owner: as, tasks: [{ title: 'Bake', dueDate: due }], notes: [{ title: 'Prices' }] },
  ],
};

scene(
  'The drawings of a page that is open twice stay whole',
  { as, seed: day, route: '/home' },
  async ({ phone }) => {
    const openFromDrawer = async (name: string) => {
      await openDrawer(phone);
      await phone.tap(name);
      await phone.missesText(drawer);
    };
    await phone.sees('Nothing planned today,');
    await openFromDrawer('Calendar');
    await openFromDrawer('Home');
    await openFromDrawer('Calendar');
    await phone.tap('Task: Bake');
    await phone.page.waitForURL('**/tasks/*');
    await openFromDrawer('Calendar');
    // The mascot, and the ring around the day on two pages. With one id for both, a browser paints neither.
    const drawings = phone.page.locator('svg [id]');
    await expect.poll(() => drawings.count()).toBe(3);
    const ids = await drawings.evaluateAll((all) => all.map(({ id }) => id));
    expect(new Set(ids).size).toBe(3);
  },
);

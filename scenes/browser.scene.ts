import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { atRest } from './harness/fingers.ts';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';

const as = 'owner@example.com';
const computer = { mouse: true, width: 1280, height: 800 };
const seed = {
  people: [{ email: as }],
  projects: [{ name: 'Shop', owner: as, tasks: [{ title: 'Paint' }, { title: 'Sweep' }] }],
};

async function drag({ page }: Phone, text: string, by: { x?: number; y?: number }) {
  const { x: right = 0, y: down = 0 } = by;
  const box = (await page.getByText(text, { exact: true }).last().boundingBox())!;
  const [x, y] = [box.x + 20, box.y + box.height / 2];
  await page.mouse.move(x, y);
  // Sent together if the way is short: on a busy computer, it would take as long as a long press.
  const steps = Math.ceil(Math.hypot(right, down) / 16);
  const moved = Promise.all([page.mouse.down(), page.mouse.move(x + right, y + down, { steps })]);
  if (steps > 1) await moved;
  await Promise.all([moved, page.mouse.up()]);
}

scene('A wide window holds a phone, and a mouse is its finger', { as, seed, ...computer }, async (stage) => {
  const { phone, server } = stage;
  const { page } = phone;
  await phone.go(`/tasks/${server.ids.projects.Shop}`);
  await phone.sees('Sweep');
  await settle(page);

  await page.getByRole('button', { name: 'Open task menu' }).first().click();
  // The menu comes in from the side.
  await settle(page);
  const menu = (await page.getByRole('dialog').boundingBox())!;
  expect(menu).toMatchObject({ x: 425, width: 430 });
  const entry = (await page.getByText('Reminder', { exact: true }).last().boundingBox())!;
  expect(entry.x).toBeGreaterThan(menu.x);
  expect(entry.x + entry.width).toBeLessThan(menu.x + menu.width);
  await page.keyboard.press('Escape');
  await page.getByRole('dialog').waitFor({ state: 'detached' });

  await drag(phone, 'Paint', { x: -200 });
  await page.getByRole('button', { name: 'Delete' }).waitFor();
  await drag(phone, 'Sweep', { x: 5 });
  await page.getByRole('button', { name: 'Delete' }).waitFor({ state: 'detached' });

  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await page.getByText('Task', { exact: true }).last().click();
  await page.keyboard.type('Quick typing');
  await expect.poll(() => page.getByRole('textbox').last().inputValue()).toBe('Quick typing');
  await page.keyboard.press('Escape');
  await phone.sees("Don't save");
  await page.getByText("Don't save").last().click();

  const web = await server.signIn(as);
  await web.post('/api/tasks', { title: 'Dust', projectId: server.ids.projects.Shop });
  await drag(phone, 'Paint', { y: 250 });
  await phone.sees('Dust');
});

scene('Windows give way at once, and no first letter is lost', { as, seed, ...computer }, async (stage) => {
  const { phone, server } = stage;
  const { page } = phone;
  await phone.go(`/tasks/${server.ids.projects.Shop}`);
  await phone.sees('Sweep');
  await settle(page);

  const opener = page.getByRole('button', { name: 'Open task menu' }).first();
  await opener.click();
  await page.getByRole('dialog').waitFor();
  await page.keyboard.press('ArrowDown');
  await expect.poll(() => page.locator('[role="menuitem"]:focus').count()).toBe(1);
  await page.getByRole('menuitem', { name: /^Priority/ }).click();
  await page.getByRole('dialog', { name: 'Priority' }).waitFor();
  // The dialog is still opening.
  await page.keyboard.press('Escape');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  expect(await opener.evaluate((button) => button === document.activeElement)).toBe(true);

  await page.getByRole('button', { name: 'Search tasks' }).click();
  await page.keyboard.type('Two words');
  await expect.poll(() => page.getByRole('textbox').last().inputValue()).toBe('Two words');
  await page.keyboard.press('Escape');

  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await page.getByText('Checklist', { exact: true }).last().click();
  await page.keyboard.type('Long ');
  // The typing goes on after the server has created the list.
  await expect.poll(() => server.log()).toMatch(/200 GET .*\/checklists\/.*\/detail/);
  await page.keyboard.type('brush');
  await page.keyboard.press('Enter');
  const web = await server.signIn(as);
  const items = async () => (await web.get('/api/checklists?access=all')).body[0]?.items;
  await expect.poll(items).toMatchObject([{ text: 'Long brush' }]);
});

scene(
  '“Back” closes a window before it leaves the page',
  { as, seed, route: '/projects' },
  async ({ phone }) => {
    const { page } = phone;
    await phone.tap('Shop');
    await phone.sees('Sweep');
    await settle(page);
    const address = page.url();
    await phone.tap('Open task menu');
    await page.getByRole('menuitem', { name: /^Priority/ }).tap();
    await page.getByRole('dialog', { name: 'Priority' }).waitFor();
    await phone.goBack();
    await page.getByRole('dialog').waitFor({ state: 'detached' });
    await phone.sees('Sweep');
    await expect.poll(() => page.url()).toBe(address);
    await phone.goBack();
    await expect.poll(() => page.url()).toMatch(/\/projects$/);
    await phone.missesText('Sweep');
  },
);

scene(
  'A page that the browser keeps gives the database to the next',
  { as, seed, route: '/' },
  async (stage) => {
    const { phone, server } = stage;
    const { page } = phone;
    const tell = (event: 'pagehide' | 'pageshow') =>
      page.evaluate((name) => void dispatchEvent(new PageTransitionEvent(name, { persisted: true })), event);
    await phone.sees('Shop');
    await settle(page);
    await tell('pagehide');
    await phone.goOffline();
    const next = await page.context().newPage();
    await next.goto(`/tasks/${server.ids.projects.Shop}`);
    await next.getByText('Sweep').waitFor();
    await next.close();
    await Promise.all([page.waitForEvent('load'), tell('pageshow')]);
    await phone.sees('Shop');
  },
);

scene(
  'A page that an update has left without a screen’s file gets it with another try',
  { as, seed, route: '/home' },
  async ({ phone }) => {
    const { page } = phone;
    await settle(page);
    const files = /\/_expo\/.*\.js/;
    await page.route(files, (route) => route.fulfill({ status: 404 }));
    await phone.tap('See calendar');
    await phone.sees('Try again');
    const address = page.url();
    await page.route(address, () => {});
    await page.clock.install();
    const busy = page.locator('[aria-busy=true]', { hasText: 'Try again' });
    await phone.tap('Try again');
    await busy.waitFor();
    await page.clock.runFor(5000);
    await busy.waitFor({ state: 'detached' });
    await page.unroute(address);
    await page.unroute(files);
    await phone.tap('Try again');
    await phone.sees(/^\w+ 20\d\d$/);
  },
);

scene('A mouse moves a list that lies sideways', { as, ...computer, route: '/home' }, async ({ phone }) => {
  const { page } = phone;
  await page.getByRole('button', { name: 'Open menu' }).last().click();
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await (await atRest(page.getByRole('button', { name: 'Task', exact: true }))).click();
  const project = page.getByRole('button', { name: 'Website', exact: true });
  const place = async () => (await project.boundingBox())!.x;
  await settle(page);
  const before = await place();
  await drag(phone, 'Website', { x: -100 });
  await expect.poll(place).toBeLessThan(before - 60);
  expect(await project.getAttribute('aria-pressed')).not.toBe('true');
  await page.mouse.wheel(0, -200);
  await expect.poll(place).toBe(before);
});

const pressKey = async (
  { page }: Phone,
  role: Parameters<Page['getByRole']>[0],
  name: string,
  key: string,
) => {
  await page.getByRole(role, { name }).last().focus();
  await page.keyboard.press(key);
};

const trip = { fileName: 'Trip', owner: as, items: ['Tent', 'Map', 'Boots'] };
const withList = { ...seed, checklists: [trip] };

scene('Everything can be done on a keyboard', { seed: withList, route: '/', ...computer }, async (stage) => {
  const { phone, server, anotherPhone } = stage;
  await phone.sees('Welcome');
  await settle(phone.page);
  const box = phone.page.getByRole('checkbox').last();
  await pressKey(phone, 'checkbox', 'Remember', 'Space');
  await expect.poll(() => box.getAttribute('aria-checked')).toBe('true');
  await pressKey(phone, 'link', 'Sign up', 'Enter');
  await expect.poll(() => phone.page.url()).toContain('/register');

  const inside = await anotherPhone({ as, route: `/tasks/${server.ids.projects.Shop}`, ...computer });
  await inside.sees('Sweep');
  await settle(inside.page);
  await pressKey(inside, 'button', 'Open task menu', 'Enter');
  await pressKey(inside, 'menuitem', 'Date', 'Enter');
  const month = () =>
    inside.page
      .getByText(/^\w+ 20\d\d$/)
      .last()
      .textContent();
  const before = await month();
  await pressKey(inside, 'button', 'Next', 'Space');
  await expect.poll(month).not.toBe(before);
  await inside.page.keyboard.press('Escape');
  // What lies behind an open window takes no keys.
  await inside.page.getByRole('button', { name: 'Next' }).last().waitFor({ state: 'hidden' });
  await pressKey(inside, 'button', 'Sweep', 'Shift+F10');
  await pressKey(inside, 'button', 'Delete selected tasks', 'Enter');
  await pressKey(inside, 'button', 'Delete', 'Enter');
  await inside.missesText('Sweep');

  await inside.go(`/checklist?id=${server.ids.checklists.Trip}`);
  await inside.sees('Map');
  await settle(inside.page);
  await inside.page.getByRole('button', { name: 'Item actions' }).nth(1).focus();
  await inside.page.keyboard.press('Enter');
  await pressKey(inside, 'menuitem', 'Delete', 'Enter');
  await pressKey(inside, 'button', 'Delete', 'Enter');
  await inside.missesText('Map');
  await inside.page.keyboard.press('Tab');
  await expect.poll(() => inside.page.locator(':focus').textContent()).toBe('Boots');
});

scene('A photo is fetched once, and shown to nobody who is signed out', { as, seed }, async (stage) => {
  const { phone, server } = stage;
  const web = await server.signIn(as);
  const data = `data:image/svg+xml;base64,${btoa('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')}`;
  const { _id: id } = (await web.post('/api/notes', { title: 'Plan' })).body;
  const { url } = (await web.post('/api/files', { data, taskId: `note:${id}` })).body;
  // Another photo that takes long doesn't hold up this one.
  const slow = `/api/files/${'0'.repeat(24)}`;
  await server.control.trouble({ path: slow, delay: 20_000 });
  await web.put('/api/notes', { id, richContent: `<img src="${slow}"><img src="${url}">` });
  await web.patch('/api/users', { avatarUrl: url });
  const answers = async () => {
    const { requests } = await server.control.requests();
    return requests.filter(({ method, path }) => method === 'GET' && path.startsWith('/api/files'));
  };
  for (const path of ['/profile', '/profile?again=1']) {
    await phone.go(path);
    await phone.page.locator('img[src^="blob:"]').waitFor();
  }
  await phone.go(`/blank-note?id=${id}`);
  await phone.page.frameLocator('iframe').last().locator('img[src^="data:image/svg"]').waitFor();
  expect(await answers()).toMatchObject([
    { path: url, status: 200 },
    { path: slow, status: null },
  ]);
  expect(await phone.page.evaluate(async (path) => (await fetch(path)).status, url)).toBe(401);
});

import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';

const as = 'ada@example.org';
const route = '/projects';
const projects = ['Apples', 'Bread'].map((name) => ({ name, owner: as }));
const seed = { people: [{ email: as }], projects };

/** The middle of a card's name. */
async function placeOf(phone: Phone, name: string) {
  const box = (await phone.page.getByText(name, { exact: true }).boundingBox())!;
  return { x: Math.round(box.x + box.width / 2), y: Math.round(box.y + box.height / 2) };
}

scene('A card in the hand leaves the others where they are', { as, route, seed }, async ({ phone }) => {
  await phone.page.getByText('Bread', { exact: true }).tap({ trial: true });
  const apples = { ...(await placeOf(phone, 'Apples')), id: 0 };
  const bread = await placeOf(phone, 'Bread');
  const session = await phone.page.context().newCDPSession(phone.page);
  const fingers = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: (typeof apples)[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints });
  const rest = () => phone.wait(700);

  await fingers('touchStart', apples);
  await rest();
  // A second finger picks up no other card, and the list doesn't scroll past its end.
  await fingers('touchStart', apples, { ...bread, id: 1 });
  await rest();
  for (const y of [300, 600, 835])
    await fingers('touchMove', { ...apples, y }, { ...bread, y: y / 2, id: 1 });
  await expect.poll(async () => (await placeOf(phone, 'Apples')).y).toBeGreaterThan(800);
  await rest();
  expect(await placeOf(phone, 'Bread')).toEqual(bread);

  await fingers('touchEnd');
  await expect.poll(() => placeOf(phone, 'Apples')).toEqual({ x: apples.x, y: apples.y });
});

scene(
  'Of a long list every card comes in its order, and a hold selects one on a slow phone too',
  {
    as,
    route,
    seed: {
      ...seed,
      projects: Array.from({ length: 40 }, (_, index) => ({
        name: `Card ${index}`,
        owner: as,
        updatedAt: new Date(Date.UTC(2025, 0, 1, 0, -index)).toISOString(),
      })),
    },
  },
  async ({ phone }) => {
    const names = phone.page.getByText(/^Card \d+$/);
    const inOrder = Array.from({ length: 40 }, (_, index) => `Card ${index}`);
    await expect.poll(() => names.allTextContents()).toEqual(inOrder);
    const session = await phone.page.context().newCDPSession(phone.page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    // At the upper edge, the list scrolls under a card that is dragged.
    await phone.page.getByText('Card 12').evaluate((card) => card.scrollIntoView());
    await phone.hold('Card 12');
    await phone.wait(500);
    await phone.sees(/^1$/);
    await phone.page.keyboard.press('Escape');
    await phone.page.getByText(/^1$/).waitFor({ state: 'detached' });
  },
);

scene('Colours chosen without a connection are kept', { as, route, seed }, async ({ phone, server }) => {
  await phone.tap('Kart seçenekleri');
  await phone.tap('Workspace card appearance');
  await phone.tap('Forest');
  await phone.tap('Pick your own colors');
  await phone.tap('Plain');
  await phone.tap('Border');
  await phone.type('Color code', '#e85353');
  await phone.goOffline();
  await phone.tap('Save appearance');
  await phone.sees(/^The preference is safe on this device/);

  await phone.restart({ route });
  await phone.page.locator('stop[stop-color="#E85353"]').first().waitFor({ state: 'attached' });
  const web = await server.signIn(as);
  const saved = async () => (await web.get('/api/me/workspace-card-appearances')).body;
  await expect.poll(saved).toMatchObject({ data: [{ effect: 'border', colors: ['#E85353', '#84CC16'] }] });
});

scene(
  'A project in the archive says what is in it',
  {
    as,
    seed: { ...seed, projects: [{ name: 'Fair', owner: as, isArchived: true, tasks: [{ title: 'Tent' }] }] },
  },
  async ({ phone }) => {
    await phone.go('/profile/preferences');
    await phone.tap('Preview');
    await phone.go('/archive');
    await phone.sees('Tent');
  },
);

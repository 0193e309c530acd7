import { globSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import type { AxeResults } from 'axe-core';
import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';
import type { SceneServer } from './harness/server.ts';
import { ready } from './look/ready.ts';

const fromRoot = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));
const axe = readFileSync(fromRoot('node_modules/axe-core/axe.min.js'), 'utf8');
const signedOut = ['/', '/register', '/forgot-password'];

/** Every address of the app, with the first record of each kind where one is asked for. */
function addressesOf({ ids }: SceneServer): string[] {
  const [project, task, workspace] = [ids.projects, ids.tasks, ids.workspaces].map(firstOf);
  const [checklist, reminder, ticket] = [ids.checklists, ids.reminders, ids.supportRequests].map(firstOf);
  const records: Record<string, string> = {
    '/checklist': `/checklist?id=${checklist}`,
    '/checklist-item/[checklistId]/[itemId]': `/checklist-item/${checklist}/unknown`,
    '/profile/support/[id]': `/profile/support/${ticket}`,
    '/reminders/[id]': `/reminders/${reminder}`,
    '/resource-location/[type]/[id]': `/resource-location/project/${project}`,
    '/workspaces/[id]': `/workspaces/${workspace}`,
    '/workspaces/[id]/settings': `/workspaces/${workspace}/settings`,
  };
  return globSync('**/[!_+]*.tsx', { cwd: fromRoot('routes') }).map((file) => {
    const path = `/${file.replace(/\/?(index)?\.tsx$/, '')}`;
    return records[path] ?? path.replace('[taskId]', task!).replace('[id]', project!);
  });
}

const firstOf = (records: Record<string, string>) => Object.values(records)[0];

/** Rules that aren't checked: the design sets the colours, and some labels say more than is shown. */
const NOT_ASKED = ['color-contrast', 'label-content-name-mismatch'];

/** Leads the open app there, which takes less than a start. A window over the last page would stay: it needs one. */
async function open({ page }: Phone, address: string) {
  const isOpen = page.url() !== 'about:blank' && (await page.locator('[inert]').count()) === 0;
  if (isOpen) {
    await page.evaluate((next) => {
      history.pushState({}, '', next);
      dispatchEvent(new PopStateEvent('popstate', { state: {} }));
    }, address);
  } else {
    await page.goto(address);
    await page.evaluate(axe);
  }
}

/** What keeps somebody from using the screen with a screen reader or a keyboard. */
async function barriers(phone: Phone, address: string): Promise<string[]> {
  const { page } = phone;
  await open(phone, address);
  await ready(page, 3000);
  const { violations } = await page.evaluate(() =>
    (globalThis as unknown as { axe: { run(o: object): Promise<AxeResults> } }).axe.run({ iframes: false }),
  );
  return violations
    .filter(({ id, impact }) => ['critical', 'serious'].includes(impact!) && !NOT_ASKED.includes(id))
    .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${address} ${id} ${html}`));
}

async function lookAt(phone: Phone, addresses: string[]) {
  const found: string[] = [];
  for (const address of addresses) found.push(...(await barriers(phone, address)));
  expect(found).toEqual([]);
}

scene('Nobody is shut out before the sign-in', {}, ({ phone }) => lookAt(phone, signedOut));

// All screens together would take longer than a scene may.
const PARTS = 8;
for (let part = 0; part < PARTS; part += 1) {
  scene(
    `Nobody is shut out of any screen: part ${part + 1}`,
    { as: 'owner@example.com' },
    ({ phone, server }) => {
      const addresses = addressesOf(server).filter((address) => !signedOut.includes(address));
      expect(addresses.length).toBeGreaterThan(30);
      return lookAt(
        phone,
        addresses.filter((_, index) => index % PARTS === part),
      );
    },
  );
}

import { expect } from 'vitest';
import type { Seed } from '../../server/seed/types.ts';
import type { Phone } from '../harness/phone.ts';
import { scene } from '../harness/scene.ts';
import type { SceneServer } from '../harness/server.ts';
import { settle } from '../harness/settle.ts';

export const as = 'owner@example.com';
export const seed: Seed = {
  people: [{ email: as, fullName: 'Olivia' }],
  workspaces: [{ name: 'Bakery', members: { [as]: 'owner' } }],
  projects: [
    {
      name: 'Menu',
      owner: as,
      workspace: 'Bakery',
      tasks: [
        { title: 'Soup', messages: [{ from: as, text: 'Salt?', at: '2026-01-01T09:00:00.000Z' }] },
        { title: 'Bread', notes: [{ title: 'Plan', richContent: '<p>Early</p>' }] },
        { title: 'Cake', submittedBy: as, checklists: [{ fileName: 'Steps', items: ['Whisk'] }] },
      ],
    },
    { name: 'Shop', owner: as, workspace: 'Bakery', tasks: [{ title: 'Shelf' }] },
  ],
  supportRequests: [{ owner: as, subject: 'Bell', description: 'It rings twice.' }],
  checklists: [{ fileName: 'Trip', owner: as, items: [{ text: 'Tent', assignees: [as] }] }],
};

export type Route = (ids: SceneServer['ids']) => string;
export type Place = {
  route: Route;
  /** What is tapped until the field is open. */
  open: readonly (string | RegExp)[];
  /** Tapped twice after that. */
  twice?: string;
  /** The field's name, unless it has the focus. */
  field?: string;
  /** Pressed after writing. The app is left before the answer comes. */
  send?: string;
  /** What is tapped after the restart. Nothing, where the text shows or its field opens by itself. */
  reopen?: Place['open'];
};

/** A form shows what was written once it is opened again. */
export const form = (route: Route, field: string, ...open: Place['open']): Place => ({
  route,
  open,
  field,
  reopen: open,
});

export async function tapAll(phone: Phone, names: Place['open']) {
  await settle(phone.page);
  for (const name of names) await phone.tap(name);
}

/** How often a text shows on the page, in its fields too. */
export async function timesShown({ page }: Phone, text: string) {
  const fields = page.locator('input, textarea');
  const typed = await fields.evaluateAll((all) => all.map((field) => (field as HTMLInputElement).value));
  return [await page.locator('body').innerText(), ...typed].join('\n').split(text).length - 1;
}

/** Plays each place: what is written there and not yet sent is there once after the phone has ended the app. */
export function outlivesTheApp(places: Record<string, Place>): void {
  for (const [name, { route, open, twice, field, send, reopen = [] }] of Object.entries(places)) {
    scene(`${name} is there once after the phone has ended the app`, { as, seed }, async (stage) => {
      const { phone, server } = stage;
      await phone.go(route(server.ids));
      await tapAll(phone, open);
      if (twice) await phone.tapTwice(twice);
      if (field) await phone.type(field, 'Zebra');
      else await phone.page.locator('input:focus, textarea:focus').fill('Zebra');
      if (send) {
        await server.control.trouble({ method: 'POST', path: '/api/tasks', delay: 3000, times: 1 });
        await phone.tap(send);
      }
      // A change on its way has to join the queue first, which takes a while on a busy computer.
      await phone.leaveApp({ endsAfter: send ? 3000 : 1000 });
      await phone.restart({ route: route(server.ids) });
      await tapAll(phone, reopen);
      await expect.poll(() => timesShown(phone, 'Zebra')).toBe(1);
      await settle(phone.page);
      expect(await timesShown(phone, 'Zebra')).toBe(1);
    });
  }
}

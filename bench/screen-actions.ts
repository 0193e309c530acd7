import type { Page } from 'playwright-core';
import type { SceneServer } from '../scenes/harness/server.ts';
import { largeOwner, largeSeed } from '../server/large.ts';
import type { Seed } from '../server/seed/types.ts';
import type { fingerOf } from './finger.ts';

const numbers = (count: number) => Array.from({ length: count }, (_, index) => index + 1);
const LINE = 'What has to be thought of before the shop opens again.';

/** So many tenths of the large data set, with one checklist, note, chat and day of proportional length. */
export function seedOf(tenths: number): Seed {
  const now = Date.now();
  const seed = largeSeed(now, 'password');
  const part = <T>(records: readonly T[] = []) => records.slice(0, (records.length * tenths) / 10);
  const owner = largeOwner;
  const messages = numbers(100 * tenths).map((number) => ({
    from: owner,
    text: `Message ${number}`,
    at: new Date(now - (1000 * tenths - number) * 60_000).toISOString(),
  }));
  const today = numbers(4 * tenths).map((number) => ({
    title: `Today ${number}`,
    dueDate: new Date(now).toISOString(),
  }));
  return {
    ...seed,
    projects: [
      ...part(seed.projects),
      { name: 'Shop', owner, tasks: [{ title: 'Talk', messages }, ...today] },
    ],
    notes: [...part(seed.notes), { title: 'Long', owner, richContent: `<p>${LINE}</p>`.repeat(81 * tenths) }],
    checklists: [
      ...part(seed.checklists),
      { fileName: 'Long', owner, items: numbers(30 * tenths).map((number) => `Thing ${number}`) },
    ],
  };
}

export type ScreenAction = {
  name: string;
  route: (ids: SceneServer['ids']) => string;
  /** Prepares each measurement, and returns what is measured. */
  aim: (page: Page, finger: ReturnType<typeof fingerOf>) => Promise<() => Promise<unknown>>;
};

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

export const SCREEN_ACTIONS: ScreenAction[] = [
  {
    name: 'a tick in a checklist of 300 items',
    route: ({ checklists }) => `/checklist?id=${checklists.Long}`,
    aim: (page, finger) => finger.aimAt(page.getByRole('checkbox').first()),
  },
  {
    name: 'a key in a note of 50,000 characters',
    route: ({ notes }) => `/blank-note?id=${notes.Long}`,
    async aim(page) {
      await page.frameLocator('iframe').getByText(LINE).nth(3).tap();
      return () => page.keyboard.type('a');
    },
  },
  {
    name: 'a new message below 1,000',
    route: ({ tasks }) => `/chat/${tasks.Talk}?title=Talk`,
    async aim(page, finger) {
      await page.getByPlaceholder('Write a message').fill('Hello');
      return finger.aimAt(button(page, 'Send'));
    },
  },
  {
    name: 'opening home',
    route: () => '/reminders',
    async aim(page, finger) {
      if (new URL(page.url()).pathname === '/home') {
        await button(page, 'Open menu').first().tap();
        await button(page, 'Reminders').tap();
        // While it closes, the menu takes every tap.
        await button(page, 'Reminders').waitFor({ state: 'hidden' });
      }
      const tap = await finger.aimAt(button(page, 'Home').first());
      return () => tap().then(() => page.getByText('Recent updates').waitFor());
    },
  },
  {
    name: "turning the calendar's month",
    route: () => '/calendar',
    aim: (page, finger) => finger.aimAt(button(page, 'Next')),
  },
];

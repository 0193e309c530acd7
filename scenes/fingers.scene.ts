import { expect } from 'vitest';
import { fingers, touch } from './harness/fingers.ts';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';
import { atNoon, laterToday } from './steps/later-today.ts';

const [ada, bo] = ['ada@example.org', 'bo@example.org'];
const twelve = <T>(make: (number: number) => T) => Array.from({ length: 12 }, (_, index) => make(index + 1));
const at = new Date().toISOString();
const seed = {
  people: [{ email: ada }, { email: bo, fullName: 'Bo' }],
  notes: [{ title: 'Sketch', owner: ada }],
  projects: [
    {
      name: 'House',
      owner: ada,
      shares: { [bo]: ['view' as const] },
      tasks: twelve((task) => ({
        title: `Job ${task}`,
        dueDate: laterToday(),
        assignees: [ada],
        messages: twelve((message) => ({ from: bo, text: `Hello ${message}`, at, unreadBy: [ada] })),
        checklists: [{ fileName: `List ${task}`, items: twelve((item) => `Step ${item}`) }],
      })),
    },
  ],
};

scene(
  'A finger scrolls from rows that are swiped, and draws in any direction',
  { as: ada, seed, dark: true, height: 600, ...atNoon },
  async ({ phone, server }) => {
    const { page } = phone;
    const scrollsFrom = async (text: string | RegExp, y: number) => {
      const row = page.getByText(text, { exact: true }).filter({ visible: true }).first();
      await row.scrollIntoViewIfNeeded();
      await settle(page);
      const top = async () => (await row.boundingBox())?.y ?? 0;
      const before = await top();
      await touch(page, row, { by: { y } });
      const way = async () => Math.abs((await top()) - before);
      await expect.poll(way, { message: `${text} at ${page.url()}` }).toBeGreaterThan(50);
    };
    await phone.go('/home');
    await scrollsFrom('Job 1', -120);
    await phone.go('/notifications');
    await scrollsFrom(/Hello/, -120);
    await phone.go('/calendar');
    await scrollsFrom('15', -120);
    await phone.go(`/chat/${server.ids.tasks['Job 1']}?title=Job`);
    await scrollsFrom('Hello 12', 120);
    await phone.go(`/tasks/${server.ids.projects.House}`);
    await phone.tap('Job 1');
    await scrollsFrom('Step 3', -120);

    // Drawing to the right isn't the browser's way back.
    await phone.go(`/blank-note?id=${server.ids.notes.Sketch}`);
    await phone.tap('Switch to drawing mode');
    await settle(page);
    await fingers(
      page,
      [60, 120, 180, 240, 300].map((x) => ({ at: [{ x, y: 400 }] })),
    );
    await phone.tap('Switch to text mode');
    // What was drawn with the dark theme's light pen can be seen on the card, which is light there too.
    await phone.go('/notes');
    await page.locator('path[stroke="#25282D"]').waitFor({ state: 'attached' });
  },
);

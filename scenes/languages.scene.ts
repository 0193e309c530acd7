import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { password } from './harness/server.ts';

const as = 'ada@example.org';
const people = [{ email: as, fullName: 'Ada', password }];

scene(
  'On a Turkish phone the app becomes Polish at once, and stays so',
  { as, lang: 'tr', route: '/profile/preferences', seed: { people } },
  async ({ phone, server }) => {
    const route = '/profile/preferences';
    await phone.sees('Tercihler');
    await phone.tap('Lehçe');
    await phone.sees('Preferencje');
    expect(await phone.page.getByText(/Tercihler|Dil|PIN belirle/).count()).toBe(0);
    const reports = async () => (await server.log()).match(/PATCH \/api\/me\/preferences .*"pl"/g);
    await expect.poll(reports).toHaveLength(1);

    await phone.restart({ route });
    await phone.sees('Preferencje');

    await phone.page.evaluate(() => localStorage.setItem('@vemra/language', 'de'));
    await phone.restart({ route });
    await phone.sees('Preferences');
  },
);

const amounts = [1, 3, 5, 12, 22];
const projects = amounts.map((amount) => ({
  name: `Projekt ${amount}`,
  owner: as,
  tasks: Array.from({ length: amount }, (_, index) => ({ title: `Zadanie numer ${index + 1}` })),
}));

scene(
  'Counts take the form of their language',
  { as, lang: 'pl', seed: { people, projects }, route: '/api/health' },
  async (stage) => {
    const { phone, server } = stage;
    const view = `@vemra/project-card-view:${server.ids.people[as]}`;
    await phone.page.evaluate((key) => localStorage.setItem(key, 'summary'), view);
    await phone.restart({ route: '/projects' });
    for (const count of ['1 zadanie', '3 zadania', '5 zadań', '12 zadań', '22 zadania']) {
      await phone.page.getByText(count, { exact: true }).waitFor();
    }
  },
);

import { expect } from 'vitest';
import type { Seed } from '../server/seed/types.ts';
import { fingers } from './harness/fingers.ts';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';

const ada = 'ada@example.org';
const team = Array.from({ length: 50 }, (_, at) => ({
  email: `${at}@example.org`,
  fullName: `Worker ${at}`,
}));
const everybody = team.map(({ email }) => email);
const seed: Seed = {
  people: [{ email: ada, fullName: 'Ada' }, ...team],
  workspaces: [
    {
      name: 'Yard',
      members: { [ada]: 'owner', ...Object.fromEntries(everybody.map((one) => [one, 'member' as const])) },
    },
  ],
  projects: [
    {
      name: 'Ship',
      owner: ada,
      workspace: 'Yard',
      requireTaskApproval: true,
      assignees: everybody.slice(1),
      tasks: [
        {
          title: 'Hull',
          submittedBy: ada,
          checklists: [
            {
              fileName: 'Safety',
              completionMode: 'individual',
              assignees: everybody,
              items: ['Helmet', 'Gloves', 'Boots', 'Rope'].map((text) => ({ text, doneBy: everybody })),
            },
          ],
        },
      ],
    },
  ],
};

scene("Everybody's tick can be seen and sent back", { as: ada, seed }, async ({ phone, server }) => {
  const { page } = phone;
  await phone.go(`/checklist?id=${server.ids.checklists.Safety}`);
  await settle(page);
  // The names show below the first row, and above the last one.
  for (const [row, item] of ['Helmet', 'Rope'].entries()) {
    await phone.tap(page.getByLabel('Completed by 50 people').nth(row * 3));
    const top = async (text: string) => (await page.getByText(text, { exact: true }).last().boundingBox())!.y;
    const [name, list] = [await top('Worker 2'), await top(item)];
    await fingers(
      page,
      [0, 20, 40, 60].map((way) => ({ at: [{ x: 200, y: name - way }] })),
    );
    await expect.poll(() => top('Worker 2')).toBeLessThan(name - 20);
    expect(await top(item)).toBe(list);
    await phone.tap(page.getByLabel('Request changes').last());
    await phone.sees("Only this person's completion is undone");
    await phone.sees('Worker 49');
    await phone.tap('Close');
    await settle(page);
  }
});

scene('A project of many people is managed', { as: ada, seed }, async ({ phone, server }) => {
  const { page } = phone;
  const top = async (text: string) => (await page.getByText(text, { exact: true }).last().boundingBox())!.y;
  const scrollOn = () => page.getByText('Worker 25', { exact: true }).last().scrollIntoViewIfNeeded();
  await phone.go(`/project-admin/${server.ids.projects.Ship}`);
  await phone.tap('Project info');
  await phone.sees('Worker 25');
  // The sheet may still be coming up between the two.
  await expect.poll(async () => (await top('Activity')) - (await top('Members'))).toBeLessThan(400);
  expect(await page.getByText('Worker 49').count()).toBe(0);
  await scrollOn();
  await phone.sees('Worker 49');
  await phone.tap('Close');
  await phone.tap('Filter by person');
  await phone.sees('Worker 25');
  await scrollOn();
  await phone.tap('Worker 49');
  await phone.sees('Nothing matches the filter');
});

import { expect, test } from 'vitest';
import { startPhone } from '@/data/testing/phone';

const ADA = 'ada@example.org';
const BOB = 'bob@example.org';

test('a shared note of a task that the person does not see opens by itself, also if they have another task there', async () => {
  const phone = await startPhone({
    people: [{ email: ADA }, { email: BOB }],
    projects: [
      {
        name: 'Bathroom',
        owner: ADA,
        tasks: [
          { title: 'Pipes', assignees: [BOB], notes: [{ title: 'Sizes' }] },
          { title: 'Paint', notes: [{ title: 'Colours', shares: { [BOB]: ['view'] } }] },
        ],
      },
    ],
  });
  await phone.signIn(BOB);
  const { locateResource } = await import('./locate');
  const { Sizes, Colours } = phone.server.ids.notes;
  expect(await locateResource('note', Sizes!)).toMatchObject({ params: { resource: `note:${Sizes}` } });
  expect(await locateResource('note', Colours!)).toBe(`/blank-note?id=${Colours}`);
});

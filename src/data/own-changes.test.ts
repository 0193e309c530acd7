import { expect, test } from 'vitest';
import { withOwnChanges } from './own-changes';

test('only what was changed here is applied to the list that others have changed', () => {
  const before = ['ada', 'ben', 'cem'];
  // Here Ben was removed and Dora added; elsewhere Ada was removed, and Dora and Eli added.
  expect(withOwnChanges(before, ['ada', 'cem', 'dora'], ['ben', 'eli', 'cem', 'dora'])).toEqual([
    'eli',
    'cem',
    'dora',
  ]);
});

/*
 * Runs the two ordering functions one after the other, with the result of the first as the input
 * of the second, as `useScopedList` does.
 */
import { expect, test } from 'vitest';
import type { Project } from '@/data/records';
import { newestFirst, placedByHand } from './card-order';

const projects: Project[] = [
  { _id: 'undated', name: 'Isı' },
  { _id: 'old', name: 'Garden', updatedAt: '2024-01-01T00:00:00Z' },
  { _id: 'new', name: '', updatedAt: '2025-01-01T00:00:00Z' },
];
const ids = (list: readonly Project[]) => list.map(({ _id }) => _id).join(' ');

test('the pin beats the places made by hand, and these the time of the last change', () => {
  const newest = newestFirst(projects, 'old');
  expect(ids(newest)).toBe('old new undated');
  const placements = [
    { key: 'undated', position: 0 },
    { key: 'old', position: 2 },
  ];
  // The pinned `old` stays first despite its position 2, and `undated`, placed at 0, moves ahead
  // of `new`.
  expect(ids(placedByHand(newest, placements, 'old'))).toBe('old undated new');
});

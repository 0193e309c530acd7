import { expect, test } from 'vitest';
import type { Project } from '@/data/records';
import { lowerIn } from '@/i18n/letter-case';
import { findProjects } from './find-projects';

const projects: Project[] = [
  { _id: 'undated', name: 'Isı' },
  { _id: 'old', name: 'Garden', updatedAt: '2024-01-01T00:00:00Z' },
  { _id: 'new', name: '', updatedAt: '2025-01-01T00:00:00Z' },
];
const ids = (list: readonly Project[]) => list.map(({ _id }) => _id).join(' ');

test.each([
  ['tr', 'ISI', 'undated'],
  ['en', 'ISI', ''],
  ['en', ' FENCE', 'old'],
  ['en', '  ', ''],
] as const)('in %s, "%s" finds "%s"', (language, query, found) => {
  const titlesOf = (id: string) => (id === 'old' ? ['Paint the fence'] : []);
  const lower = (text: string) => lowerIn(language, text);
  expect(ids(findProjects(projects, { query, lower, titlesOf }))).toBe(found);
});

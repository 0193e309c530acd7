/*
 * Compares the screen files under `routes` with the list of known screens, so that a new screen
 * can't be left out unnoticed.
 */
import { readdirSync } from 'node:fs';
import { expect, test } from 'vitest';
import { isSignInPath } from '@/shell/sign-in-paths';
import { isKnownRoute } from './known-paths';

test('a link can open every screen but those for signing in', () => {
  const files = readdirSync('routes', { recursive: true, encoding: 'utf8' });
  const paths = files
    .filter((file) => file.endsWith('.tsx') && !/^[_+]/.test(file))
    .map((file) => `/${file.replace(/\.tsx$/, '').replace(/\/?index$/, '')}`)
    .filter((path) => !isSignInPath(path));
  // With an empty listing the next check would pass without testing anything.
  expect(paths.length).toBeGreaterThan(30);
  expect(paths.filter((path) => !isKnownRoute(path))).toEqual([]);
});

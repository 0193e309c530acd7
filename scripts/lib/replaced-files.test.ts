import { mkdirSync, mkdtempSync, readdirSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { keepReplacedFiles } from './replaced-files.mjs';

const LETTERS = [...'abcdefghijklmnopqrstuvwxyz'];
const fileOf = (letter: string) => `screen-${String(letter.charCodeAt(0)).padStart(32, '0')}.js`;

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'builds-'));
});
afterEach(() => rmSync(folder, { recursive: true }));

/** Puts a build with these screens in place of the last one, and returns the screens that can be loaded then. */
function build(day: number, screens: string) {
  const [present, fresh] = [join(folder, 'web'), join(folder, 'fresh')];
  mkdirSync(join(fresh, 'js'), { recursive: true });
  writeFileSync(join(fresh, 'index.html'), screens);
  for (const letter of screens) writeFileSync(join(fresh, 'js', fileOf(letter)), letter);
  keepReplacedFiles(present, fresh, day * 24 * 3_600_000);
  rmSync(present, { recursive: true, force: true });
  renameSync(fresh, present);
  const files = readdirSync(join(present, 'js'));
  return LETTERS.filter((letter) => files.includes(fileOf(letter))).join('');
}

test('screens stay for 30 days after they were last replaced, however long they were in use', () => {
  const builds: [day: number, screens: string, loadable: string][] = [
    [0, 'ab', 'ab'],
    [60, 'bc', 'abc'],
    [80, 'd', 'abcd'],
    [91, 'a', 'abcd'],
    [111, 'e', 'ade'],
    [140, 'f', 'aef'],
  ];
  for (const [day, screens, loadable] of builds) expect([day, build(day, screens)]).toEqual([day, loadable]);
});

test('of many builds in a short time only the newest stay, and a damaged list stops none', () => {
  for (const [at, letter] of LETTERS.entries()) build(at / 100, letter);
  expect(build(1, 'z')).toBe('fghijklmnopqrstuvwxyz');
  writeFileSync(join(folder, 'web/.replaced'), '{"js/scr');
  expect(build(2, 'a')).toBe('afghijklmnopqrstuvwxyz');
});

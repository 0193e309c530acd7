/*
 * Checks the draft functions of the editor and the colour helpers without rendering anything. Most
 * cases start with `draftOf`, apply one or more changes and compare the colours in use, the active
 * slot or the value to save. Each change returns a new draft, so one draft can serve as the start
 * of several cases.
 */
import { expect, test } from 'vitest';
import { COLOR_SCALE, hslToHex, previewColors } from './colors';
import * as editor from './editor';

const border = (...colors: string[]) => ({ effect: 'border', colors });
/**
 * Reduces a draft to what the user would see. `theme` is undefined if the colours match none.
 */
const lookOf = (draft: editor.AppearanceDraft) => ({
  effect: draft.effect,
  colors: editor.colorsInUse(draft),
  theme: editor.themeOf(draft)?.key,
});
/**
 * Written out instead of read from the themes, so a change to the first theme or to the defaults
 * shows up here.
 */
const AURORA = ['#7C5CFC', '#38C9D4', '#F08AB5'];

test.each([
  ['nothing chosen yet', null, { effect: 'shadow', colors: AURORA, theme: 'aurora' }],
  ['no decoration', { effect: 'none' }, { effect: 'none', colors: AURORA, theme: 'aurora' }],
  [
    'a theme',
    border('#16A34A', '#84CC16'),
    { effect: 'border', colors: ['#16A34A', '#84CC16'], theme: 'forest' },
  ],
  [
    'colours of one’s own',
    border('#E85353', '#4CA66A'),
    { effect: 'border', colors: ['#E85353', '#4CA66A'], theme: undefined },
  ],
])('Opens with %s', (_, value, look) => {
  expect(lookOf(editor.draftOf(value))).toEqual(look);
});

test('A removed colour comes back when one is added, unless it is in use by then', () => {
  const [first, second, third] = AURORA as [string, string, string];
  // Slot 1 goes while slot 2 is active, so the active index drops to 1 and still points at the
  // third colour.
  const removed = editor.withoutSlot({ ...editor.draftOf(null), active: 2 }, 1);
  expect([editor.colorsInUse(removed), removed.active]).toEqual([[first, third], 1]);

  // The colour that returns goes to the end, not to its old place, and becomes the active slot.
  const added = editor.withAddedSlot(removed);
  expect([editor.colorsInUse(added), added.active]).toEqual([[first, third, second], 2]);

  // The active slot 1 now holds the removed colour itself. Bringing it back would give a
  // duplicate, so the third colour, which was just overwritten, is added instead.
  const repeated = editor.withAddedSlot(editor.withActiveColor(removed, second));
  expect(editor.colorsInUse(repeated)).toEqual([first, second, third]);
});

test('Colours that are half typed or all equal can’t be saved', () => {
  // Spaces and letters that aren't hex digits are dropped and the rest is put in capitals, which
  // leaves four digits where a colour needs six.
  const typed = editor.withActiveColor(editor.draftOf(null), editor.typedColor('#7c xyz5c'));
  expect(editor.colorsInUse(typed)[0]).toBe('#7C5C');
  expect(editor.appearanceOf(typed)).toBeNull();
  expect(previewColors(editor.colorsInUse(typed))).toEqual(AURORA.slice(0, 2));

  // Gives the active slot the other slot's colour, written in lower case.
  const two = editor.draftOf(border('#16A34A', '#84CC16'));
  expect(editor.appearanceOf(editor.withActiveColor(two, '#84cc16'))).toBeNull();
});

test('The line keeps its edge when it is chosen again', () => {
  const top = { ...editor.draftOf(null), effect: 'accent_top' as const };
  // Picking the accent option hands over `accent_left`, but a line already at the top stays there.
  // The next case, starting from a shadow, takes the left edge as given.
  expect(editor.withEffect(top, 'accent_left').effect).toBe('accent_top');
  expect(editor.withEffect(editor.draftOf(null), 'accent_left').effect).toBe('accent_left');
});

test('Colours of the scale', () => {
  // For the first, the chroma is 0.92 × 0.88 = 0.8096 and the offset 0.46 - 0.4048 = 0.0552. Red
  // becomes 0.8648 × 255, rounded to 221 or DD, and the other two 14 or 0E. Without saturation all
  // channels equal the lightness: 0.86 × 255 rounds to 219, which is DB.
  expect([hslToHex(0, 88, 46), hslToHex(0, 0, 86), hslToHex(222, 88, 58)]).toEqual([
    '#DD0E0E',
    '#DBDBDB',
    '#366EF2',
  ]);
  // Six rows of one grey and 13 hues each.
  expect(COLOR_SCALE.flat()).toHaveLength(84);
});

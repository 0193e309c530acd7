import { expect, it } from 'vitest';
import { bodyState, sheetGeometry } from './search-rules';

it.each([
  [{ loading: true, query: 'a', results: [1] }, 'loading'],
  [{ query: '  ', results: [1], error: 'no' }, 'prompt'],
  [{ query: 'a', results: [1], error: 'no' }, 'rows'],
  [{ query: 'a', results: [], error: 'no' }, 'error'],
  [{ query: 'a', results: [], error: '' }, 'no-match'],
])('shows for %j the %s', (input, state) => {
  expect(bodyState(input)).toBe(state);
});

it.each([
  ['before the first layout', { height: 0 }, { below: 0 }],
  ['without a keyboard', {}, { below: 0, sheet: 672 }],
  ['on a keyboard 300 high', { keyboardTop: 500 }, { below: 300, sheet: 460 }],
  ['in a low area', { height: 220 }, { below: 0, sheet: 200 }],
])('sizes the sheet %s', (_, changed, expected) => {
  const area = { height: 800, top: 0, topInset: 24, keyboardTop: null };
  expect(sheetGeometry({ ...area, ...changed })).toEqual(expected);
});

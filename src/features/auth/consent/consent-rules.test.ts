import { expect, test } from 'vitest';
import { reachesEnd } from './reading';
import { piecesOf } from './rich-text';
import { consentOf } from './ticks';

test.each([
  { visible: 400, content: 1000, offset: 552, end: true },
  { visible: 400, content: 1000, offset: 551, end: false },
  { visible: 400, content: 448, offset: 0, end: true },
  { visible: 0, content: 30, offset: 0, end: false },
  { visible: 400, content: 0, offset: 0, end: false },
])('$visible of $content points from $offset on reach the end: $end', ({ visible, content, offset, end }) => {
  expect(reachesEnd(visible, content, offset)).toBe(end);
});

test('a tick holds only for the version that was read', () => {
  const page = { title: '', version: '', sections: [] };
  const set = (privacy: string) => ({
    versions: { privacy, terms: 't1' },
    documents: { privacy: page, terms: page },
  });
  const ticks = { privacy: 'p1', terms: 't1' };
  expect(consentOf(ticks, set('p1'))).toEqual({ privacy: 'p1', terms: 't1' });
  expect(consentOf(ticks, set('p2'))).toBeNull();
  expect(consentOf({ terms: 't1' }, set('p1'))).toBeNull();
  expect(consentOf(ticks, null)).toBeNull();
});

test('links stand between the plain pieces of a paragraph and stay on the web', () => {
  expect(piecesOf('See [this](/privacy) or [that](HTTPS://a.test/x).')).toEqual([
    { text: 'See ' },
    { text: 'this', url: 'http://server.test/privacy' },
    { text: ' or ' },
    { text: 'that', url: 'HTTPS://a.test/x' },
    { text: '.' },
  ]);
  expect(piecesOf('[run](javascript:x)')).toEqual([{ text: 'run', url: 'http://server.test/javascript:x' }]);
});

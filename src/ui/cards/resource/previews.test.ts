import { expect, test } from 'vitest';
import type { NoteStroke } from '@/data/records';
import { API_URL } from '@/platform/settings';
import { descriptionPreview } from '../task/description-preview';
import { drawingScale, strokePath } from './drawing';
import { previewImageUrls } from './image-urls';
import { plainNoteText } from './note-text';

test.each([
  ['<p>Flour &lt; 2&nbsp;kg &amp; salt</p>', 'Flour < 2 kg & salt'],
  ['<b>&amp;lt;&#8364;&#x20AC;&odd;</b>', '&lt;€€&odd;'],
  ['<div><br></div>', ''],
  [undefined, ''],
])('The text of %s', (html, text) => {
  expect(plainNoteText(html)).toBe(text);
});

test('Images come from the text, the note and its items, each once, and two at most', () => {
  const file = '/api/files/0123456789abcdef01234567';
  const note = {
    richContent: `<IMG alt="" SRC='${file}'><img src="https://x.org/a.png?a=1&amp;b=2">`,
    images: [{ _id: '0123456789abcdef01234567' }],
  };
  const own = API_URL + file;
  expect(previewImageUrls(note, 'note')).toEqual([own, 'https://x.org/a.png?a=1&b=2']);
  expect(previewImageUrls({ ...note, items: [{ images: [file, 'data:,'] }] }, 'checklist')).toEqual([
    own,
    'data:,',
  ]);
});

test('A drawing is shrunk into its frame, never enlarged', () => {
  const stroke = {
    points: [
      { x: 0, y: 10 },
      { x: '84', y: Number.NaN },
    ],
  } as unknown as NoteStroke;
  expect(strokePath(stroke)).toBe('M0 10L84 0');
  expect(strokePath({ ...stroke, points: [{ x: 5, y: 1e39 }] })).toBe('M5 0');
  expect(drawingScale([stroke], 50, 52)).toBe(0.5);
  expect(drawingScale([stroke], 500, 520)).toBe(1);
});

test('A task shows its first lines, and no addresses of images', () => {
  const blocks = [
    { type: 'text', text: ' ' },
    { type: 'image', text: 'https://x.org/a.png' },
    { type: 'check', text: ' Butter ', done: true },
    { type: 'check', text: 'Eggs', done: false },
    { type: 'text', text: 'Bake' },
    { type: 'text', text: 'Cool' },
  ];
  expect(descriptionPreview(`__DESCV4__${JSON.stringify({ blocks })}`)).toBe('✓ Butter\n□ Eggs\nBake');
  expect(descriptionPreview('  Call the mill ')).toBe('Call the mill');
  expect(descriptionPreview(undefined)).toBe('');
});

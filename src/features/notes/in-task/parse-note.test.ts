import { expect, test } from 'vitest';
import { imagesAfter } from '../rules/images';
import { noteBody, parseNote } from './parse-note';

const image = (id: string, more = '') => `<img src="/api/files/${id}"${more}><p></p>`;
const [A, B] = ['a'.repeat(24), 'b'.repeat(24)];

test.each([
  ['<p></p>', '', [], true],
  ['<p>a</p> <p>b</p>', 'a\nb', [], true],
  [
    `<h1>a</h1><p><b>b</b></p>${image(A, ' width="80"')}`,
    '# a\n\n**b**',
    [{ src: `/api/files/${A}`, width: '80' }],
    true,
  ],
  ['<table><tr><td>a</td></tr></table><p>b</p>', 'ab', [], false],
  [`<p>a</p>${image(A)}<p>b</p>`, 'a\nb', [{ src: `/api/files/${A}` }], false],
])('%s is read as %j', (html, text, images, editable) => {
  expect(parseNote(html)).toEqual({ text, images, editable });
});

test.each([
  ['a < b\n\n"c"', '<p>a &lt; b</p><p></p><p>&quot;c&quot;</p>'],
  ['**Hi** <br>', '<p><strong>Hi</strong> &lt;br&gt;</p>'],
])('%j is saved as %s, with the photos behind it', (text, html) => {
  const images = [{ src: `/api/files/${A}`, width: '80' }];
  expect(noteBody(text, images)).toBe(html + image(A, ' width="80"'));
});

test('A photo leaves the list of its note with the text, and comes back with it', () => {
  const [with2, with1] = [image(A) + image(B), image(B)];
  const images = [`/api/files/${A}`, `/api/files/${B}`, '/api/files/elsewhere'];
  const without = imagesAfter(images, with2, with1);
  expect(without).toEqual(images.slice(1));
  expect(imagesAfter(without, with1, with2)).toEqual([...without, images[0]]);
  expect(imagesAfter(images, with2, `${with2}<p>x</p>`)).toBe(images);
});

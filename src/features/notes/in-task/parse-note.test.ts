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
  expect(parseNote(html)).toMatchObject({ text, images, editable });
});

test.each([
  ['a < b\n\n"c"', '<p>a &lt; b</p><p></p><p>&quot;c&quot;</p>'],
  ['**Hi** <br>', '<p><strong>Hi</strong> &lt;br&gt;</p>'],
])('%j is saved as %s, with the photos behind it', (text, html) => {
  const images = [{ src: `/api/files/${A}`, width: '80' }];
  expect(noteBody({ text, images, isFormatted: false })).toBe(html + image(A, ' width="80"'));
});

test.each([
  '<p>See <a href="https://a.b/map">the map</a> today</p>',
  '<p><del>12</del> <em>a</em>b</p>',
  '<h1>Boards</h1>\n<p>2*30 and 4*50 cm, 9~12 and 14~18</p>',
  '<pre><code class="language-bell">ring\n</code></pre>',
  '<ul>\n<li>Call <strong>Ben</strong>, then <em>An</em>na</li>\n</ul>',
])('%s stays as it is when one writes on in its task', (html) => {
  const note = parseNote(html);
  expect(note.editable).toBe(true);
  expect(noteBody(note)).toBe(html);
});

test.each([
  ['<p>- 5 degrees</p>', false],
  ['<p>2024. was a good year</p>', false],
  ['<p>__init__</p>', true],
  ['<ul><li><p>a</p><ul><li><p>b</p></li></ul><p>c</p></li></ul>', false],
  ['<ol><li><p>a</p></li></ol><ol><li><p>b</p></li></ol>', true],
  ['<h2></h2><ul><li><p> a</p></li></ul><blockquote><p></p><p>b</p></blockquote>', true],
  ['<p>a</p><p><strong><em>b</em></strong><i> c</i> https://a.b</p><ul><li><p>d</p></li></ul>', true],
])('Below a heading, %s can be written in its task: %j', (html, editable) => {
  expect(parseNote(`<h1>x</h1>${html}`).editable).toBe(editable);
});

test('A photo leaves the list of its note with the text, and comes back with it', () => {
  const [with2, with1] = [image(A) + image(B), image(B)];
  const images = [`/api/files/${A}`, `/api/files/${B}`, '/api/files/elsewhere'];
  const without = imagesAfter(images, with2, with1);
  expect(without).toEqual(images.slice(1));
  expect(imagesAfter(without, with1, with2)).toEqual([...without, images[0]]);
  expect(imagesAfter(images, with2, `${with2}<p>x</p>`)).toBe(images);
});

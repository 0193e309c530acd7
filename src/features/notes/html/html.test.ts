import { expect, test } from 'vitest';
import { changedBlockSelectors } from './changed-blocks';
import { formatMarkdownHtml } from './format-typed';
import { htmlToMarkdown } from './html-to-markdown';
import { containsMarkdown, markdownToHtml } from './markdown';
import { markdownToNoteHtml } from './note-html';
import { decodeEntities, hasAttr, parseHtml, textOf } from './parse';

test('Broken HTML is read as far as it goes', () => {
  expect(parseHtml('<p>a<b>b</p>c<br/>d 1 < 2</span><!-- x --><a title="1 > 0">e</a>').children).toEqual([
    { tag: 'p', attrs: '', children: [{ text: 'a' }, { tag: 'b', attrs: '', children: [{ text: 'b' }] }] },
    { text: 'c' },
    { tag: 'br', attrs: '/', children: [] },
    { text: 'd 1 ' },
    { text: '<' },
    { text: ' 2' },
    { tag: 'a', attrs: ' title="1 > 0"', children: [{ text: 'e' }] },
  ]);
  expect(decodeEntities('&amp;lt; &#x27;&nbsp;&eacute;')).toBe("&lt; ' &eacute;");
  expect(hasAttr(' data-checked="false"', 'checked')).toBe(true);
  expect(textOf(parseHtml('a<br>b<i>c</i>'))).toBe('a\nbc');
  expect(htmlToMarkdown(`${'<span>'.repeat(10_000)}deep`)).toBe('deep');
});

test('Changed lines are found in their blocks, and in their items', () => {
  const note = '<p>Milk</p><ul><li>Bread</li><li><p>Old  cheese</p><ul><li>Salt</li></ul></li></ul>';
  const found = (...lines: string[]) => changedBlockSelectors(note, new Set(lines));
  expect(found('Milk', 'Old cheese')).toEqual([
    '.ProseMirror > :nth-child(1)',
    '.ProseMirror > :nth-child(2) > li:nth-child(2)',
  ]);
  expect([...found('Salt'), ...found()]).toEqual([]);
});

test.each([
  ['2 * 3 * 4', true],
  ['2 * 3', false],
  ['-5 degrees', false],
  ['2.5 cups', false],
  ['a\n---\nb', true],
  ['a\n1. b', true],
  [' ', false],
])('Whether %j is markdown: %j', (text, is) => expect(containsMarkdown(text)).toBe(is));

test.each([
  ['**x** <b>y</b> [z](javascript:alert(1))', '<p><strong>x</strong> &lt;b&gt;y&lt;/b&gt; z</p>'],
  ['[z](<java script:x>) [a](//x.y) [b](#top)', '<p>z a <a href="#top">b</a></p>'],
  ['![seen](data:image/png;base64,x) &lt;', '<p>seen &amp;lt;</p>'],
  ['<div onclick="x">\n[a]: b', '<p>&lt;div onclick=&quot;x&quot;&gt;<br>[a]: b</p>'],
  ['', '<p></p>'],
  ['```ring the bell\ntwice', '<pre><code>ring the bell\ntwice\n</code></pre>'],
  ['|a|\n|-|\n|b|c|', '<p>|a|<br>|-|<br>|b|c|</p>'],
  ['```bell', '<pre><code>bell\n</code></pre>'],
  ['**\\\\srv\\_old** D:\\_new\\\n5\\* x*', '<p><strong>\\\\srv\\_old</strong> D:\\_new\\<br>5* x*</p>'],
  ['- 2*30 and *4*50 cm*', '<ul>\n<li>2*30 and <em>4*50 cm</em></li>\n</ul>'],
  ['1. a\n\n2. b\nText', '<ol>\n<li><p>a</p>\n</li>\n<li><p>b</p>\n</li>\n</ol>\n<p>Text</p>'],
  ['1. a\n3. b\n---\n- 5\n+ 2', '<p>1. a</p><p>3. b</p>\n<hr>\n<p>- 5</p><p>+ 2</p>'],
])('Pasted %j becomes %j', (markdown, html) => expect(markdownToHtml(markdown)).toBe(html));

test.each([
  ['<p>a</p><img src="x"><p></p>', '<p>a</p><img src="x"><p></p>'],
  ['<p>words</p><p>- a</p>', '<p>words</p>\n<ul>\n<li>a</li>\n</ul>'],
  [
    '<h1>A</h1><p><em>b</em> **c**</p><p>**d** &lt;i&gt;</p><p></p>',
    '<h1>A</h1><p><em>b</em> **c**</p><p><strong>d</strong> &lt;i&gt;</p><p></p>',
  ],
  [
    '<ul><li><p>**a**</p></li></ul><img src="x"><p></p><p># B</p>',
    '<ul><li><p>**a**</p></li></ul><img src="x"><p></p><h1>B</h1>',
  ],
])('Only markdown in plain paragraphs of %s is formatted', (typed, formatted) => {
  expect(formatMarkdownHtml(typed)).toBe(formatted);
});

const TICKED =
  '<ul data-type="taskList"><li data-type="taskItem" data-checked="true"><label>' +
  '<input type="checkbox" checked="checked"><span></span></label><div><p>milk</p></div></li></ul>';

test.each([
  ['<p>a</p><p>b</p><p></p><p>c</p>', 'a\nb\n\nc', '<p>a<br>b</p>\n<p></p>\n<p>c</p>'],
  [TICKED, '- [x] milk', TICKED],
  ['<h2>T</h2><p>x<em> b </em></p>', '## T\n\nx *b*', '<h2>T</h2>\n<p>x <em>b</em></p>'],
  ['<ol start="9"><li>a</li><li>b<ul><li>c</li></ul></li></ol>', '9. a\n10. b\n    - c', null],
  ['<ul><li><p>a</p><p>b</p></li></ul><p></p><p>c</p>', '- a\n  b\n\n\nc', null],
  ['<blockquote><p>a</p><p></p><p>b</p></blockquote>', '> a\n>\n> b', null],
  ['<p>&lt;br&gt; &amp;lt;</p>', '<br> &lt;', '<p>&lt;br&gt; &amp;lt;</p>'],
  ['<p><a href="https://a.b/?x=1&amp;y=(2">w</a></p>', '[w](<https://a.b/?x=1&y=(2>)', null],
  ['<p></p>', '', '<p></p>'],
])('%s is written as %j, and back', (html, markdown, back) => {
  expect(htmlToMarkdown(html)).toBe(markdown);
  if (back) expect(markdownToNoteHtml(markdown)).toBe(back);
});

test.each([
  ['**Keys**\n1. a\n3. b', '<p><strong>Keys</strong></p>\n<p>1. a</p><p>3. b</p>'],
  ['31. a\n1. b\n\n007. c', '<p>31. a</p><p>1. b</p>\n<p></p>\n<p>007. c</p>'],
  ['- 50 **a**\n+ 200 b', '<p>- 50 <strong>a</strong></p><p>+ 200 b</p>'],
  ['Bread 5\n---\nTotal', '<p>Bread 5</p>\n<hr data-tight>\n<p data-tight>Total</p>'],
  ['\n**a**\n\n\nb', '<p></p>\n<p><strong>a</strong></p>\n<p></p>\n<p></p>\n<p>b</p>'],
  ['- a\nb\n\n- c\n\n\nd', null],
  ['* a\n  - b\n\n1. c\n\n2. d', null],
  ['- [x] a\n- [ ]\n+ b', null],
  ['> a\n>\n> b\nc', null],
  ['_a_ __init__.py ~5~ 5\\*3', '<p>_a_ __init__.py ~5~ 5\\*3</p>'],
  ['**a** [b](c "d")\n**e**', '<p>**a** [b](c &quot;d&quot;)<br><strong>e</strong></p>'],
  ['https://a.b/c www.a.b, a@b.c', null],
  ['` a ` `b`', '<p><code> a </code> <code>b</code></p>'],
  ['# a #\n    1) *b*\n\t`c`\n***', null],
  ['```\n- a\n\n+ b\n```\n```', null],
])('%j opens again as it was typed', (typed, html) => {
  const written = markdownToNoteHtml(typed);
  if (html) expect(written).toBe(html);
  expect(htmlToMarkdown(written)).toBe(typed);
});

test.each(['<u>a</u>', '<span style="color: red">a</span>', '<table></table>', '<ul><li>a<img></li></ul>'])(
  'Markdown has no words for %s',
  (html) => expect(htmlToMarkdown(html)).toBeNull(),
);

test('Signs without a partner stay signs once there are thousands: looking for partners would stop the app', () => {
  expect(markdownToNoteHtml('**a** '.repeat(400))).toContain('<strong>a</strong></p>');
  expect(markdownToNoteHtml(`${'*a '.repeat(3000)}**b**`)).toBe(`<p>${'*a '.repeat(3000)}**b**</p>`);
});

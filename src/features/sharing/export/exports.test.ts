/*
 * Checks the exports from source data to finished output. Sources go through `buildSharePayload`,
 * and the payload is then rendered as text, laid out as a picture or built into the HTML page.
 * Rich text is also tested by itself, for its paragraphs and its speed. English texts come from
 * the fixture's `t`, so the expected strings depend on that dictionary.
 */
import { describe, expect, test } from 'vitest';
import { encodeDescription } from '@/data/task-description';
import type { Paragraph } from '@/platform/drawing-surface';
import { t } from './fixture';
import { buildSharePdfHtml } from './page/pdf-page';
import { buildSharePayload, richTextToBlocks, type ShareOptions } from './payload';
import { layoutPicture } from './picture/layout';
import { pictureContent } from './picture/paragraphs';
import type { ShareSource } from './source/types';
import { renderShareText } from './text';

const options = { t, locale: 'en' };

/**
 * Covers the cases a project has to tell apart: a done task, an open subtask whose parent is given
 * as an object, an open task without subtasks, and an archived one that must not appear.
 */
const launch: ShareSource = {
  project: { _id: 'p1', name: 'Launch' },
  tasks: [
    { _id: 'a', title: 'Plan', status: 'done' },
    { _id: 'b', title: 'Draft', status: 'todo', parentId: { _id: 'a' } },
    { _id: 'c', title: 'Ship', status: 'doing' },
    { _id: 'd', title: 'Old', isArchived: true },
  ],
};

const textOf = (source: ShareSource, more: Partial<ShareOptions> = {}) =>
  renderShareText(buildSharePayload('project', source, { ...options, ...more }));

describe('text', () => {
  test('shows the tasks of a project, done ones struck, and where to find it', () => {
    const address = 'http://server.test/dashboard/project-notes/p1';
    // Draft stands beneath Plan because of its `parentId`, and Old is missing. No `publicUrl` is
    // given, so the address is that of the project's own page.
    expect(textOf(launch)).toBe(`*Launch*\n\n*~Plan~*\n   • Draft\n\n*Ship*\n\n— TenvoLis\n${address}`);
  });

  test('leaves out what is hidden, with all that belongs to it', () => {
    const publicUrl = 'https://x.test/s/1';
    // Hiding completed tasks removes Plan and with it Draft, though Draft is still open. Excluding
    // `task:c` removes Ship, so only the empty label is left. The public address takes the place
    // of the project's page.
    const rest = textOf(launch, { publicUrl, hideCompleted: true, excluded: new Set(['task:c']) });
    expect(rest).toBe(`*Launch*\n\n_No tasks yet_\n\n— TenvoLis\n${publicUrl}`);
  });

  test('gives a description its lines, whatever form it is stored in', () => {
    // One block for each rule: double spaces shrink to one, a check item shows its text without
    // its state, and an image leaves no line.
    const blocks = [
      { type: 'text', text: 'Read  it' },
      { type: 'check', text: 'Sign < 3', done: true },
      { type: 'image', text: '/api/files/1' },
    ];
    const linked = [{ type: 'note' as const, title: 'Idea', richContent: '<h2>Big</h2><p>Small</p>' }];
    const task = (description: string) => ({
      task: {
        _id: 't',
        title: 'Pay',
        status: 'doing',
        priority: 'onhold',
        dueDate: '2026-03-05',
        description,
      },
      projectId: 'p1',
      linked,
    });
    // The same task is tested with two stored forms: encoded blocks here, and HTML further down.
    const stored = encodeDescription({ blocks: blocks as Parameters<typeof encodeDescription>[0]['blocks'] });
    const payload = buildSharePayload('task', task(stored), options);
    expect(renderShareText(payload)).toBe(
      '*Pay*\n_In progress · onhold · Due March 5, 2026_\n\nRead it\nSign < 3\n\n*Idea*\n*Big*\nSmall\n\n' +
        '— TenvoLis\nhttp://server.test/dashboard/project-notes/p1?task=t',
    );
    // The keys are what a user's exclusions refer to; a linked entry is known by its position,
    // hence `link:0`.
    expect(payload.parts.map((part) => [part.key, part.label])).toEqual([
      ['description', 'Description'],
      ['link:0', 'Idea'],
    ]);
    // `&amp;lt;` first becomes `&lt;` and then `<`. The number 9999999999 lies above the last code
    // point, so that reference has to stay as written instead of throwing.
    const plain = buildSharePayload('task', task('<p>One<br>two &amp;lt; &#9999999999;</p>'), options);
    expect(plain.sections?.[0]).toEqual({ body: 'One two < &#9999999999;' });
  });
});

// Pairs of HTML and expected paragraphs. `İ` grows to two code units when lower-cased, so
// positions taken from a lower-cased copy would not fit the original. `preview` must not pass for
// `p` or `pre`. Inline tags join words without a space, while list items and the paragraphs in
// table cells each start a new entry.
test.each([
  ['', []],
  ['<p> </p>', []],
  ['No tags', [{ text: 'No tags' }]],
  [
    '<H2>İlk</H2><p>a&nbsp;<b>b</b><br/>c</p><preview>x</preview>',
    [
      { text: 'İlk', heading: true },
      { text: 'a b c', heading: false },
    ],
  ],
  [
    `<li data-checked="true"><p>in</p></li><li data-checked='false'>out</li><li>plain</li>`,
    [{ text: '✓ in' }, { text: '○ out' }, { text: '• plain' }],
  ],
  [
    '<ul><li><p>Sky<b>blue</b>, <EM>now</EM>.</p><ol><li>in</li></ol><p>after</p></li><li>next</li></ul>',
    [{ text: '• Skyblue, now.' }, { text: '• in' }, { text: 'after', heading: false }, { text: '• next' }],
  ],
  [
    '<table><thead><tr><th>Item</th><th></th></tr></thead><tr><td><b>Bread</b> 2</td><td align="right">3.20</td></tr>' +
      '<tr><td>\n<p>10</p><p>5</p></td><td colspan="2"><ul><li data-checked="true"><p>in</p></li></ul></td></tr></table>',
    [...['Item', 'Bread 2', '3.20', '10', '5'].map((text) => ({ text, heading: false })), { text: '✓ in' }],
  ],
])('the paragraphs of %j', (html, blocks) => {
  // `toEqual` ignores properties that are undefined, so list entries may lack `heading` or carry
  // it as undefined.
  expect(richTextToBlocks(html)).toEqual(blocks);
});

test('a broken note takes no longer to read than others, whatever its length', () => {
  // Measures one run in milliseconds; the result of the call does not matter.
  const timeOf = (html: string) => {
    const start = performance.now();
    richTextToBlocks(html);
    return performance.now() - start;
  };
  // The quickest of five runs counts, which keeps chance pauses out of the comparison.
  const fastest = (html: string) => Math.min(...Array.from({ length: 5 }, () => timeOf(html)));
  // Both inputs are 50,000 characters long: 12,500 × 4 and 6,250 × 8. The factor of 20 leaves room
  // for noise, yet a reader that searched the rest of the text again at each unclosed tag would be
  // likely to exceed it.
  expect(fastest('<p><'.repeat(12_500))).toBeLessThan(20 * fastest('<p>a</p>'.repeat(6250)));
});

describe('picture', () => {
  /** A surface on which each text takes one line. */
  const measure = ({ text, size }: Paragraph) => ({ lines: [text], height: size * 1.21 });
  const pictureOf = (count: number) => {
    // Only the first row is done, so both states are drawn.
    const items = Array.from({ length: count }, (_, i) => ({ text: `Item ${i}`, done: i === 0 }));
    const payload = buildSharePayload(
      'checklist',
      { checklist: { _id: 'c', fileName: 'List' }, items },
      options,
    );
    const content = pictureContent(payload);
    const picture = layoutPicture(payload, content, content.paragraphs.map(measure));
    // Flattened in drawing order, which lets a test ask for the last line.
    const texts = picture.shapes.flatMap((shape) => (shape.draw === 'text' ? shape.lines : []));
    // The title `List` and the line with the missing count don't begin with `Item`, so only rows
    // are counted.
    return { ...picture, texts, drawn: texts.filter((text) => text.startsWith('Item')).length };
  };

  test.each([
    [2, 720, 2],
    [15, 1341, 15],
  ])('%i rows fit into a height of %i', (count, height, drawn) => {
    expect(pictureOf(count)).toMatchObject({ width: 1080, height, drawn });
  });

  test.each([60, 1000])('of %i rows, the last line counts those that are missing', (count) => {
    const { height, texts, drawn } = pictureOf(count);
    // Both counts end at the same height: 1920 is where the picture stops growing.
    expect(height).toBe(1920);
    expect(drawn).toBeGreaterThan(15);
    // Rows drawn and rows reported must add up: with 40 of 60 drawn, the line would read `+20
    // more`.
    expect(texts.at(-1)).toBe(`+${count - drawn} more`);
  });
});

describe('page', () => {
  test('keeps what the note editor writes, and nothing that could run or would not load', async () => {
    // Mixes what must stay with what must go: an allowed colour next to a forbidden `position`, a
    // script tag split by another one, a `javascript:` link, an image that needs a sign-in, one
    // without a scheme, and one whose handler goes while the image stays.
    const richContent =
      '<p>Hi <span style="color: #ff0000; position: fixed">red</span></p><scr<script></script>ipt>x()</script>' +
      '<svg/onload=x()><a href="javascript:x()">go</a><img src="https://a.test/api/files/1"><img src="//a.test/b">' +
      '<img src="https://a.test/b.png" onerror="x()"><ul><li data-checked="true"><label><input type="checkbox" checked>' +
      '<span></span></label><div><p>Done</p></div></li></ul>';
    const payload = buildSharePayload('note', { note: { _id: 'n', title: '<b>"A" & B' } }, options);
    // `rawHtml` is added by hand because the payload built for a note holds only its paragraphs.
    const html = await buildSharePdfHtml({ ...payload, rawHtml: richContent }, { logoDataUri: 'data:x' });
    // Looks only at what follows the title tag. The logo before it is an image too and would upset
    // the count below.
    const [, content] = html.split('<h1');
    expect(content).toContain('&lt;b&gt;&quot;A&quot; &amp; B</h1>');
    expect(content).toContain('<span style="color:#ff0000">red</span>');
    // The checkbox and its label vanish; the state survives in `data-checked`.
    expect(content).toContain('<li data-checked="true"><span></span><div><p>Done</p></div></li>');
    expect(content?.match(/<img[^>]*>/g)).toEqual(['<img src="https://a.test/b.png" />']);
    expect(content).not.toMatch(/<script|<svg|onload|javascript:/);
  });

  test('says that a note without content is empty', async () => {
    // With an empty `rawHtml` and no paragraphs, the page falls back to the empty label.
    const payload = buildSharePayload('note', { note: {} }, options);
    expect(await buildSharePdfHtml({ ...payload, rawHtml: '' })).toContain(
      'class="empty">This note is empty</p>',
    );
  });
});

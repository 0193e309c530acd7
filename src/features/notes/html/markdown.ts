import {
  type HooksObject,
  Marked,
  type RendererObject,
  type TokenizerAndRendererExtension,
  type TokenizerObject,
  type Tokens,
} from 'marked';
import { escapeHtml, escapeLine } from './escape';
import { isImageTarget, isLinkTarget } from './targets';
import { lines, listUpTo, quote } from './typed-lists';

const MARKS = [
  /^#{1,6}\s/m,
  /\*\*[^*]+\*\*/,
  /(?:^|\s)\*[^*]+\*(?=\s|$)/,
  /^[-*+]\s/m,
  /^\d+\.\s/m,
  /^>\s/m,
  /```[\s\S]*?```/,
  /`[^`]+`/,
  /^\|.+\|.+\|/m,
  /^---$/m,
];

export const containsMarkdown = (text: unknown): boolean =>
  typeof text === 'string' && text.trim() !== '' && MARKS.some((mark) => mark.test(text));

const title = (text: string | null | undefined) => (text ? ` title="${escapeHtml(text)}"` : '');

const output: RendererObject = {
  text(text) {
    return 'tokens' in text && text.tokens ? this.parser.parseInline(text.tokens) : escapeLine(text.text);
  },
  link(link: Tokens.Link) {
    const content = this.parser.parseInline(link.tokens);
    if (!isLinkTarget(link.href)) return content;
    return `<a href="${escapeHtml(link.href)}"${title(link.title)}>${content}</a>`;
  },
  image: ({ href, text, title: name }: Tokens.Image) =>
    isImageTarget(href)
      ? `<img src="${escapeHtml(href)}" alt="${escapeHtml(text)}"${title(name)}>`
      : escapeHtml(text),
  /** The words behind the opening backticks count as the code's language if they can be one, else as code. */
  code({ text, lang = '', raw }: Tokens.Code) {
    const opening = /^\s*[`~]+(.*)/.exec(lang && raw)?.[1]?.trim() ?? '';
    const isLanguage = opening !== '' && !/\s/.test(opening) && text.trim() !== '';
    const lines = opening && !isLanguage ? `${opening}\n${text}` : text;
    const name = isLanguage ? ` class="language-${escapeHtml(opening)}"` : '';
    return `<pre><code${name}>${escapeLine(lines.replace(/\n$/, ''))}\n</code></pre>\n`;
  },
};

const nothing = () => undefined;

/** Stars and tildes between two numbers aren't formatting: "2*30 cm", "9~12". */
const BETWEEN_NUMBERS = /(\d[a-z]*)([*~]+)(?=\d)/gi;
const withoutProducts = (text: string) =>
  text.replace(BETWEEN_NUMBERS, (_, number, signs) => number + '+'.repeat(signs.length));

const SIGNS = /[*_~]/g;
/** Enough for 500 bold words in one paragraph. */
const MOST_PAIRS = 2000 ** 2;
const ENDLESS_GAP = / {1000,}/g;
let pairs = 0;

/**
 * Tells the parser which signs aren't formatting. It looks for the partner of each sign among all others of the
 * paragraph: with thousands of them it would stop the app, so they stay plain signs. An endless gap would do
 * the same, and becomes one blank.
 */
const hooks: Pick<HooksObject, 'preprocess' | 'emStrongMask'> = {
  preprocess(text) {
    pairs = 0;
    return text.replace(ENDLESS_GAP, ' ');
  },
  emStrongMask(text) {
    pairs += (text.match(SIGNS)?.length ?? 0) ** 2;
    return pairs > MOST_PAIRS ? text.replace(SIGNS, '+') : withoutProducts(text);
  },
};

/** Whether each block of the last text has the same formatting as it would have alone. */
export const areBlocksAlike = () => pairs < MOST_PAIRS / 4;

/**
 * The parser checks `emStrongMask` only where a format ends. This checks it where one begins: `undefined`
 * means that no format begins here, `false` that the parser decides.
 */
const unlessMasked = (text: string, masked: string) => (masked.at(-text.length) === '+' ? undefined : false);

const cellsIn = (row: string) =>
  row
    .trim()
    .replaceAll('\\|', '')
    .replace(/^\||\|$/g, '')
    .split('|').length;

const tokenizer: TokenizerObject = {
  html: nothing,
  tag: nothing,
  def: nothing,
  /** A line drawn below a text would make a heading of all above it. */
  lheading: nothing,
  list: listUpTo(),
  blockquote: quote,
  emStrong: unlessMasked,
  del: unlessMasked,
  /** The parser would drop the cells behind the last column. A table with such cells stays plain text. */
  table(text) {
    const [table, head = '', , body = ''] = this.rules.block.table.exec(text) ?? [];
    return table && body.split('\n').some((row) => cellsIn(row) > cellsIn(head)) ? undefined : false;
  },
};

/** The backslashes of a path stay, whatever follows them: "\\server\_old". */
const path: TokenizerAndRendererExtension = {
  name: 'path',
  level: 'inline',
  tokenizer(text, before) {
    const raw = /^\\[^\s*<>|"`]*/.exec(text)?.[0];
    const isPath = raw?.startsWith('\\\\') || /\b[a-z]:$/i.test(before.at(-1)?.raw.slice(-3) ?? '');
    return raw && isPath ? { type: 'text', raw, text: raw } : undefined;
  },
};

/**
 * Parses markdown as people type it. Apart from the formatting, every character stays as it was typed: tags
 * and entities are text, no line disappears, and links lead only to addresses that a note may link to.
 */
export const createParser = (lists: RendererObject = {}): Marked =>
  new Marked(
    { gfm: true, breaks: true },
    { hooks, extensions: [path, lines], tokenizer, renderer: { ...output, ...lists } },
  );

const parser = createParser();

/** Markdown as HTML for the editor. */
export function markdownToHtml(markdown: unknown): string {
  const text = typeof markdown === 'string' ? markdown.trim() : '';
  if (!text) return '<p></p>';
  try {
    return (parser.parse(text, { async: false }) as string).trim() || '<p></p>';
  } catch (error) {
    console.error('Markdown parse error:', error);
    return `<p>${escapeHtml(text)}</p>`;
  }
}

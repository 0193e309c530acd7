/** A node of a note's HTML: an element, or a text. */
export type HtmlElement = { tag: string; attrs: string; children: HtmlNode[]; text?: undefined };
type HtmlText = { text: string };
export type HtmlNode = HtmlElement | HtmlText;

export const isElement = (node: HtmlNode): node is HtmlElement => node.text === undefined;

export const BLOCK_TAGS: ReadonlySet<string> = new Set(
  'p div h1 h2 h3 h4 h5 h6 ul ol li blockquote pre hr table thead tbody tr section article'.split(' '),
);
const VOID_TAGS = new Set(['br', 'img', 'hr', 'input', 'meta', 'link', 'col']);

/**
 * What stands between a tag's name and its ">". The length is limited: without a ">", each "<" would start
 * another search through the whole text.
 */
const INSIDE = `(?:"[^"]*"|'[^']*'|[^"'>]){0,2000}`;
export const TAG = new RegExp(`<(/?)([a-z][a-z0-9]*)(${INSIDE})>`, 'gi');
export const IMAGE = new RegExp(`<img\\b${INSIDE}>`, 'gi');
const PIECES = new RegExp(`<!--[\\s\\S]*?-->|${TAG.source}|([^<]+)|<`, 'gi');

/** Deeper elements aren't nested any further: functions that walk the tree would run out of stack. */
const MAX_DEPTH = 100;

/** Parses a note's HTML into a tree. What can't be parsed becomes text, or is skipped. */
export function parseHtml(html: unknown): HtmlElement {
  const root: HtmlElement = { tag: 'root', attrs: '', children: [] };
  const open = [root];
  for (const [piece, slash, name, attrs = '', text] of String(html ?? '').matchAll(PIECES)) {
    const inner = open.at(-1)!;
    if (text !== undefined) inner.children.push({ text: decodeEntities(text) });
    else if (piece === '<') inner.children.push({ text: '<' });
    else if (!name) continue;
    else if (slash) {
      const closed = open.findLastIndex(({ tag }) => tag === name.toLowerCase());
      if (closed > 0) open.length = closed;
    } else {
      const element = { tag: name.toLowerCase(), attrs, children: [] };
      inner.children.push(element);
      const isVoid = VOID_TAGS.has(element.tag) || piece.endsWith('/>');
      if (!isVoid && open.length <= MAX_DEPTH) open.push(element);
    }
  }
  return root;
}

/** Decodes each entity only once: a written "&amp;lt;" stays the text "&lt;". */
export const decodeEntities = (text: string): string =>
  text.includes('&')
    ? text
        .replace(/&(nbsp|#x20|#32|#160);/gi, ' ')
        .replace(/&lt;/gi, '<')
        .replace(/&gt;/gi, '>')
        .replace(/&quot;/gi, '"')
        .replace(/&(#0*39|#x27);/gi, "'")
        .replace(/&amp;/gi, '&')
    : text;

/** An attribute's value as it is written, in either kind of quotes; null without one. */
export const attrOf = (attrs: string, name: string): string | null =>
  new RegExp(`\\b${name}\\s*=\\s*"([^"]*)"`, 'i').exec(attrs)?.[1] ??
  new RegExp(`\\b${name}\\s*=\\s*'([^']*)'`, 'i').exec(attrs)?.[1] ??
  null;

export const hasAttr = (attrs: string, name: string): boolean => new RegExp(`\\b${name}\\b`, 'i').test(attrs);

/** What is written within a node; `br` is a line break. */
export const textOf = (node: HtmlNode): string => {
  if (!isElement(node)) return node.text;
  return node.tag === 'br' ? '\n' : node.children.map(textOf).join('');
};

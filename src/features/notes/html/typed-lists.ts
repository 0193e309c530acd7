import {
  type Token,
  Tokenizer,
  type TokenizerAndRendererExtension,
  type TokenizerObject,
  type Tokens,
} from 'marked';

const ITEM = /^ {0,3}(?:[-*+]|\d{1,9}[.)])(?=[ \t\n]|$)/;
/** Lines with a plus, and those right above and below: there, a minus isn't a bullet either. */
const AMOUNTS = /^((?:(?:[-*] (?!\[)|[ \t]).*\n)*)(\+ .*(?:\n(?:[-*+] (?!\[)|[ \t]).*)*)?/;
/** How far the text from a list on has no plus, so that the next of many short lists needn't look again. */
const withoutPlus = new WeakMap<Token, number>();

const upTo = (end: RegExp, text: string) => {
  const place = text.search(end);
  return place < 0 ? text : text.slice(0, place);
};

/** A list shows numbers that go up by one, whatever was typed. */
const countsAsTyped = ({ ordered, start, items }: Tokens.List) =>
  !ordered ||
  items.every(({ raw }, place) => /\d+/.exec(raw)?.[0] === String(Math.max(Number(start), 1) + place));

/** How a list's next item begins, by the last sign of its first bullet. Below a plus, there is none. */
const NEXT = { '-': '-', '*': '\\*', '+': '(?!)', '.': '\\d{1,9}\\.', ')': '\\d{1,9}\\)' };

/** Finds the line below a list that is neither an item of it nor indented, or what `gap` matches. */
const endOf = (next: string, gap: string) =>
  new RegExp(`${gap && `${gap}|`}\\n(?![ \\t\\n]|$|${next}(?:[ \\t\\n]|$))`);

/**
 * Reads lists, which end at `gap` too, and never changes a number or a sign: "3. floor" below "1. floor", and
 * "+ 200" above "- 50", stay lines of text.
 */
export function listUpTo(gap = ''): TokenizerObject['list'] {
  const ends = new Map(Object.entries(NEXT).map(([sign, next]) => [sign, endOf(next, gap)]));
  return function list(text) {
    const bullet = ITEM.exec(text)?.[0];
    if (!bullet) return undefined;
    const above = this.lexer.state.lastToken;
    const known = above ? (withoutPlus.get(above) ?? 0) - above.raw.length : 0;
    const [amounts, plain = '', plus] = (known <= 0 && AMOUNTS.exec(text)) || [];
    const end = ends.get(bullet.at(-1)!)!;
    const found = plus ? undefined : Tokenizer.prototype.list.call(this, upTo(end, text));
    if (found) withoutPlus.set(found, Math.max(known, plain.length));
    const raw = plus ? amounts : found?.raw;
    if (!raw || (found && countsAsTyped(found))) return found;
    const tokens = raw
      .trimEnd()
      .split('\n')
      .map((line) => ({ type: 'paragraph', raw: line, text: line, tokens: this.lexer.inline(line) }));
    return { type: 'lines', raw, tokens } as Token as Tokens.List;
  };
}

/** Lines that look like a list but aren't one. Each is a paragraph: what is shared would join them otherwise. */
export const lines: TokenizerAndRendererExtension = {
  name: 'lines',
  renderer({ tokens = [] }) {
    return `${tokens.map((line) => this.parser.parse([line]).trim()).join('')}\n`;
  },
};

export const quote: TokenizerObject['blockquote'] = function blockquote(text) {
  return Tokenizer.prototype.blockquote.call(this, upTo(/\n(?! {0,3}>)/, text));
};

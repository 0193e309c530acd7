import {
  type Token,
  Tokenizer,
  type TokenizerAndRendererExtension,
  type TokenizerObject,
  type Tokens,
} from 'marked';

const ITEM = /^ {0,3}(?:[-*+]|\d{1,9}[.)])(?=[ \t\n]|$)/;
/** Lines with a plus, and those right above and below: there, a minus isn't a bullet either. */
const AMOUNTS = /^(?:(?:[-*] (?!\[)|[ \t]).*\n)*\+ .*(?:\n(?:[-*+] (?!\[)|[ \t]).*)*/;

const upTo = (end: RegExp, text: string) => {
  const place = text.search(end);
  return place < 0 ? text : text.slice(0, place);
};

/** A list shows numbers that go up by one, whatever was typed. */
const countsAsTyped = ({ ordered, start, items }: Tokens.List) =>
  !ordered ||
  items.every(({ raw }, place) => /\d+/.exec(raw)?.[0] === String(Math.max(Number(start), 1) + place));

/**
 * Reads lists that end at `end`, and never change a number or a sign: "3. floor" below "1. floor", and
 * "+ 200" above "- 50", stay lines of text.
 */
export const listUpTo = (end: RegExp): TokenizerObject['list'] =>
  function list(text) {
    if (!ITEM.test(text)) return undefined;
    const amounts = AMOUNTS.exec(text)?.[0];
    const found = amounts ? undefined : Tokenizer.prototype.list.call(this, upTo(end, text));
    const raw = amounts ?? found?.raw;
    if (!raw || (found && countsAsTyped(found))) return found;
    const tokens = raw
      .trimEnd()
      .split('\n')
      .map((line) => ({ type: 'paragraph', raw: line, text: line, tokens: this.lexer.inline(line) }));
    return { type: 'lines', raw, tokens } as Token as Tokens.List;
  };

/** Lines that look like a list but aren't one. Each is a paragraph: what is shared would join them otherwise. */
export const lines: TokenizerAndRendererExtension = {
  name: 'lines',
  renderer({ tokens = [] }) {
    return `${tokens.map((line) => this.parser.parse([line]).trim()).join('')}\n`;
  },
};

/** A line below a list that is neither an item nor indented. */
export const BELOW_LIST = /\n(?![ \t\n]|$|(?:[-*]|\d{1,9}[.)])(?:[ \t\n]|$))/;

export const quote: TokenizerObject['blockquote'] = function blockquote(text) {
  return Tokenizer.prototype.blockquote.call(this, upTo(/\n(?! {0,3}>)/, text));
};

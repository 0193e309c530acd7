import type { Token, TokenizerObject } from 'marked';
import { escapeLine } from './escape';
import { htmlToMarkdown, TIGHT } from './html-to-markdown';
import { areBlocksAlike, createParser } from './markdown';
import { noteLists } from './task-lists';
import { listUpTo } from './typed-lists';

/** Only what `htmlToMarkdown` writes in the same way is formatting. Else signs stay signs, as in "_draft_". */
const tokenizer: TokenizerObject = {
  emStrong: (text) => (text.startsWith('_') ? undefined : false),
  del: (text) => (text.startsWith('~~') ? false : undefined),
  escape(text) {
    const raw = this.rules.inline.escape.exec(text)?.[0];
    return raw ? { type: 'escape', raw, text: raw } : undefined;
  },
  /** Blanks at both ends of code stay. */
  codespan(text) {
    const raw = /^` [^`\n]+ `(?!`)/.exec(text)?.[0];
    return raw ? { type: 'codespan', raw, text: raw.slice(1, -1) } : false;
  },
  /** An empty line ends a list, so that it stays where it is. */
  list: listUpTo('\\n[ \\t]*(?=\\n)'),
};

const parser = createParser(noteLists).use({ tokenizer, hooks: { processAllTokens: asTyped } });

const formatted = (block: Token) => parser.parser([block]).trim().replaceAll('</p>\n<p>', '</p><p></p><p>');

/** One line of text, with its formatting if that comes back as it was typed. */
function lineHtml(line: string): string {
  const html = parser.Parser.parseInline(parser.Lexer.lexInline(line, parser.defaults), parser.defaults);
  return htmlToMarkdown(`<p>${html}</p>`) === line ? html : escapeLine(line);
}

/** Items without the ways in which a list may change them: their indents, and a box for all if one has one. */
const itemsOf = (list: string) =>
  list
    .replace(/^[ \t]+/gm, '')
    .replace(/^([-*]) \[ \](?= |$)/gm, '$1')
    .replaceAll('[X]', '[x]');

function comesBack(html: string, typed: string, { type }: Token): boolean {
  // Its task shows a table, but doesn't let one write in it.
  if (type === 'table') return true;
  const back = htmlToMarkdown(html);
  if (back === null || type !== 'list') return back === typed;
  const isSame = () => parser.lexer(back).map(formatted).join('') === html;
  return back === typed || (itemsOf(back) === itemsOf(typed) && isSame());
}

function blockHtml(block: Token, typed: string): string {
  const html = formatted(block);
  const next = block.type === 'paragraph' ? '<br>' : '</p><p>';
  return comesBack(html, typed, block) ? html : `<p>${typed.split('\n').map(lineHtml).join(next)}</p>`;
}

/** The blocks of the last text. Most of them are the same after the next letter. */
let lastBlocks = new Map<string, string>();

const isText = (html: string) => /^<p\b/.test(html);
const breaksIn = (text: string) => text.split('\n').length - 1;

/**
 * Writes blocks from which `htmlToMarkdown` makes the same lines again, with the same empty lines between
 * them. A block that would come back in another form stays text.
 */
function asTyped(tokens: readonly Token[]): Token[] {
  const blocks: string[] = [];
  const areAlike = areBlocksAlike();
  const known = new Map<string, string>();
  let breaks = 0;
  for (const token of tokens) {
    const typed = token.raw.trimEnd();
    if (typed) {
      const key = `${token.type} ${token.raw}`;
      const html = (areAlike && (known.get(key) ?? lastBlocks.get(key))) || blockHtml(token, typed);
      if (areAlike) known.set(key, html);
      const last = blocks.at(-1);
      const usual = last === undefined ? 0 : isText(last) && isText(html) ? 1 : 2;
      for (let gap = usual; gap < breaks; gap += 1) blocks.push('<p></p>');
      blocks.push(breaks < usual ? html.replace(/^<\w+/, `$&${TIGHT}`) : html);
      breaks = 0;
    }
    breaks += breaksIn(token.raw.slice(typed.length));
  }
  lastBlocks = known;
  const text = blocks.join('\n');
  return [{ type: 'html', block: true, pre: false, raw: text, text }];
}

function parsed(text: string): string | null {
  try {
    return parser.parse(text, { async: false }) as string;
  } catch {
    return null;
  }
}

/** The last text, which is written and shown after each letter. */
let last: { text: string; html: string | null } = { text: '', html: null };

/** The markdown typed in a task's note, as the note's HTML; null if it can't be parsed. */
export function markdownToNoteHtml(markdown: unknown): string | null {
  const lines = String(markdown ?? '').split('\n');
  const text = lines
    .map((line) => line.trimEnd())
    .join('\n')
    .trimEnd();
  if (!text) return '<p></p>';
  if (text !== last.text) last = { text, html: parsed(text) };
  return last.html;
}

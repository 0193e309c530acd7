import { ownEntry } from '@/data/own-entry';
import { decodeEntities, type HtmlElement, type HtmlNode, isElement, parseHtml } from './parse';

/** Thrown for HTML that markdown can't express. */
class Unsupported extends Error {}

/** `blank` stands for an empty paragraph; `block` for all that needs an empty line around it. */
type MarkdownBlock = { kind: 'para' | 'blank' | 'block'; text: string; isTight?: boolean };

/** Marks a block that was typed right below another one, with no empty line between them. */
export const TIGHT = ' data-tight';

const BLOCKS = new Set('p div ul ol li blockquote pre hr table h1 h2 h3 h4 h5 h6'.split(' '));
const MARKERS: Record<string, string> = {
  strong: '**',
  b: '**',
  em: '*',
  i: '*',
  s: '~~',
  del: '~~',
  strike: '~~',
};

const tagOf = (node: HtmlNode) => (isElement(node) ? node.tag : '');
const isBlock = (node: HtmlNode): node is HtmlElement => BLOCKS.has(tagOf(node));
type List = HtmlElement & { tag: 'ul' | 'ol' };
const isList = (node: HtmlNode): node is List => ['ul', 'ol'].includes(tagOf(node));
const plain = (node: HtmlNode): string => (isElement(node) ? node.children.map(plain).join('') : node.text);
const inline = (nodes: readonly HtmlNode[]): string => nodes.map(inlineText).join('');

/** An attribute as the editor writes it; null in any other form. */
const quoted = (attrs: string, name: string) =>
  attrs ? (new RegExp(`\\b${name}\\s*=\\s*"([^"]*)"`, 'i').exec(attrs)?.[1] ?? null) : null;

/** Writes an address so that the markdown parser reads the same one back. */
const target = (href: string) => (/[\s()\\<>]/.test(href) ? `<${href.replace(/[\\<>]/g, '\\$&')}>` : href);

/** The word behind the opening backticks. It may belong to the note's text, so it must not get lost. */
const languageOf = ([code]: readonly HtmlNode[]) =>
  code && isElement(code) ? decodeEntities(/\blanguage-([^\s"]+)/.exec(code.attrs)?.[1] ?? '') : '';

function inlineText(node: HtmlNode): string {
  if (!isElement(node)) {
    const { text } = node;
    return text.includes('\n') ? text.replace(/\s+/g, (gap) => (gap.includes('\n') ? ' ' : gap)) : text;
  }
  const { tag, attrs, children } = node;
  const marker = ownEntry(MARKERS, tag);
  if (marker) {
    const content = inline(children);
    const words = content.trim();
    if (!words) return content;
    const start = content.indexOf(words);
    return `${content.slice(0, start)}${marker}${words}${marker}${content.slice(start + words.length)}`;
  }
  if (tag === 'br') return '\n';
  if (tag === 'code') return `\`${plain(node)}\``;
  if (tag === 'a') {
    const href = decodeEntities(quoted(attrs, 'href') ?? '');
    const isWrittenOut = href.replace(/^(http:\/\/(?=www\.)|mailto:)/, '') === plain(node);
    return href && !isWrittenOut ? `[${inline(children)}](${target(href)})` : inline(children);
  }
  if (tag === 'span' && !/style|data-color/i.test(attrs)) return inline(children);
  if (tag === 'label' || tag === 'input') return '';
  throw new Unsupported();
}

function blockOf(node: HtmlElement): MarkdownBlock[] {
  const { tag, attrs, children } = node;
  const isTight = attrs.startsWith(TIGHT);
  if (tag === 'p' || tag === 'div') {
    if (children.some(isBlock)) return blocksOf(children);
    const text = inline(children).trimEnd();
    return [{ kind: text ? 'para' : 'blank', text, isTight }];
  }
  const block = (text: string): MarkdownBlock[] => [{ kind: 'block', text, isTight }];
  if (/^h[1-6]$/.test(tag)) {
    const text = inline(children).trim();
    // Signs without words aren't a heading.
    return text ? block(`${'#'.repeat(Number(tag[1]))} ${text}`) : [{ kind: 'blank', text }];
  }
  if (isList(node)) return block(listLines(node, '').join('\n'));
  if (tag === 'blockquote') {
    const lines = joined(blocksOf(children)).trim().split('\n');
    return block(lines.map((line) => `> ${line}`.trimEnd()).join('\n'));
  }
  if (tag === 'pre') return block(`\`\`\`${languageOf(children)}\n${plain(node).replace(/\n$/, '')}\n\`\`\``);
  if (tag === 'hr') return block('---');
  throw new Unsupported();
}

function blocksOf(nodes: readonly HtmlNode[]): MarkdownBlock[] {
  const blocks: MarkdownBlock[] = [];
  let run: HtmlNode[] = [];
  const endRun = () => {
    const text = inline(run).trim();
    if (text) blocks.push({ kind: 'para', text });
    run = [];
  };
  for (const node of nodes) {
    if (!isBlock(node)) run.push(node);
    else {
      endRun();
      blocks.push(...blockOf(node));
    }
  }
  endRun();
  return blocks;
}

/** Whether an item's box is ticked; null if the item has none. */
function checkOf({ attrs, children }: HtmlElement, isTaskList: boolean): boolean | null {
  if (isTaskList || quoted(attrs, 'data-type') === 'taskItem')
    return quoted(attrs, 'data-checked') === 'true';
  const box = findBox(children);
  return box && /(^|\s)checked(\s|=|$)/i.test(box.attrs);
}

function findBox(nodes: readonly HtmlNode[]): HtmlElement | null {
  for (const node of nodes) {
    if (!isElement(node) || isList(node)) continue;
    const isBox = node.tag === 'input' && /checkbox/i.test(quoted(node.attrs, 'type') ?? '');
    const found = isBox ? node : findBox(node.children);
    if (found) return found;
  }
  return null;
}

function lineOf({ kind, text }: MarkdownBlock): string {
  if (kind === 'block') throw new Unsupported();
  return text;
}

function listLines(list: HtmlElement, indent: string): string[] {
  const isTaskList = quoted(list.attrs, 'data-type') === 'taskList';
  let number = Number.parseInt(quoted(list.attrs, 'start') ?? '', 10) || 1;
  const items = list.children.filter((node) => isElement(node) && node.tag === 'li') as HtmlElement[];
  return items.flatMap((item) => {
    const marker = list.tag === 'ol' ? `${number++}. ` : `${quoted(list.attrs, 'data-bullet') ?? '-'} `;
    const check = checkOf(item, isTaskList);
    const box = check === null ? '' : check ? '[x] ' : '[ ] ';
    const inner = indent + ' '.repeat(marker.length);
    const content = item.children.flatMap((node) =>
      isElement(node) && node.tag === 'div' ? node.children : node,
    );
    const text = blocksOf(content.filter((node) => !isList(node)))
      .map(lineOf)
      .join('\n')
      .trim()
      .replaceAll('\n', `\n${inner}`);
    const nested = content.filter(isList).flatMap((inside) => listLines(inside, inner));
    return [`${indent}${marker}${box}${text}`.trimEnd(), ...nested];
  });
}

/**
 * Joins blocks: each paragraph starts a new line, and an empty line sets off all other blocks. Each empty
 * paragraph is one more empty line.
 */
function joined(blocks: readonly MarkdownBlock[]): string {
  let text = '';
  let gap = '';
  let last: MarkdownBlock | undefined;
  for (const block of blocks) {
    if (block.kind !== 'blank') {
      const isNextLine = block.isTight || (last?.kind === 'para' && block.kind === 'para');
      text += (last ? (isNextLine ? '\n' : '\n\n') : '') + gap + block.text;
      gap = '';
      last = block;
    } else gap += '\n';
  }
  return text;
}

/** A note's text as markdown, or null if markdown can't express all of it. */
export function htmlToMarkdown(html: unknown): string | null {
  try {
    return joined(blocksOf(parseHtml(html).children));
  } catch (error) {
    if (error instanceof Unsupported) return null;
    throw error;
  }
}

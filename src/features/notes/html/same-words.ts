import { ownEntry } from '@/data/own-entry';
import { isTicked } from '../formatted/list-item';
import {
  attrOf,
  decodeEntities,
  type HtmlElement,
  type HtmlNode,
  isElement,
  parseHtml,
  textOf,
} from './parse';

const SAME: Record<string, string> = { b: 'strong', i: 'em', del: 's', strike: 's' };
const SILENT = new Set(['root', 'p', 'div', 'br', 'span', 'label', 'input']);

const withoutScheme = (address: string) => address.trim().replace(/^(https?:\/\/|mailto:)/i, '');

/** The formatting that an element gives to the text in it; null for none. */
function meaningOf(element: HtmlElement): string | null {
  const { tag, attrs } = element;
  const value = (name: string) => decodeEntities(attrOf(attrs, name) ?? '');
  if (SILENT.has(tag)) return null;
  if (tag === 'code') return `code ${value('class')}`;
  if (tag !== 'a') return ownEntry(SAME, tag) ?? tag;
  // An address written out in the text becomes a link anyway, so the element adds nothing.
  const isWrittenOut = withoutScheme(value('href')) === withoutScheme(textOf(element));
  return isWrittenOut ? null : `a ${value('href')} ${value('title')}`;
}

/** What an element shows besides its text, such as a tick or a picture. */
function signOf(element: HtmlElement): string {
  const { tag, attrs } = element;
  if (tag === 'li') return `[${isTicked(element)}]`;
  if (tag === 'ol') return `from ${attrOf(attrs, 'start') ?? 1}`;
  if (tag === 'img') return `image ${attrOf(attrs, 'src')}`;
  return tag === 'hr' ? '---' : '';
}

type Words = { meaning: string; text: string };

function wordsOf(node: HtmlNode, around: readonly string[]): Words[] {
  const words = (text: string): Words => ({ meaning: [...around].sort().join(), text });
  if (!isElement(node)) return [words(node.text.replace(/\s+/g, ''))];
  const own = meaningOf(node);
  const inside = own === null ? around : [...around, own];
  return [words(signOf(node)), ...node.children.flatMap((child) => wordsOf(child, inside))];
}

/**
 * The text with its formatting, in a form that can be compared. Neighbouring texts with the same formatting
 * are joined, however many elements hold them.
 */
function told(html: string): string {
  let before = '';
  const tell = ({ meaning, text }: Words) => {
    if (!text) return '';
    const change = meaning === before ? '' : `\n<${meaning}>`;
    before = meaning;
    return change + text;
  };
  return wordsOf(parseHtml(html), []).map(tell).join('');
}

/** Whether two notes have the same text, formatting and pictures. Blanks and line breaks don't count. */
export const haveSameWords = (a: string, b: string): boolean => told(a) === told(b);

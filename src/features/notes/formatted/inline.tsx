import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { ownEntry } from '@/data/own-entry';
import { openLink } from '@/platform/links';
import {
  attrOf,
  BLOCK_TAGS,
  decodeEntities,
  type HtmlElement,
  type HtmlNode,
  isElement,
  textOf,
} from '../html/parse';
import { isOutside } from '../html/targets';
import type { TextStyles } from './text-styles';

export const isBlock = (node: HtmlNode): node is HtmlElement => isElement(node) && BLOCK_TAGS.has(node.tag);

/** Whether a block in a cell stands below something else. There, blocks are drawn as lines of one text. */
function isNextLine(node: HtmlNode, place: number, all: readonly HtmlNode[]): boolean {
  const first = isBlock(node) ? all.findIndex((other) => textOf(other).trim() !== '') : -1;
  return first >= 0 && first < place;
}

/** Draws nodes as parts of one text. */
export const inline = (texts: TextStyles) =>
  function draw(node: HtmlNode, place: number, all: readonly HtmlNode[]): ReactNode {
    if (!isElement(node)) return node.text;
    const { tag, attrs, children } = node;
    if (tag === 'br') return '\n';
    if (tag === 'img' || tag === 'input') return null;
    const href = tag === 'a' ? decodeEntities(attrOf(attrs, 'href') ?? '') : '';
    return (
      <Text
        key={place}
        accessibilityRole={href ? 'link' : undefined}
        suppressHighlighting
        onPress={isOutside(href) ? () => openLink(href.trim()).catch(() => undefined) : undefined}
        style={ownEntry(texts.inline, tag)}
      >
        {isNextLine(node, place, all) && '\n'}
        {children.map(draw)}
      </Text>
    );
  };

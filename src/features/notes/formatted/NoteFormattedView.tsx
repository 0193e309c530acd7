import { Fragment, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { ownEntry } from '@/data/own-entry';
import { Ionicons } from '@/ui/icons';
import { type ColorPalette, useAppTheme } from '@/ui/theme';
import { holdsChangedLine } from '../html/changed-blocks';
import { TIGHT } from '../html/html-to-markdown';
import { type HtmlElement, type HtmlNode, isElement, parseHtml, textOf } from '../html/parse';
import { inline, isBlock } from './inline';
import { firstNumber, isTicked, itemsOf } from './list-item';
import { NoteTable, TABLE_TAGS } from './NoteTable';
import { type TextStyles, textStyles } from './text-styles';

type Props = {
  html: string;
  style?: StyleProp<ViewStyle>;
  /** The lines that others have changed, as `normalizeLine` returns them. */
  highlightLines?: ReadonlySet<string> | null;
};

type Look = {
  colors: ColorPalette;
  texts: TextStyles;
  changed: ReadonlySet<string>;
  /** Only there, blocks have gaps between them. */
  isRoot: boolean;
};

/** A note's text in native views, without the editor's page. It leaves out photos: the parent shows them. */
export function NoteFormattedView({ html, style, highlightLines }: Props) {
  const { colors } = useAppTheme();
  const look = {
    colors,
    texts: textStyles(colors),
    changed: highlightLines ?? new Set<string>(),
    isRoot: true,
  };
  return <View style={style}>{sequence(parseHtml(html).children, look)}</View>;
}

/** Whether there is a gap above a block: only paragraphs, and what was typed right below, follow without one. */
const isApart = (before: HtmlElement | undefined, { tag, attrs }: HtmlElement): boolean =>
  !!before && !attrs.startsWith(TIGHT) && (tag !== 'p' || before.tag !== 'p');

/** Draws blocks below each other, and the inline nodes between them as lines of text. */
function sequence(nodes: readonly HtmlNode[], look: Look, style?: TextStyle): ReactNode[] {
  const drawn: ReactNode[] = [];
  let run: HtmlNode[] = [];
  let before: HtmlElement | undefined;
  const endRun = () => {
    const text = drawRun(run, look, style);
    if (text) drawn.push(<Fragment key={drawn.length}>{text}</Fragment>);
    run = [];
  };
  for (const node of nodes) {
    if (!isBlock(node)) run.push(node);
    else {
      endRun();
      if (look.isRoot && isApart(before, node)) drawn.push(<View key={drawn.length} style={styles.gap} />);
      drawn.push(<Fragment key={drawn.length}>{drawBlock(node, { ...look, isRoot: false })}</Fragment>);
      before = node;
    }
  }
  endRun();
  return drawn;
}

function trimmed(run: readonly HtmlNode[]): HtmlNode[] {
  return run.map((node, place) => {
    if (isElement(node)) return node;
    const text = place === 0 ? node.text.trimStart() : node.text;
    return { text: place === run.length - 1 ? text.trimEnd() : text };
  });
}

function drawRun(run: readonly HtmlNode[], { texts, changed }: Look, style?: TextStyle): ReactNode {
  if (run.every((node) => !isElement(node) && node.text.trim() === '')) return null;
  const isChanged = changed.size > 0 && holdsChangedLine(run.map(textOf).join(''), changed);
  return (
    <Text style={[texts.base, style, isChanged && texts.changed]}>{trimmed(run).map(inline(texts))}</Text>
  );
}

function drawBlock(block: HtmlElement, look: Look): ReactNode {
  const { tag, children } = block;
  const { colors, texts } = look;
  const border = { borderColor: colors.border };
  if (tag === 'hr') return <View style={[styles.rule, { backgroundColor: colors.border }]} />;
  if (tag === 'ul' || tag === 'ol') return drawList(block, look);
  if (tag === 'pre') {
    return (
      <View style={[styles.code, { backgroundColor: colors.surfaceSoft }]}>
        <Text style={texts.code}>{textOf(block).replace(/\n$/, '')}</Text>
      </View>
    );
  }
  if (tag === 'blockquote') {
    return <View style={[styles.quote, border]}>{sequence(children, look, { color: colors.muted })}</View>;
  }
  if (TABLE_TAGS.has(tag)) return <NoteTable table={block} colors={colors} texts={texts} />;
  const content = sequence(children, look, ownEntry(texts.runs, tag));
  // An empty paragraph is an empty line.
  return content.length === 0 && tag === 'p' ? <Text style={texts.base}> </Text> : content;
}

function drawList(list: HtmlElement, look: Look): ReactNode {
  const { colors, texts } = look;
  return (
    <View style={styles.list}>
      {itemsOf(list).map((item, place) => {
        const ticked = isTicked(item);
        const marker = list.tag === 'ol' ? `${firstNumber(list) + place}.` : '•';
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: the items of a parsed note never change places.
          <View key={place} style={styles.item}>
            {ticked === null ? (
              <Text style={[texts.base, styles.marker, { color: colors.muted }]}>{marker}</Text>
            ) : (
              <Ionicons
                name={ticked ? 'checkbox' : 'square-outline'}
                size={16}
                color={ticked ? colors.primary : colors.muted}
                style={styles.box}
              />
            )}
            <View style={styles.body}>
              {sequence(item.children, look, ticked ? { color: colors.muted } : undefined)}
            </View>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  gap: { height: 6 },
  rule: { height: StyleSheet.hairlineWidth, marginVertical: 8 },
  code: { marginVertical: 4, padding: 8, borderRadius: 8 },
  quote: { marginVertical: 4, paddingLeft: 10, borderLeftWidth: 3 },
  list: { marginVertical: 2 },
  item: { flexDirection: 'row', alignItems: 'flex-start', gap: 6 },
  marker: { minWidth: 16 },
  box: { marginTop: 2.5 },
  body: { flex: 1 },
});

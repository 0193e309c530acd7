import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { ColorPalette } from '@/ui/theme';
import { SidewaysScroll } from '@/ui/widgets/SidewaysScroll';
import { type HtmlElement, type HtmlNode, isElement } from '../html/parse';
import { inline } from './inline';
import type { TextStyles } from './text-styles';

export const TABLE_TAGS: ReadonlySet<string> = new Set(['table', 'thead', 'tbody', 'tr']);

const rowsOf = (table: HtmlElement): HtmlElement[] =>
  table.tag === 'tr'
    ? [table]
    : table.children
        .filter((node) => isElement(node) && TABLE_TAGS.has(node.tag))
        .flatMap((node) => rowsOf(node as HtmlElement));

const cellsOf = (row: HtmlElement): HtmlElement[] =>
  row.children.filter(isElement).filter(({ tag }) => tag === 'td' || tag === 'th');

const PADDING = 6;
const LETTER = 8;
/** What a column has room for at least, and for which words it grows. An address may break in two. */
const [FEWEST_LETTERS, MOST_LETTERS] = [6, 14];

const lettersOf = (node: HtmlNode): number =>
  isElement(node)
    ? Math.max(0, ...node.children.map(lettersOf))
    : Math.max(...node.text.split(/\s+/).map((word) => word.length));

/** The width that keeps words and numbers whole. */
function columnWidth(cells: readonly HtmlElement[], fontScale: number): number {
  const longest = Math.max(FEWEST_LETTERS, ...cells.map(lettersOf));
  return Math.min(longest, MOST_LETTERS) * LETTER * fontScale + 2 * PADDING;
}

type Props = { table: HtmlElement; colors: ColorPalette; texts: TextStyles };

/** A table with columns of equal width. It scrolls sideways if they are too many for the screen. */
export function NoteTable({ table, colors, texts }: Props) {
  const { fontScale } = useWindowDimensions();
  const border = { borderColor: colors.border };
  const rows = rowsOf(table).map(cellsOf);
  const columns = Math.max(0, ...rows.map((cells) => cells.length));
  const minWidth = columns * columnWidth(rows.flat(), fontScale);
  return (
    <SidewaysScroll style={[styles.table, border]} contentContainerStyle={[styles.content, { minWidth }]}>
      <View style={styles.rows}>
        {rows.map((cells, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the rows of a parsed note never change places.
          <View key={place} style={[styles.row, border]}>
            {cells.map(({ tag, children }, column) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: nor do its cells.
              <Text key={column} style={[texts.base, styles.cell, tag === 'th' && texts.inline.strong]}>
                {children.map(inline(texts))}
              </Text>
            ))}
          </View>
        ))}
      </View>
    </SidewaysScroll>
  );
}

const styles = StyleSheet.create({
  table: { flexGrow: 0, marginVertical: 6, borderWidth: StyleSheet.hairlineWidth, borderRadius: 6 },
  content: { width: '100%' },
  rows: { flex: 1, minWidth: 0 },
  row: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth },
  // Without `minWidth`, a long word would push the columns behind it aside.
  cell: { flex: 1, minWidth: 0, padding: PADDING, fontSize: 13, lineHeight: 18 },
});

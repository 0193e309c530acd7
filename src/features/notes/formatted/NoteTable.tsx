import { ScrollView, StyleSheet, Text, View } from 'react-native';
import type { ColorPalette } from '@/ui/theme';
import { type HtmlElement, isElement } from '../html/parse';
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

/** Narrower columns would break words and numbers in two. */
const MIN_COLUMN = 64;

type Props = { table: HtmlElement; colors: ColorPalette; texts: TextStyles };

/** A table with columns of equal width. It scrolls sideways if they are too many for the screen. */
export function NoteTable({ table, colors, texts }: Props) {
  const border = { borderColor: colors.border };
  const rows = rowsOf(table).map(cellsOf);
  const minWidth = MIN_COLUMN * Math.max(0, ...rows.map((cells) => cells.length));
  return (
    <ScrollView
      horizontal
      style={[styles.table, border]}
      contentContainerStyle={[styles.content, { minWidth }]}
    >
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
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  table: { flexGrow: 0, marginVertical: 6, borderWidth: StyleSheet.hairlineWidth, borderRadius: 6 },
  content: { width: '100%' },
  rows: { flex: 1, minWidth: 0 },
  row: { flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth },
  // Without `minWidth`, a long word would push the columns behind it aside.
  cell: { flex: 1, minWidth: 0, padding: 6, fontSize: 13, lineHeight: 18 },
});

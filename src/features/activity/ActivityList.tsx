import type { ReactElement, ReactNode } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props<T> = {
  items: readonly T[];
  keyExtractor: (item: T, index: number) => string;
  renderItem: (item: T) => ReactElement;
  footer?: ReactElement;
};

/** The list inside an `ActivityFrame`. Only visible rows are drawn. */
export function ActivityList<T>({ items, keyExtractor, renderItem, footer }: Props<T>) {
  return (
    <FlatList
      nestedScrollEnabled
      // Rows can't take the focus, so the list takes it: otherwise keys couldn't scroll it.
      tabIndex={0}
      data={items}
      keyExtractor={keyExtractor}
      renderItem={({ item }) => <RecordBoundary record={item} draw={() => renderItem(item)} />}
      ListFooterComponent={footer}
      style={styles.list}
      contentContainerStyle={styles.rows}
    />
  );
}

export function ActivityWait() {
  const { colors } = useAppTheme();
  return <ActivityIndicator color={colors.primary} style={styles.message} />;
}

/** Shown in place of the rows. The children, such as a retry button, stand below the text. */
export function ActivityMessage({ text, children }: { text: string; children?: ReactNode }) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.message}>
      <Text style={[styles.text, { color: colors.muted }]}>{text}</Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1 },
  rows: { paddingHorizontal: spacing.lg, paddingBottom: spacing.xs },
  message: {
    marginVertical: spacing.xl,
    paddingHorizontal: spacing.lg,
    alignItems: 'center',
    gap: spacing.md,
  },
  text: { textAlign: 'center', fontFamily: fonts.regular, fontSize: 13, lineHeight: 19 },
});

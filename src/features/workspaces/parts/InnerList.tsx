import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import { useRowsAhead } from '@/ui/hooks/useRowsAhead';

type Props<T> = {
  data: readonly T[];
  draw: (item: T) => ReactNode;
  /** In place of rows. */
  empty: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
};

/**
 * A list inside a page that is a `FlatList`, where another `FlatList` would not scroll by itself.
 * More rows are drawn as the user scrolls towards them.
 */
export function InnerList<T>({ data, draw, empty, style, contentContainerStyle }: Props<T>) {
  const { drawn, ...scrolling } = useRowsAhead();
  return (
    <ScrollView
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      {...scrolling}
      style={style}
      contentContainerStyle={contentContainerStyle}
    >
      {data.length > 0 ? data.slice(0, drawn).map(draw) : empty}
    </ScrollView>
  );
}

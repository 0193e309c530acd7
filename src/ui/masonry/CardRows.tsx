import { type Ref, useImperativeHandle, useRef } from 'react';
import { FlatList, type FlatListInstance, StyleSheet, View } from 'react-native';
import { RecordBoundary } from '../boundary/RecordBoundary';
import type { SortableCardListHandle, SortableCardListProps } from './SortableCardList';

type Props<T> = Omit<SortableCardListProps<T>, 'ref'> & { listRef?: Ref<SortableCardListHandle> };

/**
 * Draws only the rows near the screen. A row's key is that of its first card, so that a card under the finger
 * isn't mounted again when another comes beside it. The top row's key is fixed: the field for a new project's
 * name stands there, and must stay mounted when another card becomes the first.
 */
export function CardRows<T>(props: Props<T>) {
  const { listRef, data, numColumns = 1, columnWrapperStyle, keyExtractor, renderItem, ...rest } = props;
  const list = useRef<FlatListInstance>(null);
  useImperativeHandle(listRef, () => ({ scrollToOffset: (to) => list.current?.scrollToOffset(to) }), []);

  const rows: T[][] = [];
  for (let start = 0; start < data.length; start += numColumns) {
    rows.push(data.slice(start, start + numColumns));
  }
  return (
    <FlatList<T[]>
      {...(rest as object)}
      ref={list}
      data={rows}
      keyExtractor={(row, index) => (index === 0 ? 'top' : keyExtractor(row[0]!, index * numColumns))}
      renderItem={({ item: row, index }) => (
        <View style={[styles.row, columnWrapperStyle]}>
          {row.map((item, at) => (
            <RecordBoundary
              key={keyExtractor(item, index * numColumns + at)}
              record={item}
              draw={() => renderItem({ item, index: index * numColumns + at })}
            />
          ))}
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });

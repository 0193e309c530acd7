import { type ReactNode, useState } from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';

const STEP = 30;
/** How near to the end the next rows are drawn. */
const AHEAD = 400;

type Props<T> = {
  data: readonly T[];
  draw: (item: T) => ReactNode;
  /** In place of rows. */
  empty: ReactNode;
  style?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
};

/** A list that scrolls by itself within a longer one, where a `FlatList` would not. Rows are drawn as they come near. */
export function InnerList<T>({ data, draw, empty, style, contentContainerStyle }: Props<T>) {
  const [drawn, setDrawn] = useState(STEP);
  return (
    <ScrollView
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={50}
      onScroll={({ nativeEvent: { contentOffset, layoutMeasurement, contentSize } }) => {
        const left = contentSize.height - layoutMeasurement.height - contentOffset.y;
        if (left < AHEAD && drawn < data.length) setDrawn(drawn + STEP);
      }}
      style={style}
      contentContainerStyle={contentContainerStyle}
    >
      {data.length > 0 ? data.slice(0, drawn).map(draw) : empty}
    </ScrollView>
  );
}

import { useState } from 'react';
import { Dimensions, type ScrollViewProps } from 'react-native';

const STEP = 30;
/** No row is lower. The first ones must fill the screen: what can't be scrolled never draws more. */
const LEAST_ROW = 40;
/** The distance from the page's end at which the next rows are drawn. */
const AHEAD = 400;

/**
 * For a long list within a page that scrolls, where a `FlatList` would draw every row. Draw the first `drawn`
 * rows, and give the other props to the scroll view around them.
 */
export function useRowsAhead(): { drawn: number } & Pick<
  ScrollViewProps,
  'onScroll' | 'scrollEventThrottle'
> {
  const [{ drawn }, setState] = useState(() => ({
    drawn: Math.max(STEP, Math.ceil(Dimensions.get('window').height / LEAST_ROW)),
    height: 0,
  }));
  return {
    drawn,
    scrollEventThrottle: 50,
    onScroll: ({ nativeEvent: { contentOffset, layoutMeasurement, contentSize } }) => {
      const { height } = contentSize;
      if (height - layoutMeasurement.height - contentOffset.y > AHEAD) return;
      // A page that hasn't grown since the last step has no more rows to draw.
      setState((old) => (old.height === height ? old : { drawn: old.drawn + STEP, height }));
    },
  };
}

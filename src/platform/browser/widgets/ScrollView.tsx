import { forwardRef } from 'react';
import type { ScrollViewInstance, ScrollViewProps } from 'react-native';
// @ts-expect-error: it has no types.
import ScrollView from 'react-native-web/dist/exports/ScrollView';

/** Otherwise the browser would handle a sideways swipe of a row itself, and end it. */
const UPRIGHT = { touchAction: 'pan-y pinch-zoom' };

/**
 * A `ScrollView` that leaves the keyboard alone. React Native Web takes every scrolling for a drag, which may
 * put the keyboard away: a field would lose the focus as soon as the page scrolls to show it.
 */
export default forwardRef<ScrollViewInstance, ScrollViewProps>((props, ref) => (
  <ScrollView
    {...props}
    ref={ref}
    keyboardDismissMode="none"
    style={props.horizontal ? props.style : [UPRIGHT, props.style]}
  />
));

import { type Ref, useContext, useState } from 'react';
import { ScrollView, type ScrollViewInstance, type ScrollViewProps } from 'react-native';
import { GestureDetector, GestureStateManager, useManualGesture } from 'react-native-gesture-handler';
import { SwipesAround } from '../swipes-around';

type Props = Omit<ScrollViewProps, 'horizontal'> & { ref?: Ref<ScrollViewInstance> };

/** Scrolls sideways. Android would else give most of its touches to the swipes around it. */
export function SidewaysScroll({ onLayout, onContentSizeChange, ...props }: Props) {
  const [room, setRoom] = useState(0);
  const [length, setLength] = useState(0);
  const touch = useManualGesture({
    // What fits doesn't scroll: its touches are for the swipes around it. Less than a point is rounding.
    enabled: length >= room + 1,
    // They wait for the end of this gesture, which is theirs too.
    block: useContext(SwipesAround),
    onTouchesUp: ({ handlerTag }) => {
      'worklet';
      GestureStateManager.deactivate(handlerTag);
    },
  });
  return (
    <GestureDetector gesture={touch}>
      <ScrollView
        horizontal
        {...props}
        onLayout={(event) => {
          setRoom(event.nativeEvent.layout.width);
          onLayout?.(event);
        }}
        onContentSizeChange={(width, height) => {
          setLength(width);
          onContentSizeChange?.(width, height);
        }}
      />
    </GestureDetector>
  );
}

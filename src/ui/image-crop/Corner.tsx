import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import type { CornerName, Edges, ImageFrame } from './crop-geometry';
import { useCornerDrag } from './useCropGestures';

const HANDLE_SIZE = 44;

type Props = { corner: CornerName; frame: ImageFrame; crop: SharedValue<Edges> };

/** One handle of the crop box: a small dot in a square that a thumb can hit. */
export function Corner({ corner, frame, crop }: Props) {
  const drag = useCornerDrag(corner, frame, crop);
  const atLeft = corner === 'topLeft' || corner === 'bottomLeft';
  const atTop = corner === 'topLeft' || corner === 'topRight';
  const place = useAnimatedStyle(() => {
    const box = crop.get();
    return {
      transform: [
        { translateX: (atLeft ? box.left : box.right) - HANDLE_SIZE / 2 },
        { translateY: (atTop ? box.top : box.bottom) - HANDLE_SIZE / 2 },
      ],
    };
  });
  return (
    <GestureDetector gesture={drag}>
      <Animated.View testID={`crop-${corner}`} style={[styles.handle, place]}>
        <View style={styles.dot} />
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  handle: {
    position: 'absolute',
    left: 0,
    top: 0,
    width: HANDLE_SIZE,
    height: HANDLE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: {
    width: 18,
    height: 18,
    borderRadius: 9,
    borderWidth: 2,
    borderColor: 'rgba(0,0,0,0.25)',
    backgroundColor: '#FFFFFF',
  },
});

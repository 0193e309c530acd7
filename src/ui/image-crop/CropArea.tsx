import { StyleSheet } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { Corner } from './Corner';
import type { CornerName, Edges, ImageFrame } from './crop-geometry';
import { useBoxMove } from './useCropGestures';

const CORNERS: CornerName[] = ['topLeft', 'topRight', 'bottomLeft', 'bottomRight'];

type Props = { frame: ImageFrame; crop: SharedValue<Edges> };

/** The crop box with its handles, and shades over what will be cut off. */
export function CropArea({ frame, crop }: Props) {
  const move = useBoxMove(frame, crop);
  const boxStyle = useAnimatedStyle(() => {
    const { left, top, right, bottom } = crop.get();
    return { left, top, width: right - left, height: bottom - top };
  });
  return (
    <>
      <Shades frame={frame} crop={crop} />
      <GestureDetector gesture={move}>
        <Animated.View style={[styles.box, boxStyle]} />
      </GestureDetector>
      {CORNERS.map((corner) => (
        <Corner key={corner} corner={corner} frame={frame} crop={crop} />
      ))}
    </>
  );
}

function Shades({ frame, crop }: Props) {
  const above = useAnimatedStyle(() => ({ height: Math.max(0, crop.get().top - frame.top) }));
  const below = useAnimatedStyle(() => {
    const { bottom } = crop.get();
    return { top: bottom, height: Math.max(0, frame.bottom - bottom) };
  });
  const left = useAnimatedStyle(() => {
    const box = crop.get();
    return { top: box.top, height: box.bottom - box.top, width: Math.max(0, box.left - frame.left) };
  });
  const right = useAnimatedStyle(() => {
    const box = crop.get();
    return {
      top: box.top,
      height: box.bottom - box.top,
      left: box.right,
      width: Math.max(0, frame.right - box.right),
    };
  });
  return (
    <>
      <Animated.View
        style={[styles.shade, { left: frame.left, top: frame.top, width: frame.width }, above]}
      />
      <Animated.View style={[styles.shade, { left: frame.left, width: frame.width }, below]} />
      <Animated.View style={[styles.shade, { left: frame.left }, left]} />
      <Animated.View style={[styles.shade, right]} />
    </>
  );
}

const styles = StyleSheet.create({
  shade: { position: 'absolute', backgroundColor: 'rgba(0,0,0,0.55)', pointerEvents: 'none' },
  box: { position: 'absolute', borderWidth: 1.5, borderColor: '#FFFFFF' },
});

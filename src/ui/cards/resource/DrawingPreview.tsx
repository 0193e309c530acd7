import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import type { NoteStroke } from '@/data/records';
import { shownInk } from '@/ui/theme/ink';
import { drawingScale, drawingTransform, strokePath, strokesOf } from './drawing';

type Props = { strokes: readonly NoteStroke[] | null | undefined; style?: StyleProp<ViewStyle> };

/** A note's freehand drawing in a small frame. */
export function DrawingPreview({ strokes, style }: Props) {
  const [size, setSize] = useState({ width: 0, height: 0 });
  const drawn = strokesOf(strokes);
  if (drawn.length === 0) return null;
  const scale = drawingScale(drawn, size.width, size.height);
  return (
    <View style={[styles.frame, style]} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      {scale > 0 && (
        <Svg width={size.width} height={size.height}>
          <G transform={drawingTransform(scale)}>
            {drawn.map((stroke, place) => (
              <Path
                // biome-ignore lint/suspicious/noArrayIndexKey: strokes have no id, and their order stays.
                key={place}
                d={strokePath(stroke)}
                fill="none"
                // The frame is light in both themes.
                stroke={shownInk(stroke.color, false)}
                strokeWidth={stroke.width}
                strokeLinecap="round"
                strokeLinejoin="round"
              />
            ))}
          </G>
        </Svg>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    height: 58,
    borderRadius: 9,
    backgroundColor: 'rgba(255, 255, 255, 0.58)',
    overflow: 'hidden',
    pointerEvents: 'none',
  },
});

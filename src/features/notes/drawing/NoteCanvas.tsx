import { useEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { NoteStroke } from '@/data/records';
import { ownTouches } from '@/platform/browser';
import { PALETTE, WIDTHS } from './pens';
import { type Canvas, createStrokeGesture } from './stroke-gesture';
import { buildPath, type EditorBlock, strokeShift } from './strokes';

type Props = {
  strokes?: readonly NoteStroke[];
  /** Gets all strokes, the new one last. */
  onChange?: (strokes: NoteStroke[]) => void;
  editing?: boolean;
  height?: number;
  color?: string;
  strokeWidth?: number;
  onNeedMoreSpace?: () => void;
  onScrollBy?: (dy: number) => void;
  scrollOffset?: number;
  hideStrokes?: boolean;
  blocks?: readonly EditorBlock[];
};

const NOTHING: readonly never[] = [];

/** Draws over the note's text, and shows what was drawn there. */
export function NoteCanvas({
  strokes = NOTHING,
  onChange,
  editing = true,
  height,
  color = PALETTE[0],
  strokeWidth = WIDTHS[1],
  onNeedMoreSpace,
  onScrollBy,
  scrollOffset = 0,
  hideStrokes = false,
  blocks = NOTHING,
}: Props) {
  const [inProgress, setInProgress] = useState<NoteStroke | null>(null);
  const latest = useRef<Canvas>(null);
  useEffect(() => {
    const onStroke = (stroke: NoteStroke) => onChange?.([...strokes, stroke]);
    latest.current = { color, strokeWidth, height, scrollOffset, onStroke, onScrollBy, onNeedMoreSpace };
  });
  const [gesture] = useState(() => createStrokeGesture(() => latest.current!, setInProgress));

  const pathOf = (stroke: NoteStroke, key: number, shift: number) => (
    <Path
      key={key}
      d={buildPath(stroke.points, scrollOffset - shift)}
      stroke={stroke.color}
      strokeWidth={stroke.width}
      strokeLinecap="round"
      strokeLinejoin="round"
      fill="none"
    />
  );
  const committed = hideStrokes
    ? null
    : strokes.map((stroke, place) => pathOf(stroke, place, strokeShift(stroke, blocks)));

  return (
    <View
      style={[styles.canvas, ownTouches]}
      onStartShouldSetResponder={() => editing}
      onMoveShouldSetResponder={() => editing}
      onResponderTerminationRequest={() => false}
      onResponderGrant={({ nativeEvent }: GestureResponderEvent) => gesture.start(nativeEvent)}
      onResponderMove={({ nativeEvent }: GestureResponderEvent) => gesture.move(nativeEvent)}
      onResponderRelease={gesture.end}
      onResponderTerminate={gesture.cancel}
    >
      <View style={styles.drawing}>
        <Svg width="100%" height="100%">
          {committed}
          {inProgress && pathOf(inProgress, -1, 0)}
        </Svg>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  canvas: { flex: 1 },
  drawing: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});

import { useEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import type { NoteStroke } from '@/data/records';
import { ownTouches } from '@/platform/browser';
import { DrawnLines } from './DrawnLines';
import { PALETTE, WIDTHS } from './pens';
import { type Canvas, createStrokeGesture } from './stroke-gesture';
import type { EditorBlock } from './strokes';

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
        {!hideStrokes && <DrawnLines strokes={strokes} blocks={blocks} scrollOffset={scrollOffset} />}
        {editing && (
          <DrawnLines
            strokes={inProgress ? [inProgress] : NOTHING}
            blocks={NOTHING}
            scrollOffset={scrollOffset}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  canvas: { flex: 1 },
  drawing: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});

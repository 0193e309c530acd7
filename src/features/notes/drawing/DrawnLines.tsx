import { StyleSheet } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import type { NoteStroke } from '@/data/records';
import { buildPath, type EditorBlock, pointsOn, strokeShift } from './strokes';

type LineProps = Pick<NoteStroke, 'points' | 'color' | 'width'> & { shift: number };

const Line = ({ points, color, width, shift }: LineProps) => (
  <Path
    d={buildPath(points, -shift)}
    stroke={color}
    strokeWidth={width}
    strokeLinecap="round"
    strokeLinejoin="round"
    fill="none"
  />
);

type Props = {
  strokes: readonly NoteStroke[];
  blocks: readonly EditorBlock[];
  scrollOffset: number;
};

/**
 * Strokes on a surface of their own. A phone draws a surface as a whole: what changes with each move of the finger
 * belongs on another one than a page full of lines.
 */
export const DrawnLines = ({ strokes, blocks, scrollOffset }: Props) => (
  <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
    <G translateY={-scrollOffset}>
      {strokes.map((stroke, place) => (
        <Line
          // biome-ignore lint/suspicious/noArrayIndexKey: strokes have no ids.
          key={place}
          points={pointsOn(blocks, stroke)}
          color={stroke.color}
          width={stroke.width}
          shift={strokeShift(stroke, blocks)}
        />
      ))}
    </G>
  </Svg>
);

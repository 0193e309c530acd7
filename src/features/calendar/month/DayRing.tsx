import { useId } from 'react';
import { StyleSheet } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Stop } from 'react-native-svg';
import type { ColorPalette } from '@/ui/theme';

type Props = {
  /** One for each type of content that begins or ends on the day. */
  typeColors: string[];
  selected: boolean;
  isToday: boolean;
  colors: ColorPalette;
  accent: string;
};

export const RING_SIZE = 44;

/** A ring in the colours of the day's content. The selected day and today also have an outline around it. */
export function DayRing({ typeColors, selected, isToday, colors, accent }: Props) {
  const gradientId = useId();
  const hasContent = typeColors.length > 0;
  const hasOutline = selected || isToday;
  if (!hasContent && !hasOutline) return null;
  const width = selected ? 2.5 : 1.5;
  const ring = { cx: 22, cy: 22, fill: 'none' };
  return (
    <Svg width={RING_SIZE} height={RING_SIZE} viewBox="0 0 44 44" style={styles.ring}>
      {typeColors.length > 1 && (
        <Defs>
          <LinearGradient id={gradientId} gradientUnits="userSpaceOnUse" x1={0} y1={0} x2={44} y2={44}>
            {typeColors.map((color, i) => (
              <Stop key={color} offset={`${(i / (typeColors.length - 1)) * 100}%`} stopColor={color} />
            ))}
          </LinearGradient>
        </Defs>
      )}
      {hasContent && (
        <Circle
          {...ring}
          r={16.5}
          strokeWidth={3}
          stroke={typeColors.length > 1 ? `url(#${gradientId})` : typeColors[0]}
        />
      )}
      {hasOutline && (
        <Circle
          {...ring}
          r={22 - width / 2}
          strokeWidth={width}
          stroke={selected && hasContent ? colors.text : accent}
        />
      )}
    </Svg>
  );
}

const styles = StyleSheet.create({ ring: { ...StyleSheet.absoluteFill, pointerEvents: 'none' } });

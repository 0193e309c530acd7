import { StyleSheet, Text, type TextProps, useWindowDimensions } from 'react-native';

const LARGEST_SCALE = 1.2;

/**
 * A text of a bubble, which grows only a little with the system's letters. `maxFontSizeMultiplier` would limit the
 * letters alone: their lines would still grow apart.
 */
export function BubbleText({ style, ...props }: TextProps) {
  const scale = Math.min(useWindowDimensions().fontScale, LARGEST_SCALE);
  const { fontSize = 0, lineHeight = 0 } = StyleSheet.flatten(style) ?? {};
  const size = { fontSize: fontSize * scale, lineHeight: lineHeight * scale };
  return <Text allowFontScaling={false} style={[style, size]} {...props} />;
}

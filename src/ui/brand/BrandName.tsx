import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { fonts } from '../theme';

type Props = { size?: number; strongColor: string; softColor: string; style?: StyleProp<ViewStyle> };

/** The product's name as a wordmark in two styles. */
export function BrandName({ size = 20, strongColor, softColor, style }: Props) {
  const run = { fontSize: size, lineHeight: Math.round(size * 1.25), letterSpacing: -0.01 * size };
  return (
    <View
      accessible
      accessibilityRole="text"
      accessibilityLabel="TenvoLis"
      style={[styles.row, { transform: [{ translateY: -0.07 * size }] }, style]}
    >
      <Text style={[styles.strong, run, { color: strongColor }]}>Tenvo</Text>
      <Text style={[styles.soft, run, { color: softColor }]}>Lis</Text>
    </View>
  );
}

const text = { includeFontPadding: false, textAlignVertical: 'center' } as const;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', flexShrink: 0 },
  strong: { ...text, fontFamily: fonts.brandStrong },
  soft: { ...text, fontFamily: fonts.brandSoft },
});

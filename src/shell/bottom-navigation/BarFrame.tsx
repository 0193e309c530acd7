import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { componentTokens, useAppTheme } from '@/ui/theme';
import { SidewaysScroll } from '@/ui/widgets/SidewaysScroll';
import type { BarLayout } from './layout';

/** The bar without its buttons. It lies over the screen, so screens leave room for it below their lists. */
export function BarFrame({ layout, children }: { layout: BarLayout; children: ReactNode }) {
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  return (
    <View
      accessibilityRole="toolbar"
      style={[
        styles.bar,
        {
          minHeight: layout.barHeight,
          paddingBottom: Math.max(insets.bottom + layout.lift, 8),
          paddingLeft: Math.max(insets.left, 8),
          paddingRight: Math.max(insets.right, 8),
          backgroundColor: colors.bg,
          borderTopColor: colors.border,
          shadowColor: colors.primary,
        },
      ]}
    >
      {layout.scrolls ? (
        <SidewaysScroll showsHorizontalScrollIndicator={false}>{children}</SidewaysScroll>
      ) : (
        <View style={[styles.row, layout.isWide && styles.wideRow]}>{children}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    zIndex: 30,
    paddingTop: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopLeftRadius: componentTokens.surfaceRadius,
    borderTopRightRadius: componentTokens.surfaceRadius,
    shadowOffset: { width: 0, height: -2 },
    shadowOpacity: componentTokens.surfaceShadowOpacity,
    shadowRadius: componentTokens.surfaceShadowRadius,
    elevation: componentTokens.surfaceElevation,
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  wideRow: { width: '100%', maxWidth: 720, alignSelf: 'center' },
});

/*
 * Lays a coloured fill over a track.
 */
import { StyleSheet, View } from 'react-native';
import { useAppTheme } from '@/ui/theme';

/** A thin progress bar. */
export function Bar({ percent, color }: { percent: number; color: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.track, { backgroundColor: colors.surfaceSoft }]}>
      <View style={[styles.fill, { width: `${percent}%`, backgroundColor: color }]} />
    </View>
  );
}

/**
 * The track grows along a row, so the parent must be one; its hidden overflow cuts off a fill
 * above 100 percent.
 */
const styles = StyleSheet.create({
  track: { flexGrow: 1, flexShrink: 1, height: 6, borderRadius: 3, overflow: 'hidden' },
  fill: { height: 6, borderRadius: 3 },
});

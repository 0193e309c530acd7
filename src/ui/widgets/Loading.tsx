import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { after } from '@/platform/clock';
import { KelpoLoading } from '../mascot';
import { useAppTheme } from '../theme';

/** Stands in for a screen that has nothing to draw yet. Short waits show no drawing at all. */
export function Loading() {
  const { colors } = useAppTheme();
  const [isLong, setIsLong] = useState(false);
  useEffect(() => after(200, () => setIsLong(true)), []);
  return (
    <View accessibilityRole="progressbar" style={[styles.view, { backgroundColor: colors.bg }]}>
      {isLong && (
        <Animated.View entering={FadeIn.duration(220)}>
          <KelpoLoading lineColor={colors.primary} />
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ view: { flex: 1, alignItems: 'center', justifyContent: 'center' } });

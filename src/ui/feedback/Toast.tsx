/*
 * Draws one toast in the state it is given and keeps no timer of its own. A single shared value, 0
 * for away and 1 for present, drives both the fade and the slide, and the effect sends it to one
 * end or the other as `toast.leaving` changes. Whether the toast has an `onPress` decides if it
 * takes touches and what screen readers call it.
 */
import { useEffect } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { Ionicons } from '@/ui/icons';
import { type ColorPalette, fonts, useAppTheme } from '@/ui/theme';
import { EXIT_DURATION, type ShownToast } from './toast-control';

const ENTER = { duration: 240, easing: Easing.out(Easing.cubic) };
/**
 * Lasts as long as `createToastControl` waits between `leaving` and the removal. A longer exit
 * would be cut off when the toast unmounts.
 */
const EXIT = { duration: EXIT_DURATION, easing: Easing.in(Easing.quad) };
const LIFT = -8;

/** Needs a `key` of its own for each toast, so that each one fades in. */
export function Toast({ toast, onPress }: { toast: ShownToast; onPress: () => void }) {
  const { colors, isDark } = useAppTheme();
  const styles = createStyles(colors, isDark);
  const presence = useSharedValue(0);

  useEffect(() => {
    // A timing starts from the value reached so far, so a toast that leaves before its 240 ms
    // entrance is over turns back without a jump.
    presence.set(toast.leaving ? withTiming(0, EXIT) : withTiming(1, ENTER));
  }, [presence, toast.leaving]);

  // At 0 the toast is transparent and 8 points above its place, at 0.5 it is 4 points above, at 1
  // it rests.
  const motion = useAnimatedStyle(() => ({
    opacity: presence.get(),
    transform: [{ translateY: LIFT * (1 - presence.get()) }],
  }));

  // Without a handler, touches on the pill go through to the screen beneath it.
  const isPressable = toast.onPress !== undefined;
  return (
    <View style={styles.layer}>
      <Animated.View style={[styles.holder, !isPressable && styles.untouchable, motion]}>
        <Pressable
          style={styles.pill}
          onPress={onPress}
          disabled={!isPressable}
          accessibilityRole={isPressable ? 'button' : 'alert'}
          accessibilityLiveRegion="polite"
        >
          <Ionicons name={toast.icon ?? 'checkmark'} size={15} color={colors.primary} />
          <View style={styles.texts}>
            <Text style={styles.message}>{toast.message}</Text>
            {toast.detail !== '' && <Text style={styles.detail}>{toast.detail}</Text>}
          </View>
          {toast.actionLabel ? <Text style={styles.action}>{toast.actionLabel}</Text> : null}
        </Pressable>
      </Animated.View>
    </View>
  );
}

/**
 * The layer is wider than most pills, so `box-none` leaves the space beside them to the app.
 */
const createStyles = (colors: ColorPalette, isDark: boolean) =>
  StyleSheet.create({
    layer: {
      position: 'absolute',
      top: 48,
      left: 18,
      right: 18,
      alignItems: 'center',
      zIndex: 999,
      pointerEvents: 'box-none',
    },
    holder: { maxWidth: 360 },
    untouchable: { pointerEvents: 'none' },
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 42,
      paddingVertical: 9,
      paddingHorizontal: 18,
      borderRadius: 999,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.border,
      backgroundColor: colors.surface,
      shadowColor: colors.text,
      shadowOffset: { width: 0, height: 8 },
      shadowRadius: 20,
      shadowOpacity: isDark ? 0.3 : 0.1,
      elevation: 7,
    },
    texts: { flexShrink: 1, marginLeft: 9, gap: 1 },
    message: { fontFamily: fonts.medium, fontSize: 13.5, letterSpacing: 0.1, color: colors.text },
    detail: { fontFamily: fonts.regular, fontSize: 11.5, lineHeight: 15, color: colors.muted },
    action: { marginLeft: 14, fontFamily: fonts.bold, fontSize: 13.5, color: colors.primary },
  });

import { useEffect, useEffectEvent } from 'react';
import { Pressable, Text } from 'react-native';
import Animated, {
  Easing,
  FadeInDown,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import type { HomeToast } from '../actions/useHomeToast';
import { useHomeLook } from '../look/HomeLook';

const SHOWN_MS = 4000;

type Props = {
  toast: HomeToast;
  /** From the lower edge of the screen. */
  bottom: number;
  onDone: () => void;
};

/** Says what has happened. If it can be undone, the user has time for that until the bar has run out. */
export function Toast({ toast, bottom, onDone }: Props) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  const remaining = useSharedValue(1);
  const finish = useEffectEvent(onDone);
  useEffect(() => {
    remaining.set(withTiming(0, { duration: SHOWN_MS, easing: Easing.linear }));
    return after(SHOWN_MS, () => finish());
  }, [remaining]);
  const bar = useAnimatedStyle(() => ({ width: `${remaining.get() * 100}%` }));
  return (
    <Animated.View
      aria-live="polite"
      entering={FadeInDown.springify().damping(16)}
      exiting={FadeOut.duration(200)}
      style={[styles.toast, { bottom }]}
    >
      <Text style={styles.toastText}>{toast.text}</Text>
      {toast.undo && (
        <Pressable
          accessibilityRole="button"
          onPress={() => {
            void toast.undo?.();
            onDone();
          }}
          style={styles.toastUndo}
        >
          <Text style={styles.toastUndoText}>{t('home.toast.undo')}</Text>
        </Pressable>
      )}
      <Animated.View style={[styles.toastBar, bar]} />
    </Animated.View>
  );
}

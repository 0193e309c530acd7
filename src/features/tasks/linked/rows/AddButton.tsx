/*
 * Draws a small icon button that adds an item or an image. It reacts to a normal press, or with
 * `actsOnTouch` through the handlers of `onActivate` and `onTouch`; both ways run the same
 * function.
 */
import { Pressable, StyleSheet } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { hapticFeedback, onActivate, onTouch } from '@/ui/widgets';

type Props = {
  /**
   * Chooses the icon and the spoken label only; what is added is up to `onPress`.
   */
  adds: 'item' | 'image';
  /** For a draft, whose field would close before the finger is lifted. */
  actsOnTouch?: boolean;
  onPress: () => void;
};

/** Adds something to the item that is open below the row. */
export function AddButton({ adds, actsOnTouch = false, onPress }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Kept apart from the handlers so that the haptic comes with the action whichever way it is
  // started.
  const act = () => {
    hapticFeedback.light();
    onPress();
  };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t(
        adds === 'item' ? 'taskLinks.accessibility.addItem' : 'blankNote.accessibility.addImage',
      )}
      hitSlop={6}
      {...(actsOnTouch ? { ...onActivate(act), ...onTouch(act) } : { onPress: act })}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Ionicons name={adds === 'item' ? 'add' : 'image-outline'} size={18} color={colors.primary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 26, height: 26, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});

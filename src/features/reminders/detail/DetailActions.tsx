import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type TextIn, useTranslation } from '@/i18n';
import { useTouchGuard } from '@/ui/hooks/useTouchGuard';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, onPrimary, radius, spacing, useAppTheme } from '@/ui/theme';
import type { DetailView } from './detail-view';

type Props = {
  view: DetailView;
  hasSource: boolean;
  isBusy: boolean;
  onComplete: () => void;
  onSource: () => void;
  onReschedule: () => void;
  onSnooze: () => void;
  onCancel: () => void;
};

/** What can be done about the reminder now. */
export function DetailActions({ view, hasSource, isBusy, ...on }: Props) {
  // The buttons move with these: "Cancel" comes to where "Complete" was, and ends the whole series.
  const touchGuard = useTouchGuard(`${view.current?._id} ${view.state}`);
  return (
    <View style={[styles.actions, touchGuard]}>
      {view.canComplete && (
        <Action name="complete" icon="checkmark" look="main" disabled={isBusy} onPress={on.onComplete} />
      )}
      {hasSource && <Action name="goSource" icon="open-outline" onPress={on.onSource} />}
      {view.needsNewTime && <Action name="reschedule" icon="calendar-outline" onPress={on.onReschedule} />}
      {view.canSnooze && <Action name="snooze" icon="time-outline" disabled={isBusy} onPress={on.onSnooze} />}
      {view.isManager && (
        <Action
          name="cancel"
          icon="close-circle-outline"
          look="danger"
          disabled={isBusy}
          onPress={on.onCancel}
        />
      )}
    </View>
  );
}

type ActionProps = {
  name: TextIn<'remindersPage.detail'>;
  icon: IconName;
  look?: 'main' | 'danger';
  disabled?: boolean;
  onPress: () => void;
};

function Action({ name, icon, look, disabled = false, onPress }: ActionProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const ink = look === 'main' ? onPrimary(colors) : look === 'danger' ? colors.danger : colors.text;
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: look === 'main' ? colors.primary : colors.card, borderColor: colors.border },
        disabled && styles.disabled,
        pressed && styles.pressed,
      ]}
    >
      <Ionicons name={icon} size={18} color={ink} />
      <Text style={[styles.label, { color: ink }]}>{t(`remindersPage.detail.${name}`)}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  actions: { gap: spacing.sm },
  button: {
    minHeight: 50,
    paddingHorizontal: spacing.lg,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    borderWidth: 1,
    borderRadius: radius.lg,
  },
  disabled: { opacity: 0.6 },
  pressed: { opacity: 0.75 },
  label: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 14.5 },
});

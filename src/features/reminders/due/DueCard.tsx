/*
 * Shows one due reminder in a modal, with its texts above and the answers below. It keeps no state
 * of the reminder itself: `due` and `busy` come from outside, and a press goes back through a
 * callback, so the caller decides when the card disappears. The texts can scroll while the buttons
 * stay in place below them.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { formatDeviceDateTime } from '@/data/device-time';
import { localeTag, normalizeLanguage, upperIn, useTranslation } from '@/i18n';
import { useTouchGuard } from '@/ui/hooks/useTouchGuard';
import { Ionicons } from '@/ui/icons';
import { Modal } from '@/ui/modal';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { DueButton } from './DueButton';
import type { DueReminder } from './due-reminder';
import { TurningLight } from './TurningLight';

type Props = {
  /**
   * An empty title is replaced by a general one, and without a description that row is left out.
   */
  due: DueReminder;
  /**
   * Either value disables completing and snoozing together, so that the two can't overlap.
   * Completing shows a spinner, while snoozing only dims its button.
   */
  busy: 'completing' | 'snoozing' | null;
  onComplete: () => void;
  onSnooze: () => void;
  onView: () => void;
  /**
   * Serves the close button and the modal's own request to close. Both stay usable while an answer
   * is under way, so it can be called with `busy` set.
   */
  onClose: () => void;
};

/** A reminder that has come due, over whatever the user is doing. */
export function DueCard({ due, busy, onComplete, onSnooze, onView, onClose }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  // Goes to the block that holds the buttons, so it covers all four at once and leaves the
  // scrolling texts alone.
  const touchGuard = useTouchGuard();
  // The same language formats the time and turns the small heading into capitals. Capitals depend
  // on it: Turkish makes İ out of i, where English makes I.
  const language = normalizeLanguage(i18n.language);
  // Shows when the reminder was due, not the present time: one for 10:30 that is found at 11:00
  // still says 10:30. If the formatting yields nothing, the row is left out.
  const time = formatDeviceDateTime(due._dueTrigger, localeTag(language), {
    hour: '2-digit',
    minute: '2-digit',
  });
  return (
    <Modal animationType="fade" onRequestClose={onClose}>
      <View style={[styles.backdrop, { backgroundColor: colors.backdrop }]}>
        <View style={[styles.rim, { backgroundColor: colors.border }]}>
          <TurningLight color={colors.primary} />
          <View accessibilityViewIsModal style={[styles.card, { backgroundColor: colors.surface }]}>
            <ScrollView bounces={false} style={styles.texts} contentContainerStyle={styles.centered}>
              <View style={[styles.tile, { backgroundColor: colors.primarySurface }]}>
                <Ionicons name="alarm-outline" size={28} color={colors.primary} />
              </View>
              <Text style={[styles.eyebrow, { color: colors.primary }]}>
                {upperIn(language, t('remindersPage.due.eyebrow'))}
              </Text>
              <Text
                accessibilityRole="header"
                numberOfLines={4}
                style={[styles.title, { color: colors.text }]}
              >
                {due.title || t('remindersPage.due.fallbackTitle')}
              </Text>
              {due.description ? (
                <Text numberOfLines={6} style={[styles.description, { color: colors.muted }]}>
                  {due.description}
                </Text>
              ) : null}
              {time ? <Text style={[styles.time, { color: colors.text }]}>{time}</Text> : null}
            </ScrollView>
            <View style={[styles.buttons, touchGuard]}>
              <DueButton
                label={t('remindersPage.due.complete')}
                icon="checkmark"
                isMain
                isBusy={busy === 'completing'}
                disabled={busy !== null}
                onPress={onComplete}
              />
              <View style={styles.pair}>
                <DueButton
                  label={t('remindersPage.due.snooze')}
                  isDimmed={busy === 'snoozing'}
                  disabled={busy !== null}
                  onPress={onSnooze}
                />
                <DueButton label={t('remindersPage.due.open')} onPress={onView} />
              </View>
              <DueButton label={t('remindersPage.due.close')} isPlain onPress={onClose} />
            </View>
          </View>
        </View>
      </View>
    </Modal>
  );
}

/**
 * The rim's padding of 2 is the strip in which the turning light stays visible, because the card
 * is drawn over the rest and `overflow` cuts the light at the rounded edge. The radii belong
 * together: 26 outside less 2 of padding gives 24 inside, which keeps the strip equally wide
 * around the corners. Rim, card and texts may all shrink, and without that the long texts would
 * push the buttons off the screen.
 */
const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.xl,
    paddingVertical: spacing.lg,
  },
  rim: { flexShrink: 1, width: '100%', maxWidth: 380, padding: 2, borderRadius: 26, overflow: 'hidden' },
  card: { flexShrink: 1, padding: spacing.xl, borderRadius: 24 },
  // With enlarged letters the texts scroll, so that the buttons stay on the screen.
  texts: { flexGrow: 0, flexShrink: 1 },
  centered: { alignItems: 'center' },
  tile: { width: 60, height: 60, borderRadius: radius.xl, alignItems: 'center', justifyContent: 'center' },
  eyebrow: {
    marginTop: spacing.lg,
    textAlign: 'center',
    fontFamily: fonts.bold,
    fontSize: 11,
    letterSpacing: 1,
  },
  title: { marginTop: 6, textAlign: 'center', fontFamily: fonts.bold, fontSize: 20, lineHeight: 27 },
  description: {
    marginTop: spacing.sm,
    textAlign: 'center',
    fontFamily: fonts.regular,
    fontSize: 14,
    lineHeight: 20,
  },
  time: { marginTop: spacing.md, fontFamily: fonts.semibold, fontSize: 15, fontVariant: ['tabular-nums'] },
  buttons: { marginTop: spacing.xl, gap: spacing.sm },
  pair: { flexDirection: 'row', gap: spacing.sm },
});

/*
 * Shows the current reminder interval on a card and lets it be changed in a picker. The two are
 * separate components joined by the screen's layer: the card asks for the layer 'hours', and the
 * picker is visible while that is the current one. A choice goes to saveReminderHours, and both
 * read the interval back from the review.
 */
import { Pressable, StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { OptionModal } from '@/ui/option-sheet';
import { fonts, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { useSettings } from '../actions/useSettings';
import { openNext, useConsole, useReview, useScreen } from '../ConsoleContext';
import { DEFAULT_REMINDER_HOURS, hoursLabel, REVIEW_REMINDER_HOUR_OPTIONS } from '../rules/settings';
import { SettingCard } from './SettingCard';

/**
 * Shared, so that the card and the picker fall back to the same 48 hours. A stored 0 is kept, as
 * it stands for off.
 */
const useHours = () => useReview((review) => review?.project.reviewReminderHours ?? DEFAULT_REMINDER_HOURS);

/** Sets how long work may wait for approval before managers are reminded of it. */
export function ReminderCard() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useConsole();
  // While approval is not required, the card is faded, cannot be pressed and says what it needs.
  const isApprovalOn = useReview((review) => !!review?.project.requireTaskApproval);
  const hours = useHours();
  return (
    <Pressable
      accessibilityRole="button"
      disabled={!isApprovalOn}
      onPress={() => {
        hapticFeedback.light();
        // The kind must be the one that HoursPicker looks for.
        openNext(screen, { kind: 'hours' });
      }}
      style={({ pressed }) => [pressed && styles.pressed, !isApprovalOn && styles.off]}
    >
      <SettingCard
        icon="notifications-outline"
        color={colors.warning}
        title={t('projectAdmin.reviewReminder.title')}
        text={t(`projectAdmin.reviewReminder.${isApprovalOn ? 'desc' : 'needsApproval'}`)}
      >
        <Text style={[styles.value, { color: colors.text }]}>{hoursLabel(hours, t)}</Text>
        <Ionicons name="chevron-forward" size={16} color={colors.subtleText} />
      </SettingCard>
    </Pressable>
  );
}

/**
 * The options carry their hours as strings, so 72 goes in as '72' and is turned back into a number
 * before it is saved.
 */
export function HoursPicker() {
  const { t } = useTranslation();
  const { screen } = useConsole();
  const { saveReminderHours } = useSettings();
  const isOpen = useScreen(({ layer }) => layer?.kind === 'hours');
  const hours = useHours();
  return (
    <OptionModal
      visible={isOpen}
      title={t('projectAdmin.reviewReminder.title')}
      options={REVIEW_REMINDER_HOUR_OPTIONS.map((value) => ({
        value: String(value),
        label: hoursLabel(value, t),
      }))}
      selected={String(hours)}
      onSelect={(value) => saveReminderHours(Number(value))}
      onClose={() => screen.set({ layer: null })}
    />
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.7 },
  off: { opacity: 0.5 },
  value: { fontFamily: fonts.semibold, fontSize: 13, lineHeight: 18 },
});

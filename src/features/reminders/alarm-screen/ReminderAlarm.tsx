/*
 * Fills the screen for a ringing alarm with what the notification carries: its title, its body and
 * a map of texts that holds the time, the locale, the link and the button labels. Nothing is read
 * from the app's reminders or the server. Both buttons silence the alarm first; then one opens the
 * link and the other leaves the window. While the screen is mounted it counts as an open alarm.
 */
import { useLayoutEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { formatDeviceDateTime } from '@/data/device-time';
import { markLink } from '@/data/first-opening';
import { countOpenAlarm } from '@/data/reminders';
import { localeTag } from '@/i18n';
import { loadAlarms } from '@/platform/alerts/alarms';
import { now } from '@/platform/clock';
import { openLink } from '@/platform/links';
import { leaveWindow } from '@/platform/screen/back-button';
import { Ionicons } from '@/ui/icons';
import { AppThemeProvider, fonts, onPrimary, radius, spacing, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets/FittedText';

/**
 * Values in `data` are text, as `scheduleAlarmScreen` turns numbers into strings before it hands
 * them over. Every field is optional, and the defaults below let the screen render without any of
 * them.
 */
type Props = { notification?: { id?: string; title?: string; body?: string; data?: Record<string, string> } };

/** An alarm that rings, alone on the screen: the app itself may not be running. */
export const ReminderAlarm = ({ notification = {} }: Props) => (
  <AppThemeProvider>
    <RingingAlarm {...notification} />
  </AppThemeProvider>
);

/** The texts were stored with the alarm, in the language that the app had then. */
function RingingAlarm({ id = '', title, body, data = {} }: NonNullable<Props['notification']>) {
  const { colors } = useAppTheme();
  // `triggerAt` comes as text and is turned back into a number. If it is missing or unreadable,
  // `Number` gives NaN, and the current time is shown instead.
  const time = formatDeviceDateTime(Number(data.triggerAt) || now(), localeTag(data.locale ?? ''), {
    hour: '2-digit',
    minute: '2-digit',
  });

  // React calls the function that `countOpenAlarm` returns when the screen unmounts, which lowers
  // the count again. The empty list keeps later renders from counting the same window twice.
  useLayoutEffect(countOpenAlarm, []);

  const silence = async () => {
    // Cancelling the alarm ends its sound.
    const alarms = await loadAlarms();
    // A failed cancel is ignored, so that the button's second step still follows. Without an
    // alarms module the whole chain is skipped.
    await alarms?.cancel(id).catch(() => undefined);
  };

  /** Opens the app. This window closes by itself as soon as the app's own window is there. */
  const view = () =>
    silence()
      .then(() => openLink(markLink(data.deepLink ?? '')))
      .catch(leaveWindow);

  // `screenTexts` leaves `deepLink` empty if the alert has no `url` or the app no scheme; then
  // only the dismiss button is shown.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <ScrollView bounces={false} contentContainerStyle={styles.texts}>
        <View style={[styles.tile, { backgroundColor: colors.primarySurface }]}>
          <Ionicons name="alarm-outline" size={44} color={colors.primary} />
        </View>
        <FittedText style={[styles.time, { color: colors.text }]}>{time}</FittedText>
        <Text accessibilityRole="header" numberOfLines={4} style={[styles.title, { color: colors.text }]}>
          {title}
        </Text>
        <Text numberOfLines={6} style={[styles.body, { color: colors.muted }]}>
          {body}
        </Text>
      </ScrollView>
      <View style={styles.buttons}>
        {data.deepLink ? (
          <Pressable
            accessibilityRole="button"
            onPress={() => void view()}
            style={[styles.button, { backgroundColor: colors.surfaceSoft }]}
          >
            <Text style={[styles.label, { color: colors.text }]}>{data.openLabel}</Text>
          </Pressable>
        ) : null}
        <Pressable
          accessibilityRole="button"
          onPress={() => void silence().then(leaveWindow)}
          style={[styles.button, { backgroundColor: colors.primary }]}
        >
          <Text style={[styles.label, { color: onPrimary(colors) }]}>{data.dismissLabel}</Text>
        </Pressable>
      </View>
    </View>
  );
}

/**
 * The texts are centred while they fit and scroll when they don't; the buttons are outside the
 * scroll view and stay in reach.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, paddingHorizontal: spacing.xl, paddingTop: 88, paddingBottom: 48 },
  texts: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  tile: { width: 92, height: 92, borderRadius: 46, alignItems: 'center', justifyContent: 'center' },
  time: { marginTop: spacing.xl, fontFamily: fonts.bold, fontSize: 52, fontVariant: ['tabular-nums'] },
  title: { marginTop: spacing.md, textAlign: 'center', fontFamily: fonts.bold, fontSize: 24, lineHeight: 32 },
  body: {
    marginTop: spacing.sm,
    textAlign: 'center',
    fontFamily: fonts.regular,
    fontSize: 16,
    lineHeight: 23,
  },
  buttons: { marginTop: spacing.lg, gap: spacing.md },
  button: { minHeight: 60, alignItems: 'center', justifyContent: 'center', borderRadius: radius.xl },
  label: { textAlign: 'center', fontFamily: fonts.bold, fontSize: 17 },
});

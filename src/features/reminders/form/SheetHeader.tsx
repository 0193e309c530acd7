/*
 * Draws the top of a reminder sheet: a bell tile, a title that depends on the request's mode, a
 * line naming the source, and a close button. It keeps no state and hands the close tap straight
 * to `onClose`.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import type { ReminderRequest } from '../ReminderProvider';

type Props = { request: ReminderRequest; onClose: () => void };

/** Says what is made or changed, and what it is about. */
export function SheetHeader({ request: { mode, source }, onClose }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Any mode but 'edit' gets the title for a new reminder. Without a source its line is left out;
  // an empty source title falls back to the type, which `??` wouldn't do.
  return (
    <View style={styles.header}>
      <View style={[styles.tile, { backgroundColor: colors.primarySurface }]}>
        <Ionicons name="notifications-outline" size={20} color={colors.primary} />
      </View>
      <View style={styles.texts}>
        <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
          {t(mode === 'edit' ? 'remindersPage.form.editTitle' : 'remindersPage.form.newTitle')}
        </Text>
        {source && (
          <Text numberOfLines={1} style={[styles.source, { color: colors.muted }]}>
            {source.title || source.type}
          </Text>
        )}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('remindersPage.form.close')}
        hitSlop={6}
        onPress={onClose}
        style={[styles.close, { backgroundColor: colors.surfaceSoft }]}
      >
        <Ionicons name="close" size={19} color={colors.text} />
      </Pressable>
    </View>
  );
}

/**
 * `texts` takes up the free width, so a long source title is cut instead of pushing the close
 * button out. That button is 36 wide, and a hit slop of 6 per side makes it 48 to the touch.
 */
const styles = StyleSheet.create({
  header: {
    paddingHorizontal: 20,
    paddingVertical: spacing.lg,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
  },
  tile: { width: 40, height: 40, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.bold, fontSize: 18 },
  source: { fontFamily: fonts.regular, fontSize: 12.5 },
  close: { width: 36, height: 36, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
});

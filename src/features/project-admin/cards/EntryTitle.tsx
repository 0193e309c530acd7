/*
 * Renders an entry's title in up to two lines, and for a checklist item a smaller line above it
 * that says where the item belongs.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';

export function EntryTitle({ entry }: { entry: ReviewEntry }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Empty parts are filtered out before joining, so an item without a path shows only its kind,
  // with no trailing dot.
  return (
    <View style={styles.texts}>
      {entry.kind === 'checklistItem' && (
        <View style={styles.place}>
          <Ionicons name="checkbox-outline" size={13} color={colors.muted} />
          <Text numberOfLines={1} style={[styles.path, { color: colors.muted }]}>
            {[t('projectAdmin.checklistItem'), entry.path].filter(Boolean).join(' · ')}
          </Text>
        </View>
      )}
      <Text numberOfLines={2} style={[styles.title, { color: colors.text }]}>
        {entry.title}
      </Text>
    </View>
  );
}

/**
 * The flex of 1 makes the texts fill the row, which pushes a chevron after them to the right edge.
 */
const styles = StyleSheet.create({
  texts: { flex: 1, gap: 2 },
  place: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  path: { flexShrink: 1, fontFamily: fonts.medium, fontSize: 12, lineHeight: 16 },
  title: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
});

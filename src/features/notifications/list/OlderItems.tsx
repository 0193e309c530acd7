import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useNow } from '@/ui/hooks/useNow';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { shownText } from '@/ui/widgets';
import { useIsHiddenMessage } from '../useIsHiddenMessage';
import type { ListedNotification } from './category';
import { relativeTime } from './relative-time';

type Props = { items: ListedNotification[]; expanded: boolean; ink: string; onToggle: () => void };

/** Older notifications about the same thing, collapsed at first. */
export function OlderItems({ items, expanded, ink, onToggle }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const now = useNow(items);
  const isHidden = useIsHiddenMessage();
  return (
    <View style={styles.older}>
      {expanded &&
        items.map((item) => (
          <View key={item._id} style={[styles.item, { borderTopColor: colors.border }]}>
            <Text numberOfLines={2} style={[styles.text, { color: colors.text }]}>
              {shownText((!isHidden(item) && item.body) || item.title)}
            </Text>
            <Text style={[styles.time, { color: colors.muted }]}>
              {relativeTime(item.createdAt, t, i18n.language, now)}
            </Text>
          </View>
        ))}
      <Pressable
        accessibilityRole="button"
        aria-expanded={expanded}
        hitSlop={{ top: 8, bottom: 8 }}
        onPress={onToggle}
        style={styles.toggle}
      >
        <Text style={[styles.toggleText, { color: ink }]}>
          {expanded ? t('notificationsPage.less') : t('notificationsPage.more', { count: items.length })}
        </Text>
        <Ionicons name={expanded ? 'chevron-up' : 'chevron-down'} size={14} color={ink} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  older: { paddingHorizontal: spacing.md, paddingBottom: spacing.sm },
  item: {
    flexDirection: 'row',
    gap: spacing.sm,
    paddingVertical: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  text: { flex: 1, fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  time: { fontFamily: fonts.regular, fontSize: 11, lineHeight: 18 },
  toggle: { alignSelf: 'flex-start', flexDirection: 'row', alignItems: 'center', gap: 4, paddingVertical: 6 },
  toggleText: { fontFamily: fonts.semibold, fontSize: 12 },
});

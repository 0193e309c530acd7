import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useNow } from '@/ui/hooks/useNow';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { shownText } from '@/ui/widgets';
import { useIsHiddenMessage } from '../useIsHiddenMessage';
import { notificationCategory } from './category';
import { contextPath } from './context-path';
import { CATEGORY_ICONS, toneOf } from './look';
import { OlderItems } from './OlderItems';
import { relativeTime } from './relative-time';
import { SwipeToRead } from './SwipeToRead';
import type { NotificationGroup } from './sections';

type Props = {
  group: NotificationGroup;
  /** Shows the older ones of the group too. */
  expanded: boolean;
  onPress: () => void;
  onToggle: () => void;
  onMarkRead: () => void;
};

export function NotificationCard({ group, expanded, onPress, onToggle, onMarkRead }: Props) {
  const { t, i18n } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const now = useNow(group);
  const { latest, unread, items } = group;
  const isHidden = useIsHiddenMessage()(latest);
  const category = notificationCategory(latest);
  const tone = toneOf(category, isDark);
  const place = contextPath(latest, t('sidebar.personal'));
  const ground = unread ? tone.tint : colors.card;
  const soft = { color: unread ? colors.text : colors.muted };

  return (
    <View style={styles.row}>
      <SwipeToRead enabled={unread} color={tone.accent} onRead={onMarkRead}>
        {/* Opaque, unlike the tints: the swipe's label lies beneath. */}
        <View style={[styles.card, { backgroundColor: colors.bg }]}>
          <View
            style={[
              styles.body,
              { backgroundColor: ground, borderLeftColor: unread ? tone.accent : colors.border },
            ]}
          >
            <Pressable
              accessibilityRole="button"
              onPress={onPress}
              style={({ pressed }) => [styles.main, pressed && styles.pressed]}
            >
              <View style={styles.top}>
                <View style={[styles.chip, { backgroundColor: unread ? colors.card : tone.tint }]}>
                  <Ionicons name={CATEGORY_ICONS[category]} size={13} color={tone.ink} />
                  <Text style={[styles.category, { color: tone.ink }]}>
                    {t(`notificationsPage.categories.${category}`)}
                  </Text>
                </View>
                <Text style={[styles.time, soft]}>
                  {relativeTime(latest.createdAt, t, i18n.language, now)}
                </Text>
                {unread && <View style={[styles.dot, { backgroundColor: tone.accent }]} />}
              </View>
              {place && (
                <View style={styles.place}>
                  <Ionicons name={place.icon} size={12} color={colors.muted} />
                  <Text numberOfLines={1} style={[styles.placeText, { color: colors.muted }]}>
                    {place.text}
                  </Text>
                </View>
              )}
              <Text
                numberOfLines={2}
                style={[styles.title, unread && styles.unreadTitle, { color: colors.text }]}
              >
                {shownText(latest.title)}
              </Text>
              {!!latest.body && !isHidden && (
                <Text numberOfLines={3} style={[styles.text, soft]}>
                  {shownText(latest.body)}
                </Text>
              )}
            </Pressable>
            {items.length > 1 && (
              <OlderItems items={items.slice(1)} expanded={expanded} ink={tone.ink} onToggle={onToggle} />
            )}
          </View>
        </View>
      </SwipeToRead>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { marginBottom: spacing.sm },
  card: { borderRadius: radius.lg, overflow: 'hidden' },
  body: { borderLeftWidth: 4 },
  main: { padding: spacing.md, gap: 5 },
  pressed: { opacity: 0.7 },
  top: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: spacing.sm,
    paddingVertical: 3,
    borderRadius: radius.sm,
  },
  category: { fontFamily: fonts.semibold, fontSize: 11 },
  time: { marginLeft: 'auto', fontFamily: fonts.regular, fontSize: 12 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  place: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  placeText: { flex: 1, fontFamily: fonts.regular, fontSize: 12 },
  title: { fontFamily: fonts.medium, fontSize: 15, lineHeight: 20 },
  unreadTitle: { fontFamily: fonts.bold },
  text: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});

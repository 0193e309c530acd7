import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useNotificationBadge } from '@/ui/badges';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, useAppTheme } from '@/ui/theme';
import { BadgeCount } from '@/ui/widgets';

type Props = {
  iconColor?: string;
  badgeColor?: string;
  badgeBorderColor?: string;
  backgroundColor?: string;
};

/** The bell of a header, with the number of unread notifications. */
export function NotificationHeaderButton({
  iconColor,
  badgeColor,
  badgeBorderColor,
  backgroundColor = 'transparent',
}: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  const count = useNotificationBadge();
  const badge = { backgroundColor: badgeColor ?? colors.danger, borderColor: badgeBorderColor ?? colors.bg };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('sidebar.notifications') + (count > 0 ? `, ${count}` : '')}
      hitSlop={6}
      onPress={() => router.push('/notifications')}
      style={({ pressed }) => [styles.button, { backgroundColor }, pressed && styles.pressed]}
    >
      <Ionicons name="notifications-outline" size={21} color={iconColor ?? colors.text} />
      {count > 0 && (
        <View style={[styles.badge, badge]}>
          <BadgeCount count={count} style={styles.count} />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { width: 38, height: 38, alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  pressed: { opacity: 0.6 },
  badge: {
    position: 'absolute',
    top: 1,
    left: 19,
    minWidth: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderRadius: 9,
    borderWidth: 1.5,
  },
  count: { fontFamily: fonts.bold, fontSize: 9, lineHeight: 12, color: '#FFFFFF' },
});

import { usePathname } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useInvitationBadge, useNotificationBadge } from '@/ui/badges';
import { spacing, useAppTheme } from '@/ui/theme';
import { FooterButton } from './FooterButton';
import { ThemePicker } from './ThemePicker';
import type { SidebarNavigation } from './useSidebarNavigation';

type Props = {
  navigation: SidebarNavigation;
  themePickerOpen: boolean;
  setThemePickerOpen: (open: boolean) => void;
};

export function SidebarFooter({ navigation, themePickerOpen, setThemePickerOpen }: Props) {
  const { t } = useTranslation();
  const path = usePathname();
  const { colors, isDark } = useAppTheme();
  const invitations = useInvitationBadge().total;
  const notifications = useNotificationBadge();
  return (
    <View style={styles.footer}>
      {themePickerOpen && <ThemePicker onClose={() => setThemePickerOpen(false)} />}
      <View style={[styles.bar, { backgroundColor: colors.bg, borderTopColor: colors.border }]}>
        <FooterButton
          label={t('sidebar.profile')}
          icon={{ normal: 'person-outline', active: 'person' }}
          active={path.startsWith('/profile')}
          count={invitations}
          onPress={() => void navigation.navigate('/profile')}
        />
        <FooterButton
          label={t('sidebar.notifications')}
          icon={{ normal: 'notifications-outline', active: 'notifications' }}
          active={path.startsWith('/notifications')}
          count={notifications}
          onPress={() => void navigation.navigate('/notifications')}
        />
        <FooterButton
          label={t('sidebar.theme')}
          icon={
            isDark ? { normal: 'moon-outline', active: 'moon' } : { normal: 'sunny-outline', active: 'sunny' }
          }
          active={themePickerOpen}
          onPress={() => setThemePickerOpen(!themePickerOpen)}
        />
        <FooterButton
          label="Ara"
          icon={{ normal: 'search-outline', active: 'search' }}
          active={false}
          onPress={() => void navigation.openSearch()}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { paddingTop: 2 },
  bar: { flexDirection: 'row', gap: spacing.xs, padding: 3, borderTopWidth: StyleSheet.hairlineWidth },
});

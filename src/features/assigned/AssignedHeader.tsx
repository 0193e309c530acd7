import { StatusBar } from 'expo-status-bar';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { SidebarButton } from '@/shell/sidebar';
import { fonts, useAppTheme } from '@/ui/theme';

export function AssignedHeader() {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, { minHeight: 58 + top, paddingTop: top }]}>
      <StatusBar style={isDark ? 'light' : 'dark'} />
      <SidebarButton />
      <Text accessibilityRole="header" numberOfLines={1} style={[styles.title, { color: colors.text }]}>
        {t('assignedPage.title')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: 14, flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 21, lineHeight: 27 },
});

import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { PageHeader } from '@/shell/PageHeader';
import { useAppTheme } from '@/ui/theme';

type Props = {
  title: string;
  subtitle?: string;
  /** For screen readers: where the back button leads. The profile by default. */
  backLabel?: string;
  /** On the right of the header. */
  button?: ReactNode;
  children: ReactNode;
};

/** A page that the profile leads to. */
export function Page({ title, subtitle, backLabel, button, children }: Props) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  return (
    <View style={[styles.page, { backgroundColor: colors.bg }]}>
      <StatusBar style={isDark ? 'light' : 'dark'} />
      <PageHeader title={title} subtitle={subtitle} backLabel={backLabel ?? t('profile.title')}>
        {button ?? <View style={styles.noButton} />}
      </PageHeader>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 }, noButton: { width: 42 } });

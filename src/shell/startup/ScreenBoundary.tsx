import { usePathname } from 'expo-router';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { loadPageAnew } from '@/platform/browser';
import { Boundary } from '@/ui/boundary/Boundary';
import { fonts, onPrimary, radius, spacing, useAppTheme } from '@/ui/theme';
import { PageHeader } from '../PageHeader';
import { isSignInPath } from '../sign-in-paths';

/** A screen that can't be drawn says so, and lets the person try again or go elsewhere. */
export function ScreenBoundary({ children }: { children: ReactNode }) {
  return (
    <Boundary fallback={(retry) => <FailedScreen onRetry={async () => (await loadPageAnew()) || retry()} />}>
      {children}
    </Boundary>
  );
}

function FailedScreen({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const isSigningIn = isSignInPath(usePathname());
  return (
    <View style={[styles.page, { backgroundColor: colors.bg }]}>
      <PageHeader
        title=""
        backLabel={isSigningIn ? t('projectLock.back') : undefined}
        style={{ borderBottomWidth: 0 }}
      />
      <View style={styles.middle}>
        <Text style={[styles.text, { color: colors.muted }]}>{t('userErrors.generic')}</Text>
        <Pressable
          accessibilityRole="button"
          onPress={onRetry}
          style={[styles.retry, { backgroundColor: colors.primary }]}
        >
          <Text style={[styles.label, { color: onPrimary(colors) }]}>{t('activity.retry')}</Text>
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.lg, padding: spacing.xl },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 21, textAlign: 'center' },
  retry: {
    minWidth: 160,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.lg,
    borderRadius: radius.md,
  },
  label: { fontFamily: fonts.semibold, fontSize: 14 },
});

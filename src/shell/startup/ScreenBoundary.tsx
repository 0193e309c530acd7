import { usePathname } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { loadPageAnew } from '@/platform/browser';
import { Boundary } from '@/ui/boundary/Boundary';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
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
  const [isBusy, setBusy] = useState(false);
  const isSigningIn = isSignInPath(usePathname());
  // Stays busy while the page loads anew. A try that fails draws a new button.
  const retry = () => {
    setBusy(true);
    onRetry();
  };
  return (
    <View style={[styles.page, { backgroundColor: colors.bg }]}>
      <PageHeader
        title=""
        backLabel={isSigningIn ? t('projectLock.back') : undefined}
        style={{ borderBottomWidth: 0 }}
      />
      <View style={styles.middle}>
        <Text style={[styles.text, { color: colors.muted }]}>{t('userErrors.generic')}</Text>
        <View style={styles.retry}>
          <Button label={t('activity.retry')} color={colors.primary} busy={isBusy} onPress={retry} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.lg, padding: spacing.xl },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 21, textAlign: 'center' },
  retry: { flexDirection: 'row', minWidth: 160 },
});

import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { loadProjectLock } from '@/data/project-lock';
import { useTranslation } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import { useProjectLock } from '@/ui/project-lock';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { BackButton } from './BackButton';

/** Fills the screen until it is known whether the project is locked. */
export function GateLoading() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  const { failure } = useProjectLock();
  return (
    <View style={[styles.screen, { backgroundColor: colors.bg, paddingTop: insets.top }]}>
      <BackButton />
      <View style={[styles.middle, { paddingBottom: insets.bottom + 44 }]}>
        {failure ? (
          <>
            <Text style={[styles.text, { color: colors.muted }]}>{userErrorMessage(failure)}</Text>
            <Pressable
              accessibilityRole="button"
              onPress={() => void loadProjectLock({ force: true })}
              style={[styles.retry, { borderColor: colors.border, backgroundColor: colors.surface }]}
            >
              <Text style={[styles.retryLabel, { color: colors.primary }]}>{t('activity.retry')}</Text>
            </Pressable>
          </>
        ) : (
          <ActivityIndicator
            accessibilityLabel={t('common.loadingContent')}
            size="large"
            color={colors.primary}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  middle: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.lg,
    paddingHorizontal: spacing.xl,
  },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 21, textAlign: 'center' },
  retry: {
    minWidth: 160,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.lg,
    borderWidth: 1,
    borderRadius: 12,
  },
  retryLabel: { fontFamily: fonts.semibold, fontSize: 14 },
});

import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { loadProjectLock } from '@/data/project-lock';
import { useTranslation } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import { useProjectLock } from '@/ui/project-lock';
import { useAppTheme } from '@/ui/theme';
import { LoadFailure } from '@/ui/widgets';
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
          <LoadFailure
            text={userErrorMessage(failure)}
            retryLabel={t('activity.retry')}
            onRetry={() => void loadProjectLock({ force: true })}
          />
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
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});

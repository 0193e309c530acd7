import { ActivityIndicator, Pressable, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { createViewerStyles } from './viewer-styles';

type Props = { isLoading: boolean; error: string; onRetry?: (() => void) | undefined };

/** Shown while a document is loading, or when it could not be loaded. */
export function DocumentWait({ isLoading, error, onRetry }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const styles = createViewerStyles(colors);
  if (isLoading) {
    return (
      <View style={styles.wait}>
        <ActivityIndicator size="large" color={colors.primary} />
      </View>
    );
  }
  return (
    <Pressable accessibilityRole="button" disabled={!onRetry} onPress={onRetry} style={styles.wait}>
      <Ionicons name="alert-circle-outline" size={28} color={colors.danger} />
      <Text style={styles.waitText}>{error || t('legal.consent.loadError')}</Text>
    </Pressable>
  );
}

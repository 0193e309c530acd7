import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

export function ExportLoading() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.all}>
      <ActivityIndicator color={colors.primary} />
      <Text style={[styles.text, { color: colors.muted }]}>{t('common.loadingContent')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  all: { minHeight: 220, alignItems: 'center', justifyContent: 'center', gap: spacing.md },
  text: { fontFamily: fonts.regular, fontSize: 14 },
});

import { Pressable, StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '../theme';

export function ForgotLink({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <Pressable accessibilityRole="button" onPress={onPress} style={styles.link}>
      <Text style={[styles.text, { color: colors.primary }]}>{t('projectLock.forgot')}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: { minHeight: 44, marginTop: 10, paddingHorizontal: spacing.md, justifyContent: 'center' },
  text: { fontFamily: fonts.semibold, fontSize: 14, textAlign: 'center' },
});

import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';

export function NoSharingNotice() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={[styles.notice, { backgroundColor: colors.surfaceSoft }]}>
      <Ionicons name="lock-closed-outline" size={18} color={colors.muted} />
      <Text style={[styles.text, { color: colors.text }]}>{t('resourceShare.noSharePermission')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { flexDirection: 'row', gap: spacing.md, padding: spacing.md, borderRadius: radius.lg },
  text: { flex: 1, fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
});

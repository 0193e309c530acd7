import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { copyText } from '@/platform/clipboard';
import { useAppToast, useFailureAlert } from '@/ui/feedback';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { FeedButton } from './FeedButton';

/** The new link, ready to be copied. */
export function LinkBlock({ link }: { link: string }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const showToast = useAppToast();
  const showFailure = useFailureAlert();
  const copy = () =>
    void copyText(link).then(
      () => showToast(t('calendarFeed.copied')),
      (error) => showFailure(t('calendarFeed.errorTitle'), error),
    );
  return (
    <View style={styles.block}>
      <Text style={[styles.label, { color: colors.text }]}>{t('calendarFeed.linkLabel')}</Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('calendarFeed.copy')}
        onPress={copy}
        style={({ pressed }) => [
          styles.box,
          { borderColor: colors.border, backgroundColor: pressed ? colors.surfaceSoft : colors.card },
        ]}
      >
        <Text selectable numberOfLines={2} style={[styles.link, { color: colors.text }]}>
          {link}
        </Text>
        <Ionicons name="copy-outline" size={20} color={colors.primary} />
      </Pressable>
      <Text style={[styles.hint, { color: colors.warning }]}>{t('calendarFeed.linkWarning')}</Text>
      <FeedButton icon="logo-google" label={t('calendarFeed.copyForGoogle')} onPress={copy} />
      <Text style={[styles.hint, { color: colors.muted }]}>{t('calendarFeed.googleSteps')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.md },
  label: { fontFamily: fonts.semibold, fontSize: 14 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  link: { flex: 1, minWidth: 0, fontFamily: 'monospace', fontSize: 13, lineHeight: 19 },
  hint: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 19 },
});

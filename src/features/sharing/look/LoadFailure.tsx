import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import { Ionicons } from '@/ui/icons';
import { SheetButton } from '@/ui/record-sheet';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = {
  /** Without one only the text is shown. */
  error?: unknown;
  text?: string;
  onRetry: () => void;
};

/** Something could not be read, and can be asked for again. */
export function LoadFailure({ error, text, onRetry }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.all}>
      <Ionicons name="alert-circle-outline" size={34} color={colors.danger} />
      <Text style={[styles.text, { color: colors.text }]}>
        {userErrorMessage(error, text ?? t('exportShare.actionFailed'))}
      </Text>
      <View style={styles.button}>
        <SheetButton label={t('exportShare.retry')} icon="refresh" onPress={onRetry} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  all: { minHeight: 220, alignItems: 'center', justifyContent: 'center', gap: spacing.md },
  text: { textAlign: 'center', fontFamily: fonts.medium, fontSize: 15, lineHeight: 21 },
  button: { flexDirection: 'row', minWidth: 160 },
});

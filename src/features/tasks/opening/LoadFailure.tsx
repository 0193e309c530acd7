import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import { fonts, onPrimary, spacing, useAppTheme } from '@/ui/theme';
import { useProject, useTaskScreen } from '../TaskScreenContext';

/** Says why the project can't be shown, and tries again. */
export function LoadFailure() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { data } = useTaskScreen();
  const failure = useProject((view) => view.failure);
  return (
    <View style={styles.box}>
      <Text style={[styles.text, { color: colors.muted }]}>
        {userErrorMessage(failure, t('tasksPage.errors.tryAgain'))}
      </Text>
      <Pressable
        accessibilityRole="button"
        onPress={() => void data.load()}
        style={({ pressed }) => [
          styles.button,
          { backgroundColor: colors.primary },
          pressed && styles.pressed,
        ]}
      >
        <Text style={[styles.label, { color: onPrimary(colors) }]}>{t('activity.retry')}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, alignItems: 'center', paddingTop: 40, paddingHorizontal: spacing.xl, gap: spacing.lg },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 21, textAlign: 'center' },
  button: { minHeight: 44, paddingHorizontal: spacing.xl, borderRadius: 22, justifyContent: 'center' },
  pressed: { opacity: 0.85 },
  label: { fontFamily: fonts.semibold, fontSize: 14 },
});

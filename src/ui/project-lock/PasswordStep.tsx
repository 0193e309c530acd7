import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, onPrimary, radius, spacing, useAppTheme } from '../theme';

type Props = {
  password: string;
  error: string;
  onChange: (password: string) => void;
  onContinue: () => void;
};

export function PasswordStep({ password, error, onChange, onContinue }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.step}>
      <TextInput
        autoFocus
        secureTextEntry
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="current-password"
        returnKeyType="next"
        submitBehavior="submit"
        accessibilityLabel={t('projectLock.setup.passwordPlaceholder')}
        placeholder={t('projectLock.setup.passwordPlaceholder')}
        placeholderTextColor={colors.subtleText}
        value={password}
        onChangeText={onChange}
        onSubmitEditing={onContinue}
        style={[
          styles.field,
          {
            color: colors.text,
            backgroundColor: colors.bg,
            borderColor: error ? colors.danger : colors.border,
          },
        ]}
      />
      {error !== '' && (
        <Text accessibilityLiveRegion="polite" style={[styles.error, { color: colors.danger }]}>
          {error}
        </Text>
      )}
      <Pressable
        accessibilityRole="button"
        disabled={!password}
        onPress={onContinue}
        style={({ pressed }) => [
          styles.button,
          { backgroundColor: colors.primary },
          pressed && styles.pressed,
          !password && styles.disabled,
        ]}
      >
        <Text style={[styles.label, { color: onPrimary(colors) }]}>{t('projectLock.continue')}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  step: { alignSelf: 'stretch', marginTop: spacing.lg, gap: spacing.md },
  field: {
    minHeight: 50,
    paddingHorizontal: spacing.lg,
    borderWidth: 1,
    borderRadius: radius.md,
    fontFamily: fonts.regular,
    fontSize: 15,
  },
  error: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 18 },
  button: { minHeight: 50, alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.5 },
  label: { fontFamily: fonts.bold, fontSize: 15 },
});

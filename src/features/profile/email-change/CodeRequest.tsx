import { ActivityIndicator, Pressable, StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';

type Props = { email: string; state: 'unsent' | 'sending' | 'sent'; onSend: () => void };

/** Sends a code to the current address. */
export function CodeRequest({ email, state, onSend }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const wasSent = state === 'sent';
  return (
    <>
      <Pressable
        accessibilityRole="button"
        disabled={state === 'sending'}
        hitSlop={6}
        onPress={onSend}
        style={styles.button}
      >
        {state === 'sending' ? (
          <ActivityIndicator size="small" color={colors.primary} />
        ) : (
          <Text style={[styles.label, { color: colors.primary }]}>
            {t(`profile.emailChange.${wasSent ? 'resendCode' : 'sendCode'}`)}
          </Text>
        )}
      </Pressable>
      <Text style={[styles.hint, { color: colors.muted }]}>
        {t(`profile.emailChange.${wasSent ? 'codeSent' : 'codeHint'}`, { email })}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  button: { alignSelf: 'flex-start', minHeight: 32, justifyContent: 'center' },
  label: { fontFamily: fonts.semibold, fontSize: 14 },
  hint: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
});

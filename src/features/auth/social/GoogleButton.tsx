import { Pressable, StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { useGoogleSignIn } from '@/platform/identity/google-sign-in';
import { Ionicons } from '@/ui/icons';
import { fonts } from '@/ui/theme';
import type { ProviderAnswer } from './useSocialLogin';

type Props = { isBusy: boolean; onPress: (ask: () => Promise<ProviderAnswer>) => void };

export function GoogleButton({ isBusy, onPress }: Props) {
  const { t } = useTranslation();
  const prompt = useGoogleSignIn();
  const isDisabled = isBusy || !prompt;

  const ask = async (): Promise<ProviderAnswer> => {
    const answer = await prompt?.();
    if (!answer || answer.kind === 'failed') throw new Error();
    return answer.kind === 'signedIn' ? { credential: { idToken: answer.idToken } } : null;
  };

  return (
    <Pressable
      accessibilityRole="button"
      disabled={isDisabled}
      onPress={() => onPress(ask)}
      style={({ pressed }) => [styles.button, isBusy && styles.busy, pressed && styles.pressed]}
    >
      <Ionicons name="logo-google" size={20} color="#4285F4" />
      <Text style={styles.text}>{t('auth.social.google')}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: '#D7D7DC',
    backgroundColor: 'rgba(255,255,255,0.82)',
  },
  busy: { opacity: 0.55 },
  pressed: { opacity: 0.76, transform: [{ scale: 0.99 }] },
  text: { flexShrink: 1, fontFamily: fonts.bold, fontSize: 14, color: '#25272B' },
});

import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { appleSignIn } from '@/platform/identity/apple-sign-in';
import { isGoogleConfigured } from '@/platform/identity/google-sign-in';
import { fonts } from '@/ui/theme';
import { AppleButton } from './AppleButton';
import { GoogleButton } from './GoogleButton';
import { type SocialAuthProps, useSocialLogin } from './useSocialLogin';

/** Sign-in through the identity providers that this build knows; draws nothing when there are none. */
export function SocialAuthButtons(props: SocialAuthProps) {
  const { t } = useTranslation();
  const { isBusy, signIn } = useSocialLogin(props);
  if (!isGoogleConfigured && !appleSignIn) return null;
  return (
    <View style={styles.block}>
      <View style={styles.divider}>
        <View style={styles.line} />
        <Text style={styles.or}>{t('auth.social.or')}</Text>
        <View style={styles.line} />
      </View>
      {appleSignIn && (
        <AppleButton apple={appleSignIn} isBusy={isBusy} onPress={(ask) => void signIn('apple', ask)} />
      )}
      {isGoogleConfigured && <GoogleButton isBusy={isBusy} onPress={(ask) => void signIn('google', ask)} />}
      {isBusy && <ActivityIndicator size="small" color="#50686A" style={styles.spinner} />}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { width: '100%', gap: 10, marginTop: 18 },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  line: { flex: 1, height: StyleSheet.hairlineWidth, backgroundColor: '#CFCFD4' },
  or: { fontFamily: fonts.semibold, fontSize: 12, color: '#777981' },
  spinner: { position: 'absolute', right: 0, bottom: 0 },
});

import { useRouter } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';
import { useKeyboardState } from 'react-native-keyboard-controller';
import Animated, { FadeIn, FadeInUp } from 'react-native-reanimated';
import { siteUrl } from '@/data/connection/server-address';
import { clearRememberedUser, type RememberedUser } from '@/data/session';
import { useTranslation } from '@/i18n';
import { openLink } from '@/platform/links';
import { fonts } from '@/ui/theme';
import {
  AuthScreen,
  EmailField,
  ErrorBox,
  LinkRow,
  PasswordField,
  SubmitButton,
  winterColors,
} from '../look';
import { SocialAuthButtons } from '../social/SocialAuthButtons';
import { RememberCard } from './RememberCard';
import { useLogin } from './useLogin';

const BRAND_ENTRANCE = { delay: 80, duration: 450 };

export function LoginForm({ remembered }: { remembered: RememberedUser | null }) {
  const { t } = useTranslation();
  const router = useRouter();
  const isKeyboardShown = useKeyboardState(({ isVisible }) => isVisible);
  const [email, setEmail] = useState(remembered?.email ?? '');
  const [password, setPassword] = useState('');
  const [name, setName] = useState(remembered?.fullName ?? '');
  const [remember, setRemember] = useState(Boolean(remembered?.email));
  const { handleLogin, isBusy, isCounting, isReady, message, setError } = useLogin({
    email,
    password,
    remember,
  });

  const typeInto = (set: (text: string) => void) => (text: string) => {
    set(text);
    setError('');
  };

  const flipRemember = () => {
    setRemember(!remember);
    if (!remember) return;
    setName('');
    void clearRememberedUser().catch(() => undefined);
  };

  const openForgotPassword = () => {
    const typed = email.trim();
    router.push(typed ? { pathname: '/forgot-password', params: { email: typed } } : '/forgot-password');
  };

  return (
    <AuthScreen
      title={name ? t('auth.login.welcomeBack', { name }) : t('auth.login.welcome')}
      spaceAbove={64}
      spaceBelow={32}
      hidesBrand={isKeyboardShown}
      brandEntrance={BRAND_ENTRANCE}
    >
      <Animated.View entering={FadeInUp.delay(250).duration(500)}>
        <EmailField
          label={t('auth.common.email')}
          placeholder={t('auth.common.emailPlaceholder')}
          value={email}
          onChangeText={typeInto(setEmail)}
        />
        <PasswordField
          label={t('auth.common.password')}
          showLabel={t('auth.common.showPassword')}
          hideLabel={t('auth.common.hidePassword')}
          placeholder={t('auth.login.passwordPlaceholder')}
          autoComplete="current-password"
          returnKeyType="done"
          value={password}
          onChangeText={typeInto(setPassword)}
          onSubmitEditing={handleLogin}
        />
        <Pressable accessibilityRole="link" hitSlop={10} onPress={openForgotPassword} style={styles.forgot}>
          <Text style={styles.link}>{t('auth.login.forgotPassword')}</Text>
        </Pressable>
        <RememberCard isTicked={remember} onPress={flipRemember} />
        <ErrorBox text={message} />
        <SubmitButton
          label={t('auth.login.submit')}
          icon="arrow-forward"
          isBusy={isBusy}
          isReady={isReady}
          isDisabled={isCounting}
          onPress={handleLogin}
        />
        <SocialAuthButtons router={router} onError={setError} />
      </Animated.View>
      <Animated.View entering={FadeIn.delay(500).duration(400)}>
        <LinkRow
          lead={t('auth.login.noAccount')}
          link={t('auth.login.register')}
          onPress={() => router.push('/register')}
        />
        <LinkRow
          link={t('auth.login.support')}
          onPress={() => void openLink(siteUrl('destek')).catch(() => undefined)}
        />
      </Animated.View>
    </AuthScreen>
  );
}

const styles = StyleSheet.create({
  forgot: { alignSelf: 'flex-end', marginTop: -6, marginBottom: 18 },
  link: { fontFamily: fonts.bold, fontSize: 13, color: winterColors.primaryDark },
});

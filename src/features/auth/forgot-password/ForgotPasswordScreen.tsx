import { useLocalSearchParams, useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, { FadeIn, FadeInUp } from 'react-native-reanimated';
import { api } from '@/data/api';
import { useTranslation } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import { Ionicons } from '@/ui/icons';
import { fonts } from '@/ui/theme';
import { AuthScreen, EmailField, ErrorBox, LinkRow, SubmitButton, winterColors } from '../look';

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

export function ForgotPasswordScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const given = useLocalSearchParams().email;
  const [email, setEmail] = useState(typeof given === 'string' ? given : '');
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState('');
  const [sentTo, setSentTo] = useState('');

  const handleSubmit = async () => {
    const address = email.trim().toLowerCase();
    if (!EMAIL.test(address)) return setError(t('auth.forgotPassword.invalidEmail'));
    setIsBusy(true);
    setError('');
    try {
      await api.requestPasswordReset(address);
      setSentTo(address);
    } catch (failure) {
      setError(userErrorMessage(failure, t('auth.forgotPassword.error')));
    }
    setIsBusy(false);
  };

  return (
    <AuthScreen title={t('auth.forgotPassword.title')} spaceAbove={96} spaceBelow={32}>
      {sentTo ? (
        <Sent email={sentTo} />
      ) : (
        <Animated.View entering={FadeInUp.delay(250).duration(500)}>
          <Text style={styles.intro}>{t('auth.forgotPassword.intro')}</Text>
          <EmailField
            label={t('auth.common.email')}
            placeholder={t('auth.common.emailPlaceholder')}
            returnKeyType="send"
            // The keyboard would cover the answer.
            submitBehavior="blurAndSubmit"
            editable={!isBusy}
            value={email}
            onChangeText={(text) => {
              setEmail(text);
              setError('');
            }}
            onSubmitEditing={handleSubmit}
          />
          <ErrorBox text={error} />
          <SubmitButton
            label={t('auth.forgotPassword.submit')}
            icon="paper-plane-outline"
            isBusy={isBusy}
            isCalm
            onPress={handleSubmit}
          />
        </Animated.View>
      )}
      <LinkRow
        link={t('auth.forgotPassword.back')}
        onPress={() => (router.canGoBack() ? router.back() : router.replace('/'))}
      />
    </AuthScreen>
  );
}

function Sent({ email }: { email: string }) {
  const { t } = useTranslation();
  return (
    <Animated.View entering={FadeIn.duration(300)}>
      <View accessibilityLiveRegion="polite" style={styles.sent}>
        <Ionicons name="mail-open-outline" size={44} color={winterColors.primary} />
        <Text style={styles.sentText}>{t('auth.forgotPassword.sent', { email })}</Text>
        <Text style={styles.hint}>{t('auth.forgotPassword.sentHint')}</Text>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  intro: {
    marginTop: -14,
    marginBottom: 22,
    fontFamily: fonts.regular,
    fontSize: 14,
    lineHeight: 21,
    color: winterColors.muted,
  },
  sent: { alignItems: 'center', gap: 12 },
  sentText: {
    // As wide as the form, or a long address would stick out of it in a browser.
    alignSelf: 'stretch',
    fontFamily: fonts.medium,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: winterColors.text,
  },
  hint: {
    fontFamily: fonts.regular,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
    color: winterColors.muted,
  },
});

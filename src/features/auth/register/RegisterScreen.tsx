import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useKeyboardState } from 'react-native-keyboard-controller';
import Animated, { FadeIn, FadeInUp } from 'react-native-reanimated';
import type { LegalConsent } from '@/data/api';
import { useTranslation } from '@/i18n';
import { ConsentCheckboxes } from '../consent/ConsentCheckboxes';
import {
  AuthScreen,
  EmailField,
  ErrorBox,
  Field,
  LinkRow,
  PasswordField,
  SubmitButton,
  winterColors,
} from '../look';
import { SocialAuthButtons } from '../social/SocialAuthButtons';
import { AccountTypeChoice } from './AccountTypeChoice';
import { EMPTY_FORM, type RegistrationForm } from './registration';
import { useRegistration } from './useRegistration';

export function RegisterScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const isKeyboardShown = useKeyboardState(({ isVisible }) => isVisible);
  const [form, setForm] = useState(EMPTY_FORM);
  const [consent, setConsent] = useState<LegalConsent | null>(null);
  const { handleRegister, isBusy, error, setError, consentGeneration } = useRegistration(form, consent);
  const { accountType, companyName } = form;

  /** The props that bind a text field to one value of the form. */
  const holds = (name: Exclude<keyof RegistrationForm, 'accountType'>) => ({
    value: form[name],
    onChangeText: (text: string) => {
      setForm((typed) => ({ ...typed, [name]: text }));
      setError('');
    },
    returnKeyType: 'next' as const,
    submitBehavior: 'submit' as const,
  });

  return (
    <AuthScreen
      title={t('auth.register.title')}
      spaceAbove={isKeyboardShown ? 20 : 96}
      spaceBelow={32}
      hidesBrand={isKeyboardShown}
    >
      <Animated.View entering={FadeInUp.delay(250).duration(500)}>
        <AccountTypeChoice
          selected={accountType}
          onSelect={(type) => setForm((typed) => ({ ...typed, accountType: type }))}
        />
        <Field
          label={t('auth.register.fullName')}
          placeholder={t('auth.register.fullNamePlaceholder')}
          autoComplete="name"
          {...holds('fullName')}
        />
        <EmailField
          label={t('auth.common.email')}
          placeholder={t('auth.common.emailPlaceholder')}
          {...holds('email')}
        />
        {accountType === 'company' && (
          <Field
            label={t('auth.register.companyName')}
            placeholder={t('auth.register.companyNamePlaceholder')}
            {...holds('companyName')}
          />
        )}
        <PasswordField
          label={t('auth.common.password')}
          showLabel={t('auth.common.showPassword')}
          hideLabel={t('auth.common.hidePassword')}
          placeholder={t('auth.register.passwordPlaceholder')}
          autoComplete="new-password"
          {...holds('password')}
        />
        <PasswordField
          label={t('auth.register.confirmPassword')}
          showLabel={t('auth.register.showConfirmPassword')}
          hideLabel={t('auth.register.hideConfirmPassword')}
          placeholder={t('auth.register.confirmPasswordPlaceholder')}
          autoComplete="new-password"
          {...holds('confirmation')}
          returnKeyType="done"
          // The keyboard would cover the answer.
          submitBehavior="blurAndSubmit"
          onSubmitEditing={handleRegister}
        />
        <ConsentCheckboxes
          key={consentGeneration}
          onChange={(given) => {
            setConsent(given);
            if (given) setError('');
          }}
          palette={winterColors}
        />
        <ErrorBox text={error} />
        <SubmitButton
          label={t('auth.register.submit')}
          icon="arrow-forward"
          isBusy={isBusy}
          glowsInCorner
          onPress={handleRegister}
        />
        <SocialAuthButtons
          {...{ accountType, companyName, consent, router }}
          requireConsent
          onError={setError}
        />
      </Animated.View>
      <Animated.View entering={FadeIn.delay(500).duration(400)}>
        <LinkRow
          lead={t('auth.register.hasAccount')}
          link={t('auth.register.login')}
          onPress={() => router.dismissTo('/')}
        />
      </Animated.View>
    </AuthScreen>
  );
}

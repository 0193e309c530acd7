import { useRouter } from 'expo-router';
import { useState } from 'react';
import { api, type LegalConsent } from '@/data/api';
import { folded } from '@/data/identity';
import { enterSession } from '@/data/sign-in/sign-in';
import { useTranslation } from '@/i18n';
import { openAfterAuth } from '@/shell/pending-route';
import { getStartRoute } from '@/shell/start-page';
import { userErrorMessage } from '@/ui/feedback';
import { firstMistake, type RegistrationForm } from './registration';

/** Sends the form. Whatever the server answers, what was typed stays. */
export function useRegistration(form: RegistrationForm, consent: LegalConsent | null) {
  const { t, i18n } = useTranslation();
  const router = useRouter();
  const [error, setError] = useState('');
  const [isBusy, setIsBusy] = useState(false);
  const [consentGeneration, setConsentGeneration] = useState(0);

  const register = async () => {
    const { fullName, email, password, accountType, companyName } = form;
    const answer = await api.register(
      fullName.trim(),
      folded(email),
      password,
      accountType,
      companyName.trim(),
      consent,
      i18n.language,
    );
    if (!answer.token) return router.dismissTo('/');
    await enterSession(answer);
    await openAfterAuth(router, getStartRoute);
  };

  const explain = (failure: { code?: string; message?: string }) => {
    if (failure.code === 'LEGAL_VERSION_OUTDATED') {
      setConsentGeneration((generation) => generation + 1);
      return t('legal.consent.outdated');
    }
    return /already/i.test(failure.message ?? '')
      ? t('auth.register.errors.emailExists')
      : userErrorMessage(failure, t('auth.register.errors.failed'));
  };

  const handleRegister = async () => {
    if (isBusy) return;
    const mistake = firstMistake(form, consent);
    setError(mistake ? t(mistake) : '');
    if (mistake) return;
    setIsBusy(true);
    try {
      await register();
    } catch (failure) {
      setError(explain(failure as Error));
      // After a success the form stays busy until the next page replaces it.
      setIsBusy(false);
    }
  };

  return { handleRegister, isBusy, error, setError, consentGeneration };
}

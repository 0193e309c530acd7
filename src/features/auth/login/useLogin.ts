import { useRouter } from 'expo-router';
import { useState } from 'react';
import { api } from '@/data/api';
import { statusOf } from '@/data/connection/failure';
import { ApiError } from '@/data/http';
import { clearRememberedUser, saveRememberedUser } from '@/data/session';
import { enterSession } from '@/data/sign-in/sign-in';
import { useTranslation } from '@/i18n';
import { openAfterAuth } from '@/shell/pending-route';
import { getStartRoute } from '@/shell/start-page';
import { userErrorMessage } from '@/ui/feedback';
import { minutesAndSeconds, useCountdown } from './useCountdown';

const isBlank = (text: string) => text.trim() === '';

const isRefusal = (failure: unknown) => statusOf(failure) >= 400 && statusOf(failure) < 500;

type Credentials = { email: string; password: string; remember: boolean };

/** Signing in with an e-mail address and a password. */
export function useLogin({ email, password, remember }: Credentials) {
  const { t } = useTranslation();
  const router = useRouter();
  const [error, setError] = useState('');
  const [isBusy, setIsBusy] = useState(false);
  const [secondsLeft, startCountdown] = useCountdown();
  const isCounting = secondsLeft > 0;

  const fail = (failure: unknown) => {
    const isTooOften = failure instanceof ApiError && failure.status === 429;
    if (isTooOften && failure.retryAfterSeconds) startCountdown(failure.retryAfterSeconds);
    else if (isTooOften) setError(userErrorMessage(failure, t('auth.login.errors.tooManyAttempts')));
    // Only a refusal says anything about the password.
    else if (isRefusal(failure)) setError(t('auth.login.errors.invalidCredentials'));
    else setError(userErrorMessage(failure));
  };

  const handleLogin = async () => {
    if (isBusy || isCounting) return;
    if (isBlank(email) || isBlank(password)) return setError(t('auth.login.errors.required'));
    setError('');
    setIsBusy(true);
    try {
      // An İ stays what it is: the server may know another account without it.
      const answer = await api.login(email.trim().toLowerCase(), password);
      await enterSession(answer);
      // The user is signed in even if this fails.
      await (remember ? saveRememberedUser(answer.user) : clearRememberedUser()).catch(() => undefined);
      await openAfterAuth(router, getStartRoute);
    } catch (failure) {
      fail(failure);
      // After a success the form stays busy until the next page replaces it.
      setIsBusy(false);
    }
  };

  const retryText = t('auth.login.errors.retryIn', { time: minutesAndSeconds(secondsLeft) });
  return {
    handleLogin,
    isBusy,
    isCounting,
    isReady: !isCounting && !isBlank(email) && !isBlank(password),
    message: isCounting ? retryText : error,
    setError,
  };
}

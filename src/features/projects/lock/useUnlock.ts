import { useEffect, useEffectEvent, useState } from 'react';
import {
  authenticateWithBiometrics,
  currentVisit,
  markProjectUnlocked,
  type ProjectLockSnapshot,
  type Visit,
  verifyPin,
} from '@/data/project-lock';
import { useTranslation } from '@/i18n';
import { currentAppState, watchAppState } from '@/platform/app-state';
import { pinErrorMessage } from '@/ui/project-lock';
import { hapticFeedback } from '@/ui/widgets';

/** Opens one project by PIN or biometrics, at most until the user leaves the app. */
export function useUnlock(projectId: string, { biometricEnabled, biometricAvailable }: ProjectLockSnapshot) {
  const { t } = useTranslation();
  const [digits, setDigits] = useState('');
  const [error, setError] = useState('');
  const [busy, setBusy] = useState(false);
  const usesBiometrics = biometricEnabled && biometricAvailable;

  const unlock = (visit: Visit) => {
    hapticFeedback.success();
    markProjectUnlocked(projectId, visit);
  };

  const checkPin = async (pin: string) => {
    const visit = currentVisit();
    setBusy(true);
    setError('');
    try {
      await verifyPin(pin);
      unlock(visit);
    } catch (failure) {
      setError(pinErrorMessage(failure, t));
    }
    setBusy(false);
    setDigits('');
  };

  const askBiometrics = async () => {
    if (busy) return;
    const visit = currentVisit();
    if (await authenticateWithBiometrics(t('projectLock.biometricPrompt'), t('projectLock.usePin'))) {
      unlock(visit);
    }
  };

  // Asks for biometrics once without a press. Leaving the app locks the project, so the app may be in the
  // background now: then ask when it comes back.
  const askByItself = useEffectEvent(askBiometrics);
  useEffect(() => {
    if (!usesBiometrics) return;
    if (currentAppState() === 'active') {
      void askByItself();
      return;
    }
    const stop = watchAppState((state) => {
      if (state !== 'active') return;
      stop();
      void askByItself();
    });
    return stop;
  }, [usesBiometrics]);

  return {
    unlock,
    pad: {
      value: digits,
      error,
      busy,
      onChange: (typed: string) => {
        setDigits(typed);
        if (typed) setError('');
      },
      onComplete: checkPin,
      onBiometric: usesBiometrics ? askBiometrics : undefined,
    },
  };
}

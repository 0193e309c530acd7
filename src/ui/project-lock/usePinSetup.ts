import { useEffect, useRef, useState } from 'react';
import { codeOf } from '@/data/connection/failure';
import { currentVisit, setPin, type Visit, verifyPin } from '@/data/project-lock';
import { useTranslation } from '@/i18n';
import { hapticFeedback } from '../widgets';
import { pinErrorMessage } from './pin-error-message';
import { afterRefusal, type PinSetup, type PinSetupMode, startSetup } from './pin-setup';

/** Gets the new PIN, and the visit in which it was sent: see `markProjectUnlocked`. */
export type PinSet = (pin: string, visit: Visit) => void;

/** The form of the setup sheet, for one opening of it. */
export function usePinSetup(mode: PinSetupMode, onDone: PinSet) {
  const { t } = useTranslation();
  const [setup, setSetup] = useState(() => startSetup(mode));
  const change = (fields: Partial<PinSetup>) => setSetup((current) => ({ ...current, ...fields }));

  const isOpen = useRef(true);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  const verifyCurrent = async (pin: string) => {
    change({ busy: true });
    try {
      await verifyPin(pin);
      change({ currentPin: pin, step: 'new', digits: '', busy: false });
    } catch (error) {
      change({ error: pinErrorMessage(error, t), digits: '', busy: false });
    }
  };

  const save = async (pin: string) => {
    const { currentPin, password } = setup;
    const visit = currentVisit();
    change({ busy: true });
    try {
      await setPin({ pin, currentPin: currentPin || undefined, password: password || undefined });
    } catch (error) {
      setSetup((current) => afterRefusal(current, mode, codeOf(error), pinErrorMessage(error, t)));
      return;
    }
    change({ busy: false });
    // If the sheet was closed meanwhile, the user expects nothing more to happen.
    if (!isOpen.current) return;
    hapticFeedback.success();
    onDone(pin, visit);
  };

  return {
    setup,
    type: (digits: string) => change(digits ? { digits, error: '' } : { digits }),
    complete: (pin: string) => {
      change({ error: '' });
      if (setup.step === 'current') return verifyCurrent(pin);
      if (setup.step === 'new') return change({ newPin: pin, digits: '', step: 'confirm' });
      if (pin === setup.newPin) return save(pin);
      const error = t('projectLock.errors.mismatch');
      return change({ error, digits: '', newPin: '', step: 'new' });
    },
    forgot: () => change({ error: '', digits: '', currentPin: '', step: 'password' }),
    typePassword: (password: string) => change({ password, error: '' }),
    proceed: () => {
      if (setup.password) change({ error: '', step: 'new' });
    },
  };
}

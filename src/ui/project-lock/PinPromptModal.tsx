import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from '@/i18n';
import type { IconName } from '../icons';
import { ForgotLink } from './ForgotLink';
import { PinPad } from './PinPad';
import { PinSheet } from './PinSheet';
import { PinSheetHeading } from './PinSheetHeading';
import { pinErrorMessage } from './pin-error-message';

type Props = {
  visible: boolean;
  title: string;
  subtitle?: string;
  onClose: () => void;
  /** The action that needs the PIN. It throws if it fails; otherwise the caller closes the sheet. */
  onSubmit: (pin: string) => Promise<unknown>;
  onForgot?: () => void;
  /** Returns the PIN after a fingerprint or face check, which starts by itself at each opening. */
  biometricPin?: () => Promise<string | null | undefined>;
  biometricIcon?: IconName;
};

/** Asks for the PIN before one action. */
export function PinPromptModal({ visible, title, subtitle, onClose, ...pad }: Props) {
  return (
    <PinSheet visible={visible} onClose={onClose}>
      <PinSheetHeading title={title} subtitle={subtitle} />
      <Prompt {...pad} />
    </PinSheet>
  );
}

type PromptProps = Pick<Props, 'onSubmit' | 'onForgot' | 'biometricPin' | 'biometricIcon'>;

/** Mounted only while the sheet is open, so that each opening starts afresh. */
function Prompt({ onSubmit, onForgot, biometricPin, biometricIcon }: PromptProps) {
  const { t } = useTranslation();
  const [digits, setDigits] = useState('');
  const [error, setError] = useState('');
  const [busy, setBusy] = useState(false);

  const submit = async (pin: string) => {
    setBusy(true);
    setError('');
    try {
      await onSubmit(pin);
    } catch (failure) {
      setError(pinErrorMessage(failure, t));
    }
    setBusy(false);
    setDigits('');
  };

  const isOpen = useRef(true);
  const askBiometrics = async () => {
    const pin = await biometricPin?.();
    // The sheet may have been closed while the device was asking.
    if (pin && isOpen.current) await submit(pin);
  };

  const offersBiometrics = !!biometricPin;
  const askByItself = useEffectEvent(askBiometrics);
  useEffect(() => {
    isOpen.current = true;
    if (offersBiometrics) void askByItself();
    return () => {
      isOpen.current = false;
    };
  }, [offersBiometrics]);

  const type = (typed: string) => {
    setDigits(typed);
    if (typed) setError('');
  };

  return (
    <>
      <PinPad
        value={digits}
        onChange={type}
        onComplete={submit}
        error={error}
        busy={busy}
        onBiometric={biometricPin && askBiometrics}
        biometricIcon={biometricIcon}
      />
      {onForgot && <ForgotLink onPress={onForgot} />}
    </>
  );
}

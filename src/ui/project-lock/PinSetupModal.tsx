import { useTranslation } from '@/i18n';
import { ForgotLink } from './ForgotLink';
import { PasswordStep } from './PasswordStep';
import { PinPad } from './PinPad';
import { PinSheet } from './PinSheet';
import { PinSheetHeading } from './PinSheetHeading';
import { type PinSetupMode, setupTexts } from './pin-setup';
import { type PinSet, usePinSetup } from './usePinSetup';

type Props = {
  visible: boolean;
  mode?: PinSetupMode;
  onClose: () => void;
  /** Called when the server has taken the new PIN; the caller then closes the sheet. */
  onDone: PinSet;
};

/** Creates, changes or resets the PIN. */
export function PinSetupModal({ visible, mode = 'create', onClose, onDone }: Props) {
  return (
    <PinSheet visible={visible} onClose={onClose}>
      <Setup key={mode} mode={mode} onDone={onDone} />
    </PinSheet>
  );
}

/** Mounted only while the sheet is open, so that each opening starts afresh. */
function Setup({ mode, onDone }: { mode: PinSetupMode; onDone: PinSet }) {
  const { t } = useTranslation();
  const { setup, type, complete, forgot, typePassword, proceed } = usePinSetup(mode, onDone);
  const { step, digits, password, error, busy } = setup;
  const { title, hint } = setupTexts(step, mode);
  return (
    <>
      <PinSheetHeading
        title={t(`projectLock.setup.${title}`)}
        subtitle={hint && t(`projectLock.setup.${hint}`)}
      />
      {step === 'password' ? (
        <PasswordStep password={password} error={error} onChange={typePassword} onContinue={proceed} />
      ) : (
        <PinPad value={digits} onChange={type} onComplete={complete} error={error} busy={busy} />
      )}
      {step === 'current' && <ForgotLink onPress={forgot} />}
    </>
  );
}

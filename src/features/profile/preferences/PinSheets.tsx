import { canUseBiometricPin, pinFromBiometrics, removePin } from '@/data/project-lock';
import { type TextKey, useTranslation } from '@/i18n';
import { useAppToast } from '@/ui/feedback';
import {
  biometricIconName,
  PinPromptModal,
  PinSetupModal,
  type PinSetupMode,
  useProjectLock,
} from '@/ui/project-lock';

/** What is being done with the PIN. */
export type PinTask = PinSetupMode | 'remove';

type Props = { task: PinTask | null; removeHint: string; onChange: (task: PinTask | null) => void };

export function PinSheets({ task, removeHint, onChange }: Props) {
  const { t } = useTranslation();
  const showToast = useAppToast();
  const lock = useProjectLock();
  const close = () => onChange(null);
  const done = (text: TextKey) => {
    close();
    showToast(t(text));
  };
  const biometricPin = () =>
    pinFromBiometrics(t('projectLock.biometricRemovePrompt'), t('projectLock.usePin'));
  return (
    <>
      <PinSetupModal
        visible={task !== null && task !== 'remove'}
        mode={task === null || task === 'remove' ? 'create' : task}
        onClose={close}
        onDone={() => done('projectLock.pinSavedToast')}
      />
      <PinPromptModal
        visible={task === 'remove'}
        title={t('projectLock.removePin')}
        subtitle={removeHint}
        onClose={close}
        onForgot={() => onChange('reset')}
        biometricPin={canUseBiometricPin(lock) ? biometricPin : undefined}
        biometricIcon={biometricIconName()}
        onSubmit={async (pin) => {
          await removePin({ pin });
          done('projectLock.pinRemovedToast');
        }}
      />
    </>
  );
}

import { type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import {
  canUseBiometricPin,
  isProjectLocked,
  lockProject,
  pinFromBiometrics,
  unlockProjectPermanently,
} from '@/data/project-lock';
import type { Project } from '@/data/records';
import type { TextKey } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { biometricIconName, PinPromptModal, PinSetupModal, useProjectLock } from '@/ui/project-lock';
import { hapticFeedback } from '@/ui/widgets';

type ProjectLockAction = {
  /** Null until it is known. */
  isLocked: boolean | null;
  /** Locks the project, or asks for the PIN that removes its lock. */
  start: () => void;
  sheets: ReactNode;
};

export function useProjectLockAction(project: Project): ProjectLockAction {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const lock = useProjectLock();
  const [sheet, setSheet] = useState<'create' | 'remove' | 'reset' | null>(null);
  const isLocked = lock.loaded ? isProjectLocked(lock, project) : null;
  const close = () => setSheet(null);

  const done = (text: TextKey) => {
    hapticFeedback.success();
    toast(t(text));
  };
  const tellFailure = (error: unknown) => alert(t('projectLock.errors.title'), error as Error);

  const addLock = () => lockProject(project).then(() => done('projectLock.lockedToast'), tellFailure);
  const removeLock = async (pin: string) => {
    await unlockProjectPermanently(project, pin);
    done('projectLock.unlockedToast');
  };

  const start = () => {
    if (isLocked) setSheet('remove');
    else if (lock.hasPin) void addLock();
    else setSheet('create');
  };

  const askForFinger = () =>
    pinFromBiometrics(t('projectLock.biometricRemovePrompt'), t('projectLock.usePin'));

  const sheets = sheet && (
    <>
      <PinPromptModal
        visible={sheet === 'remove'}
        title={t('projectLock.removeLockTitle')}
        subtitle={project.name}
        onClose={close}
        onSubmit={(pin) => removeLock(pin).then(close)}
        onForgot={() => setSheet('reset')}
        biometricPin={canUseBiometricPin(lock) ? askForFinger : undefined}
        biometricIcon={biometricIconName()}
      />
      <PinSetupModal
        visible={sheet === 'create' || sheet === 'reset'}
        mode={sheet === 'reset' ? 'reset' : 'create'}
        onClose={close}
        onDone={(pin) => {
          close();
          void (sheet === 'reset' ? removeLock(pin).catch(tellFailure) : addLock());
        }}
      />
    </>
  );
  return { isLocked, start, sheets };
}

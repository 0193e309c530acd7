import { createContext, type ReactNode, useContext, useState } from 'react';
import {
  canUseBiometricPin,
  getProjectLock,
  loadProjectLock,
  mayNeedPin,
  pinFromBiometrics,
  verifyPin,
} from '@/data/project-lock';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { PinPromptModal } from './PinPromptModal';
import { PinSetupModal } from './PinSetupModal';
import { biometricIconName } from './pin';
import { useProjectLock } from './useProjectLock';

/** Asks for the PIN if one of the projects is behind it. Resolves to whether the action may go on. */
type RequestPin = (projectIds: readonly Id[]) => Promise<boolean>;

const PinRequestContext = createContext<RequestPin | null>(null);

export function PinRequestProvider({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  const lock = useProjectLock();
  const [request, setRequest] = useState<{ finish: (isOpen: boolean) => void } | null>(null);
  const [isForgotten, setIsForgotten] = useState(false);
  const [requestPin] = useState(
    (): RequestPin => async (projectIds) => {
      if (projectIds.length === 0) return true;
      const known = getProjectLock().loaded ? getProjectLock() : await loadProjectLock();
      if (!projectIds.some((id) => mayNeedPin(known, id))) return true;
      return new Promise((resolve) => {
        const finish = (isOpen: boolean) => {
          setRequest(null);
          setIsForgotten(false);
          resolve(isOpen);
        };
        setRequest({ finish });
      });
    },
  );
  const askForFinger = () => pinFromBiometrics(t('projectLock.settingsTitle'), t('projectLock.usePin'));
  return (
    <PinRequestContext value={requestPin}>
      {children}
      {request && (
        <>
          <PinPromptModal
            visible={!isForgotten}
            title={t('projectLock.setup.currentTitle')}
            onClose={() => request.finish(false)}
            onSubmit={(pin) => verifyPin(pin).then(() => request.finish(true))}
            onForgot={() => setIsForgotten(true)}
            biometricPin={canUseBiometricPin(lock) ? askForFinger : undefined}
            biometricIcon={biometricIconName()}
          />
          <PinSetupModal
            mode="reset"
            visible={isForgotten}
            onClose={() => request.finish(false)}
            onDone={() => request.finish(true)}
          />
        </>
      )}
    </PinRequestContext>
  );
}

export function useRequestPin(): RequestPin {
  const requestPin = useContext(PinRequestContext);
  if (!requestPin) throw new Error('useRequestPin needs its provider around it.');
  return requestPin;
}

import { createContext, type ReactNode, useContext, useState } from 'react';
import {
  canUseBiometricPin,
  currentVisit,
  getProjectLock,
  loadProjectLock,
  mayNeedPin,
  pinFromBiometrics,
  type Visit,
  verifyPin,
} from '@/data/project-lock';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { PinPromptModal } from './PinPromptModal';
import { PinSetupModal } from './PinSetupModal';
import { biometricIconName } from './pin';
import { useProjectLock } from './useProjectLock';

/**
 * Asks for the PIN if one of the projects is behind it. Resolves to the visit in which the user gave it, or to null if
 * the action may not go on.
 */
type RequestPin = (projectIds: readonly Id[]) => Promise<Visit | null>;

const PinRequestContext = createContext<RequestPin | null>(null);

export function PinRequestProvider({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  const lock = useProjectLock();
  const [request, setRequest] = useState<{ finish: (visit: Visit | null) => void } | null>(null);
  const [isForgotten, setIsForgotten] = useState(false);
  const [requestPin] = useState(
    (): RequestPin => async (projectIds) => {
      if (projectIds.length === 0) return currentVisit();
      const known = getProjectLock().loaded ? getProjectLock() : await loadProjectLock();
      if (!projectIds.some((id) => mayNeedPin(known, id))) return currentVisit();
      return new Promise((resolve) => {
        const finish = (visit: Visit | null) => {
          setRequest(null);
          setIsForgotten(false);
          resolve(visit);
        };
        setRequest({ finish });
      });
    },
  );
  const check = (pin: string) => {
    const visit = currentVisit();
    return verifyPin(pin).then(() => request?.finish(visit));
  };
  const askForFinger = () => pinFromBiometrics(t('projectLock.settingsTitle'), t('projectLock.usePin'));
  return (
    <PinRequestContext value={requestPin}>
      {children}
      {request && (
        <>
          <PinPromptModal
            visible={!isForgotten}
            title={t('projectLock.setup.currentTitle')}
            onClose={() => request.finish(null)}
            onSubmit={check}
            onForgot={() => setIsForgotten(true)}
            biometricPin={canUseBiometricPin(lock) ? askForFinger : undefined}
            biometricIcon={biometricIconName()}
          />
          <PinSetupModal
            mode="reset"
            visible={isForgotten}
            onClose={() => request.finish(null)}
            onDone={(_pin, visit) => request.finish(visit)}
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

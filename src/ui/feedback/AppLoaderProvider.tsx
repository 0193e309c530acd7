import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { captureBackButton } from '@/platform/screen/back-button';
import AppLoader from './AppLoader';
import { createBusyControl, type LoaderRequest, type RunBusy } from './busy-run';

const LoaderContext = createContext<RunBusy | null>(null);

export function AppLoaderProvider({ children }: { children: ReactNode }) {
  const [request, setRequest] = useState<LoaderRequest | null>(null);
  const [busy] = useState(() => createBusyControl(setRequest));
  const isShown = request !== null;

  useEffect(() => busy.stop, [busy]);

  useEffect(() => {
    if (isShown) return captureBackButton(() => undefined);
  }, [isShown]);

  return (
    <LoaderContext value={busy.run}>
      {/* Screen readers could press what the overlay covers, so it is hidden from them. */}
      <View
        style={styles.covered}
        collapsable={false}
        importantForAccessibility={isShown ? 'no-hide-descendants' : 'auto'}
      >
        {children}
      </View>
      {request && <AppLoader {...request} overlay />}
    </LoaderContext>
  );
}

/** Returns a function that runs an action, and covers the app if the action is slow. */
export function useAppLoader(): RunBusy {
  const run = useContext(LoaderContext);
  if (!run) throw new Error('useAppLoader, AppLoaderProvider içinde kullanılmalıdır.');
  return run;
}

const styles = StyleSheet.create({ covered: { flex: 1 } });

import { Stack } from 'expo-router';
import { useEffect, useState } from 'react';
import { prepareUnsent } from '@/data/unsent';
import { useAppTheme } from '@/ui/theme';
import { openOnce } from './open-once';
import { ScreenBoundary } from './ScreenBoundary';

/** Every route's screen; none shows the stack's own header. */
export function ScreenStack() {
  const { colors } = useAppTheme();
  // Forms start with the unsent texts of earlier runs. Screens wait for them, beneath the splash.
  const [isUnsentRead, setIsUnsentRead] = useState(false);
  useEffect(() => void prepareUnsent().then(setIsUnsentRead), []);
  return (
    <Stack
      UNSTABLE_router={openOnce}
      screenLayout={({ children }) => <ScreenBoundary>{isUnsentRead && children}</ScreenBoundary>}
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: colors.bg },
        headerStyle: { backgroundColor: colors.surface },
        headerTintColor: colors.text,
      }}
    >
      <Stack.Screen name="projects/index" options={{ animation: 'none' }} />
      <Stack.Screen name="workspaces/[id]/index" options={{ animation: 'none' }} />
    </Stack>
  );
}

import { Stack } from 'expo-router';
import { useAppTheme } from '@/ui/theme';
import { ScreenBoundary } from './ScreenBoundary';

/** Every route's screen; none shows the stack's own header. */
export function ScreenStack() {
  const { colors } = useAppTheme();
  return (
    <Stack
      screenLayout={({ children }) => <ScreenBoundary>{children}</ScreenBoundary>}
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

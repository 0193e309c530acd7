import { Stack } from 'expo-router';
import { useAppTheme } from '@/ui/theme';

/** Every route's screen; none shows the stack's own header. */
export function ScreenStack() {
  const { colors } = useAppTheme();
  return (
    <Stack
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

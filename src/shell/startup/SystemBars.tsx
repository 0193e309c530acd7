import { NavigationBar } from 'expo-navigation-bar';
import { StatusBar } from 'expo-status-bar';
import * as SystemUI from 'expo-system-ui';
import { useEffect } from 'react';
import { useAppTheme } from '@/ui/theme';

const SPLASH_COLOR = '#12333B';

/**
 * The look of the phone's two bars, which lie over the app, and the colour behind the app, which shows at the
 * edges while a screen moves.
 */
export function SystemBars({ showSplash }: { showSplash: boolean }) {
  const { colors, isDark } = useAppTheme();
  const behind = showSplash ? SPLASH_COLOR : colors.bg;
  useEffect(() => {
    SystemUI.setBackgroundColorAsync(behind).catch((error) => console.warn(error));
  }, [behind]);
  return (
    <>
      <StatusBar style={isDark ? 'light' : 'dark'} />
      <NavigationBar style={isDark ? 'light' : 'dark'} />
    </>
  );
}

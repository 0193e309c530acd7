import { NavigationBar } from 'expo-navigation-bar';
import { StatusBar } from 'expo-status-bar';
import * as SystemUI from 'expo-system-ui';
import { useEffect } from 'react';
import { useAppTheme } from '@/ui/theme';

const SPLASH_COLOR = '#12333B';

/** The style of the phone's status and navigation bars, and the colour that shows behind moving screens. */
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

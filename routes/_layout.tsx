import { ThemeProvider } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import { LegalConsentGate } from '@/features/auth';
import { NotificationObserver, ReminderProvider } from '@/features/reminders';
import { LanguageProvider } from '@/i18n';
import { SignedOutGuard } from '@/shell/SignedOutGuard';
import { SidebarProvider } from '@/shell/sidebar';
import { navigationTheme } from '@/shell/startup/navigation-theme';
import { ScreenStack } from '@/shell/startup/ScreenStack';
import { SystemBars } from '@/shell/startup/SystemBars';
import { useAppFonts } from '@/shell/startup/useAppFonts';
import { WorkspaceProvider } from '@/shell/WorkspaceProvider';
import { closeMenuOnTouch } from '@/ui/action-menu';
import { AppAlertProvider, AppLoaderProvider } from '@/ui/feedback';
import { AnchoredPopoverProvider } from '@/ui/popover';
import { AppThemeProvider, useAppTheme } from '@/ui/theme';

export default function RootLayout() {
  useAppFonts();
  return (
    <GestureHandlerRootView style={styles.fill}>
      <KeyboardProvider statusBarTranslucent navigationBarTranslucent>
        <LanguageProvider>
          <AppThemeProvider>
            <ThemedApp />
          </AppThemeProvider>
        </LanguageProvider>
      </KeyboardProvider>
    </GestureHandlerRootView>
  );
}

/** Each provider may use those around it: their order is fixed. */
function ThemedApp() {
  const { colors, isDark } = useAppTheme();
  return (
    <ThemeProvider value={navigationTheme(colors, isDark)}>
      <View style={[styles.fill, { backgroundColor: colors.bg }]} {...closeMenuOnTouch}>
        <SystemBars showSplash={false} />
        <AppAlertProvider>
          <AppLoaderProvider>
            <WorkspaceProvider>
              <ReminderProvider>
                <SidebarProvider>
                  <AnchoredPopoverProvider>
                    <ScreenStack />
                  </AnchoredPopoverProvider>
                  <SignedOutGuard />
                  <NotificationObserver />
                  <LegalConsentGate />
                </SidebarProvider>
              </ReminderProvider>
            </WorkspaceProvider>
          </AppLoaderProvider>
        </AppAlertProvider>
      </View>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

import { ThemeProvider } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import { LegalConsentGate } from '@/features/auth';
import { FailedMessageNotice } from '@/features/chat';
import { NotificationObserver } from '@/features/notifications';
import { ReminderProvider } from '@/features/reminders';
import { DamageNotice, NewConflictsNotice } from '@/features/sync';
import { LanguageProvider } from '@/i18n';
import { Turns } from '@/platform/phone/turns';
import { BackToStartPage } from '@/shell/BackToStartPage';
import { SignedOutGuard } from '@/shell/SignedOutGuard';
import { SidebarProvider } from '@/shell/sidebar';
import { beginStartup } from '@/shell/startup/begin';
import { navigationTheme } from '@/shell/startup/navigation-theme';
import { ScreenStack } from '@/shell/startup/ScreenStack';
import { SplashOverlay } from '@/shell/startup/SplashOverlay';
import { StartAnewElsewhere } from '@/shell/startup/StartAnewElsewhere';
import { SystemBars } from '@/shell/startup/SystemBars';
import { SplashContext } from '@/shell/startup/splash-context';
import { useAppFonts } from '@/shell/startup/useAppFonts';
import { useBackgroundWork } from '@/shell/startup/useBackgroundWork';
import { useSplash } from '@/shell/startup/useSplash';
import { WorkspaceProvider } from '@/shell/WorkspaceProvider';
import { closeMenuOnTouch } from '@/ui/action-menu';
import { AppAlertProvider, AppLoaderProvider } from '@/ui/feedback';
import { ImageCropProvider } from '@/ui/image-crop';
import { AnchoredPopoverProvider } from '@/ui/popover';
import { PinRequestProvider } from '@/ui/project-lock';
import { AppThemeProvider, useAppTheme } from '@/ui/theme';

// The root's module is the first to load: the user's data is asked for before anything is drawn.
const prefetch = beginStartup();

export default function RootLayout() {
  const splash = useSplash(useAppFonts(), prefetch);
  return (
    <GestureHandlerRootView style={styles.fill}>
      <KeyboardProvider>
        <LanguageProvider>
          <AppThemeProvider>
            <ThemedApp {...splash} />
          </AppThemeProvider>
        </LanguageProvider>
      </KeyboardProvider>
      <Turns />
    </GestureHandlerRootView>
  );
}

/** Each provider may use those around it: their order is fixed. */
function ThemedApp({ showSplash, splashReady }: { showSplash: boolean; splashReady: boolean }) {
  const { colors, isDark } = useAppTheme();
  useBackgroundWork();
  return (
    <ThemeProvider value={navigationTheme(colors, isDark)}>
      <View style={[styles.fill, { backgroundColor: colors.bg }]} {...closeMenuOnTouch}>
        <SystemBars showSplash={showSplash} />
        <SplashContext value={showSplash}>
          <AppAlertProvider>
            <AppLoaderProvider>
              <ImageCropProvider>
                <WorkspaceProvider>
                  <ReminderProvider>
                    <SidebarProvider>
                      <BackToStartPage />
                      <AnchoredPopoverProvider>
                        <PinRequestProvider>
                          <ScreenStack />
                        </PinRequestProvider>
                      </AnchoredPopoverProvider>
                      <SignedOutGuard />
                      <StartAnewElsewhere />
                      <NotificationObserver />
                      <FailedMessageNotice />
                      <NewConflictsNotice />
                      <DamageNotice />
                      <LegalConsentGate />
                    </SidebarProvider>
                  </ReminderProvider>
                </WorkspaceProvider>
              </ImageCropProvider>
            </AppLoaderProvider>
          </AppAlertProvider>
        </SplashContext>
        {showSplash && <SplashOverlay ready={splashReady} />}
      </View>
    </ThemeProvider>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });

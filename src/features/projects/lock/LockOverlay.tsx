import { useIsFocused } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { CoverWindow } from '@/ui/modal';
import { useAppTheme } from '@/ui/theme';
import { LockScreen, type LockScreenProps } from './LockScreen';

/** The lock screen over a project's screen and over whatever sheet or menu is open there. */
export function LockOverlay(lock: LockScreenProps) {
  const { colors } = useAppTheme();
  const isFocused = useIsFocused();
  const leave = useLeaveScreen();
  return (
    <>
      {/* Seen only while another screen slides over this one or away from it. */}
      <View style={[StyleSheet.absoluteFill, { backgroundColor: colors.bg }]} />
      {isFocused && (
        <CoverWindow onRequestClose={leave}>
          <LockScreen {...lock} />
        </CoverWindow>
      )}
    </>
  );
}

import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { KeyboardAvoidingView } from 'react-native-keyboard-controller';
import { useAppTheme } from '../theme';
import { Modal } from './Modal';

type Props = {
  visible: boolean;
  animationType?: 'fade' | 'slide';
  /** Whether a touch beside the sheet closes it. */
  closesOutside?: boolean;
  onClose: () => void;
  children: ReactNode;
};

/** The window of a bottom sheet: it dims the screen, and the sheet rises above the keyboard. */
export function SheetWindow({
  visible,
  animationType = 'fade',
  closesOutside = true,
  onClose,
  children,
}: Props) {
  const { colors } = useAppTheme();
  return (
    <Modal visible={visible} animationType={animationType} onRequestClose={onClose}>
      <KeyboardAvoidingView behavior="padding" style={[styles.layer, { backgroundColor: colors.backdrop }]}>
        {closesOutside && (
          <Pressable style={StyleSheet.absoluteFill} onPress={onClose} accessible={false} focusable={false} />
        )}
        {children}
      </KeyboardAvoidingView>
    </Modal>
  );
}

const CORNER = 28;

/** The shape of a sheet that reaches from side to side. */
export const sheetShape = {
  borderTopLeftRadius: CORNER,
  borderTopRightRadius: CORNER,
  overflow: 'hidden',
} as const;

const styles = StyleSheet.create({ layer: { flex: 1, justifyContent: 'flex-end' } });

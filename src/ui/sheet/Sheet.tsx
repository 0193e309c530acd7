import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View, type ViewProps, type ViewStyle } from 'react-native';
import { KeyboardAvoidingView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Modal, Outside } from '../modal';
import { spacing, useAppTheme } from '../theme';
import { Appearing } from '../widgets';
import { SheetContext } from './SheetContext';

type Props = {
  visible: boolean;
  /** While busy, nothing closes the sheet. */
  busy?: boolean;
  /** The phone's back button or gesture closes even a busy sheet. */
  backAlwaysCloses?: boolean;
  /** How the window comes and goes, the dimmed screen included. */
  animation?: 'fade' | 'slide' | 'none';
  /** Whether the sheet comes up from below inside its window. */
  rises?: boolean;
  /** A fraction of the screen's height, like `maxHeight`. By default the sheet is as high as its content. */
  height?: number;
  maxHeight?: number;
  /** The colour of the handle; without one the sheet has none. */
  handle?: string;
  /** The colour that dims the screen. */
  backdrop?: string;
  /** Whether a touch beside the sheet closes it. */
  closesOutside?: boolean;
  /** Makes the place beside the sheet a button for screen readers too. */
  outsideLabel?: string;
  /** The sheet's colour and its inner space. */
  style?: ViewStyle;
  onClose: () => void;
  children: ReactNode;
};

/** The frame of every bottom sheet. It dims the screen, and rises above the keyboard, but not under the status bar. */
export function Sheet(props: Props) {
  const { visible, busy = false, animation = 'fade', rises = false, backdrop, onClose, children } = props;
  const { closesOutside = true, outsideLabel } = props;
  const { colors } = useAppTheme();
  const { top } = useSafeAreaInsets();
  const close = () => {
    if (!busy) onClose();
  };
  const Frame = rises ? RisingFrame : View;
  const frameStyle = useFrameStyle(props);
  return (
    <Modal
      visible={visible}
      animationType={animation}
      onRequestClose={props.backAlwaysCloses ? onClose : close}
    >
      <KeyboardAvoidingView
        behavior="padding"
        style={[styles.layer, { paddingTop: top + spacing.sm, backgroundColor: backdrop ?? colors.backdrop }]}
      >
        {closesOutside && <Outside label={outsideLabel} onPress={close} />}
        <Frame accessibilityViewIsModal style={frameStyle}>
          {props.handle && <View style={[styles.handle, { backgroundColor: props.handle }]} />}
          <SheetContext value={{ busy, close }}>{children}</SheetContext>
        </Frame>
      </KeyboardAvoidingView>
    </Modal>
  );
}

function useFrameStyle({ height, maxHeight, style }: Props): ViewStyle[] {
  const { colors } = useAppTheme();
  const screen = useWindowDimensions().height;
  return [
    styles.sheet,
    { backgroundColor: colors.surface },
    height ? { height: screen * height } : {},
    maxHeight ? { maxHeight: screen * maxHeight } : {},
    style ?? {},
  ];
}

/** Comes up from below the screen at each opening. */
const RisingFrame = (frame: ViewProps) => <Appearing rises duration={250} {...frame} />;

const CORNER = 28;

const styles = StyleSheet.create({
  layer: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    flexShrink: 1,
    borderTopLeftRadius: CORNER,
    borderTopRightRadius: CORNER,
    overflow: 'hidden',
  },
  handle: { width: 36, height: 4, marginTop: 8, borderRadius: 2, alignSelf: 'center' },
});

import { type ReactNode, useEffect } from 'react';
import { Keyboard, Modal } from 'react-native';
import { holdBackWindows, InsideCover } from './cover';

type Props = { onRequestClose: () => void; children: ReactNode };

/** Hides the screens with every sheet and menu that is open over them, and keeps them as they are. */
export function CoverWindow({ onRequestClose, children }: Props) {
  useEffect(() => {
    Keyboard.dismiss();
    return holdBackWindows();
  }, []);
  return (
    <Modal animationType="none" statusBarTranslucent navigationBarTranslucent onRequestClose={onRequestClose}>
      <InsideCover value>{children}</InsideCover>
    </Modal>
  );
}

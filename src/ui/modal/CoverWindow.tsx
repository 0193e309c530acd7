import { type ReactNode, useEffect } from 'react';
import { Keyboard, Modal } from 'react-native';
import { holdBackWindows, InsideCover } from './cover';

type Props = { onRequestClose: () => void; children: ReactNode };

/** A window over the screens and over every open sheet and menu. They stay open beneath it, as they were. */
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

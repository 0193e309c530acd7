import { type ReactNode, useEffect } from 'react';
import { Keyboard, Modal } from 'react-native';
import { holdBackWindows, InsideCover, useOpenings } from './cover';

type Props = { onRequestClose: () => void; children: ReactNode };

/** A window over the screens and over every open sheet and menu. They stay open beneath it, as they were. */
export function CoverWindow({ onRequestClose, children }: Props) {
  // A phone closes a page's windows while another page covers it, and opens them again afterwards: above this one,
  // which therefore opens anew.
  const openings = useOpenings();
  useEffect(() => {
    Keyboard.dismiss();
    return holdBackWindows();
  }, []);
  return (
    <Modal
      key={openings}
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onRequestClose}
    >
      <InsideCover value>{children}</InsideCover>
    </Modal>
  );
}

/*
 * Holds the state of the attachment menu: where it is anchored, whether it is mounted as open, and
 * how far it has faded in. Opening measures the button first and then fades in; closing fades out
 * first and only then clears `isOpen`.
 */
import { useEffect, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import { KeyboardController } from 'react-native-keyboard-controller';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { after } from '@/platform/clock';
import { measureAnchor } from '@/ui/anchor';

const FADE = { duration: 150 };
const KEYBOARD_MS = 280;

/** Position, opening and closing of the attachment menu. */
export function useAttachMenu() {
  const button = useRef<HostInstance>(null);
  const [anchor, setAnchor] = useState({ x: 12, y: 0 });
  const [isOpen, setIsOpen] = useState(false);
  const fade = useSharedValue(0);
  const cancelOpening = useRef(() => {});
  // Reads the ref at unmount, so it cancels the latest delayed opening.
  useEffect(() => () => cancelOpening.current(), []);

  const openAttachMenu = async () => {
    const place = await measureAnchor(button.current);
    // Without a measurement the last anchor stays.
    if (place) setAnchor(place);
    fade.set(0);
    setIsOpen(true);
    fade.set(withTiming(1, FADE));
  };
  const hideAttachMenuImmediately = () => {
    fade.set(0);
    setIsOpen(false);
  };
  const hide = () => setIsOpen(false);
  const closeAttachMenu = () =>
    fade.set(
      withTiming(0, FADE, (hasFinished) => {
        'worklet';
        // The callback runs on the UI thread, so React state is set by way of `scheduleOnRN`. An
        // interrupted fade, as when the menu is opened again, must not hide it.
        if (hasFinished) scheduleOnRN(hide);
      }),
    );

  return {
    button,
    anchor,
    isOpen,
    fade,
    closeAttachMenu,
    hideAttachMenuImmediately,
    toggleAttach() {
      if (isOpen) return closeAttachMenu();
      if (!KeyboardController.isVisible()) return void openAttachMenu();
      void KeyboardController.dismiss();
      // The paper clip button moves down with the keyboard, so it is measured afterwards.
      cancelOpening.current = after(KEYBOARD_MS, () => void openAttachMenu());
    },
  };
}

import { useEffect, useEffectEvent, useInsertionEffect, useLayoutEffect, useRef, useState } from 'react';
// @ts-expect-error: it has no types.
import { createPortal } from 'react-dom';
import { type HostInstance, type ModalProps, StyleSheet, View } from 'react-native';
import { nameDialog, nameOfPressed } from '../dialog-names';
import { openWindow } from '../windows';

const MS = 250;
const MOVES = {
  none: null,
  fade: [{ opacity: 0 }, { opacity: 1 }],
  slide: [{ transform: 'translateY(100%)' }, { transform: 'none' }],
};

/**
 * React Native's `Modal` for browsers. React Native Web has one, but that waits for its animations. Here, a
 * window can be used and closed as soon as it appears, and the screen beneath it again as soon as it closes.
 */
export default function Modal({ visible = true, animationType = 'none', ...props }: ModalProps) {
  const moves = MOVES[animationType];
  const [isDrawn, setIsDrawn] = useState(visible);
  if (visible !== isDrawn && (visible || !moves)) setIsDrawn(visible);
  if (!visible && !isDrawn) return null;
  return <Window {...props} moves={moves} isOpen={visible} onGone={() => setIsDrawn(false)} />;
}

type Props = ModalProps & { isOpen: boolean; moves: Keyframe[] | null; onGone: () => void };

function Window({ isOpen, moves, transparent, children, ...on }: Props) {
  const [layer] = useState(createLayer);
  const [pressed] = useState(nameOfPressed);
  const dialog = useRef<HostInstance>(null);
  const requestClose = useEffectEvent(() => on.onRequestClose?.({} as never));
  const show = useEffectEvent(() => on.onShow?.({} as never));
  const goAway = useEffectEvent(on.onGone);

  // An insertion effect, since the window has to be open before the fields in it ask for the focus.
  useInsertionEffect(() => (isOpen ? openWindow(layer, () => requestClose()) : undefined), [isOpen, layer]);
  useInsertionEffect(() => () => layer.remove(), [layer]);

  useLayoutEffect(() => {
    const box = dialog.current as unknown as HTMLElement;
    if (isOpen && !box.contains(document.activeElement)) box.focus({ preventScroll: true });
  }, [isOpen]);

  useLayoutEffect(() => {
    if (!moves) return;
    const frames = isOpen ? moves : moves.toReversed();
    const easing = isOpen ? 'ease-out' : 'ease-in';
    const moving = layer.animate(frames, { duration: MS, easing, fill: isOpen ? 'none' : 'forwards' });
    if (!isOpen) moving.onfinish = () => goAway();
    return () => moving.cancel();
  }, [isOpen, layer, moves]);

  useEffect(() => {
    if (isOpen) show();
  }, [isOpen]);
  useEffect(() => nameDialog(dialog.current as unknown as HTMLElement, pressed), [pressed]);

  return createPortal(
    <View
      ref={dialog}
      role="dialog"
      aria-modal
      tabIndex={-1}
      style={[styles.dialog, !transparent && styles.solid]}
    >
      {children}
    </View>,
    layer,
  );
}

function createLayer(): HTMLElement {
  const layer = document.createElement('div');
  layer.dataset.window = '';
  layer.style.cssText = 'position: fixed; inset: 0; z-index: 9999; overflow: clip';
  ignoreOpeningTouch(layer);
  return layer;
}

/**
 * Ignores the click that a browser sends when the finger lifts after a long press: it would hit the window
 * that the press has just opened.
 */
function ignoreOpeningTouch(layer: HTMLElement): void {
  let isTouched = false;
  const touch = () => {
    isTouched = true;
  };
  const check = (event: MouseEvent) => {
    // Screen readers click without a touch.
    if (!isTouched && event.detail > 0) event.stopPropagation();
  };
  layer.addEventListener('pointerdown', touch, { capture: true, once: true });
  layer.addEventListener('click', check, true);
}

const styles = StyleSheet.create({
  dialog: { ...StyleSheet.absoluteFill, outlineWidth: 0 },
  solid: { backgroundColor: 'white' },
});

import { type ComponentProps, useContext, useState } from 'react';
import { Modal as NativeModal, StyleSheet } from 'react-native';
import { ToastLayer } from '../feedback/ToastLayer';
import { BehindCover, countOpening, InsideCover, useIsHeldBack } from './cover';

/**
 * A window above the screens, for every sheet, menu and dialog of the app. It covers the whole screen, system
 * bars included, and lets the screen show through. While a `CoverWindow` hides the screens, new windows wait
 * until it is gone; one that was open before stays open beneath it.
 */
export function Modal({ visible = true, onShow, children, ...props }: ComponentProps<typeof NativeModal>) {
  const isHeldBack = useIsHeldBack();
  const isInside = useContext(InsideCover);
  const isBehind = useContext(BehindCover);
  const [wasShown, setWasShown] = useState(false);
  const isShown = visible && (wasShown || !isHeldBack);
  if (isShown !== wasShown) setWasShown(isShown);
  return (
    <NativeModal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      {...props}
      visible={isShown}
      style={isBehind && styles.hidden}
      onShow={(event) => {
        if (!isInside) countOpening();
        onShow?.(event);
      }}
    >
      {children}
      <ToastLayer />
    </NativeModal>
  );
}

// A phone gives touches to what can't be seen, too.
const styles = StyleSheet.create({ hidden: { opacity: 0, pointerEvents: 'none' } });

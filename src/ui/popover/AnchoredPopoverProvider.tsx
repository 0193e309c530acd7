import { createContext, type ReactNode, useContext, useRef, useState } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { useKeyboardState } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { type AnchorRect, measureAnchor } from '../anchor';
import { Outside } from '../modal';
import { GAP, type PopoverPlacement, placePopover } from './placement';

export type PopoverRequest = {
  anchor: AnchorRect;
  render: (placement: PopoverPlacement) => ReactNode;
  /** Called at a tap outside the popover, which the caller then hides. */
  onClose?: () => void;
};

export type AnchoredPopoverContext = {
  show: (request: PopoverRequest) => number;
  hide: (id?: number) => void;
};

const PopoverContext = createContext<AnchoredPopoverContext | null>(null);

/** Null outside the provider: the caller can't show a popover there. */
export const useAnchoredPopover = () => useContext(PopoverContext);

/** Shows one popover at a time above the screens, where no row or list cuts it off. */
export function AnchoredPopoverProvider({ children }: { children: ReactNode }) {
  const { t } = useTranslation();
  const layer = useRef<HostInstance>(null);
  const lastId = useRef(0);
  const [layerRect, setLayerRect] = useState<AnchorRect | null>(null);
  const [popover, setPopover] = useState<(PopoverRequest & { id: number }) | null>(null);

  const measureLayer = () => void measureAnchor(layer.current).then((rect) => rect && setLayerRect(rect));
  const [context] = useState<AnchoredPopoverContext>(() => ({
    show: (request) => {
      const id = ++lastId.current;
      setPopover({ ...request, id });
      measureLayer();
      return id;
    },
    hide: (id) => setPopover((shown) => (id === undefined || shown?.id === id ? null : shown)),
  }));

  return (
    <PopoverContext value={context}>
      <View style={styles.fill}>
        {children}
        <View ref={layer} collapsable={false} onLayout={measureLayer} style={styles.layer}>
          {popover && <Outside label={t('sidebar.closeMenu')} onPress={popover.onClose} />}
          {popover && layerRect && <Popover {...popover} layerRect={layerRect} />}
        </View>
      </View>
    </PopoverContext>
  );
}

function Popover({ anchor, render, layerRect }: PopoverRequest & { layerRect: AnchorRect }) {
  const insets = useSafeAreaInsets();
  const keyboard = useKeyboardState(({ height }) => height);
  const { placement, frame } = placePopover(anchor, layerRect);
  // The frame ends within what can be seen of the screen: content that shrinks can be scrolled there.
  const side = placement.below
    ? { bottom: Math.max(insets.bottom, keyboard) + GAP, justifyContent: 'flex-start' as const }
    : { paddingTop: insets.top + GAP };
  return <View style={[styles.frame, frame, side]}>{render(placement)}</View>;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  frame: {
    position: 'absolute',
    alignItems: 'flex-end',
    justifyContent: 'flex-end',
    pointerEvents: 'box-none',
  },
});

import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  ActivityIndicator,
  type HostInstance,
  type RefreshControlProps,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native';

type Props = RefreshControlProps & { style?: StyleProp<ViewStyle>; children?: ReactNode };

const FULL_PULL = 64;
/** The list follows a finger at half its speed. */
const FRICTION = 2;

/** Wraps a list, and refreshes it when pulled down at its top. React Native Web's own only draws the list. */
export default function RefreshControl(props: Props) {
  const { refreshing, onRefresh, enabled = true, tintColor, progressViewOffset = 0, style, children } = props;
  const box = useRef<HostInstance>(null);
  const [pull, setPull] = useState(0);
  const release = useEffectEvent((way: number) => {
    setPull(0);
    if (way >= FULL_PULL && !refreshing) onRefresh?.();
  });

  useEffect(() => {
    const node = box.current as unknown as HTMLElement | null;
    if (node && enabled) return followPull(node, setPull, (way) => release(way));
  }, [enabled]);

  const top = progressViewOffset + (refreshing ? 16 : Math.min(pull, FULL_PULL) - 32);
  return (
    <View ref={box} style={[style, { overflow: 'hidden' }]}>
      {children}
      {(refreshing || pull > 0) && (
        <View style={{ position: 'absolute', top, left: 0, right: 0, pointerEvents: 'none' }}>
          <ActivityIndicator color={tintColor ?? undefined} />
        </View>
      )}
    </View>
  );
}

function followPull(box: HTMLElement, show: (way: number) => void, release: (way: number) => void) {
  let from: { x: number; y: number } | null = null;
  let way = 0;
  const stop = () => {
    if (way > 0) show(0);
    from = null;
    way = 0;
  };
  const start = ({ touches }: TouchEvent) => {
    const [finger] = touches;
    const isAtTop = (box.firstElementChild?.scrollTop ?? 0) <= 0;
    from = finger && touches.length === 1 && isAtTop ? { x: finger.clientX, y: finger.clientY } : null;
  };
  const move = (event: TouchEvent) => {
    const [finger] = event.touches;
    if (!from || !finger) return;
    const [x, y] = [finger.clientX - from.x, finger.clientY - from.y];
    // The event is cancelled if this finger drags a row or a card.
    if (event.defaultPrevented || (way === 0 && (y < 0 || Math.abs(x) > Math.abs(y)))) return stop();
    way = Math.max(0, y / FRICTION);
    // Otherwise the browser would scroll the page, or reload it.
    if (event.cancelable) event.preventDefault();
    show(way);
  };
  const end = () => {
    if (way > 0) release(way);
    from = null;
    way = 0;
  };
  const listening = new AbortController();
  const { signal } = listening;
  box.addEventListener('touchstart', start, { passive: true, signal });
  box.addEventListener('touchmove', move, { passive: false, signal });
  box.addEventListener('touchend', end, { signal });
  box.addEventListener('touchcancel', stop, { signal });
  return () => listening.abort();
}

/*
 * Scrolls a sheet so that a focused field or an opened list isn't hidden. Parts call
 * `ensureVisible` through the context; after a delay the part and the scroll view are measured,
 * and the view scrolls down by the overflow. The last part is remembered and checked again once
 * the keyboard is up. Outside a provider the call does nothing.
 */
import { createContext, useContext, useEffect, useRef } from 'react';
import {
  type HostInstance,
  Keyboard,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewInstance,
} from 'react-native';
import { after } from '@/platform/clock';
import { measureAnchor } from '@/ui/anchor';

const GAP = 12;
const KEYBOARD_MS = 150;

type EnsureVisible = (view: HostInstance | null, delay?: number) => void;

/** Scrolls to a part of the sheet that is hidden by the keyboard or the sheet's edge. */
export const KeepInView = createContext<EnsureVisible>(() => {});
export const useEnsureVisible = () => useContext(KeepInView);

/** For a sheet with fields. Give `scrollProps` to its scroll view, and `ensureVisible` to `KeepInView`. */
export function useKeepInView() {
  const scroll = useRef<ScrollViewInstance>(null);
  const offset = useRef(0);
  const focused = useRef<HostInstance | null>(null);

  const bringIntoView = async (view: HostInstance | null) => {
    const area = scroll.current?.getNativeScrollRef() as HostInstance | null | undefined;
    const [part, whole] = await Promise.all([measureAnchor(view), measureAnchor(area ?? null)]);
    if (!part || !whole) return;
    // A part at 700 with height 46 ends at 758 with the gap. If the scroll view ends at 700, the
    // overflow is 58, and from offset 120 it scrolls to 178.
    const overflow = part.y + part.height + GAP - (whole.y + whole.height);
    if (overflow > 0) scroll.current?.scrollTo({ y: offset.current + overflow, animated: true });
  };

  const ensureVisible: EnsureVisible = (view, delay = KEYBOARD_MS) => {
    focused.current = view;
    after(delay, () => void bringIntoView(view));
  };

  useEffect(() => {
    const shown = Keyboard.addListener('keyboardDidShow', () =>
      after(KEYBOARD_MS, () => void bringIntoView(focused.current)),
    );
    // The effect runs after each render, so the old listener has to go before the next is added.
    return () => shown.remove();
  });

  return {
    ensureVisible,
    scrollBy: (distance: number) =>
      scroll.current?.scrollTo({ y: offset.current + distance, animated: true }),
    scrollProps: {
      ref: scroll,
      scrollEventThrottle: 16,
      onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
        offset.current = nativeEvent.contentOffset.y;
      },
    },
  };
}

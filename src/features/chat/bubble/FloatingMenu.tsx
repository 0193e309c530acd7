import { type ReactNode, useRef, useState } from 'react';
import { type HostInstance, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { measureAnchor } from '@/ui/anchor';
import { useAppTheme } from '@/ui/theme';
import { HEADER_HEIGHT } from './look';

export type FloatingMenuProps = {
  mine: boolean;
  /** Called when a touch begins inside the menu. A touch anywhere else closes it. */
  onTouchStart?: () => void;
  children: ReactNode;
};

/** Floats above a bubble, or below it if the header would cover the menu. */
export function FloatingMenu({ mine, onTouchStart, children }: FloatingMenuProps) {
  const { colors } = useAppTheme();
  const { top } = useSafeAreaInsets();
  const menu = useRef<HostInstance>(null);
  const [isBelow, setIsBelow] = useState(false);
  const findRoom = async () => {
    const place = await measureAnchor(menu.current);
    if (place && place.y < HEADER_HEIGHT + top) setIsBelow(true);
  };
  return (
    <View
      ref={menu}
      onLayout={() => void findRoom()}
      onTouchStart={onTouchStart}
      style={[
        styles.menu,
        isBelow ? styles.below : styles.above,
        mine ? { right: 0 } : { left: 0 },
        { backgroundColor: colors.card, borderColor: colors.border },
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  above: { bottom: '100%', marginBottom: 6 },
  below: { top: '100%', marginTop: 6 },
  menu: {
    position: 'absolute',
    padding: 7,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 23,
    boxShadow: '0 4px 14px rgba(0, 0, 0, 0.18)',
  },
});

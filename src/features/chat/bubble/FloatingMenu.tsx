import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppTheme } from '@/ui/theme';

export type FloatingMenuProps = {
  mine: boolean;
  /** A touch begins inside: it must not count as one beside the menu. */
  onTouchStart?: () => void;
  children: ReactNode;
};

/** Floats above a bubble, on the bubble's side. */
export function FloatingMenu({ mine, onTouchStart, children }: FloatingMenuProps) {
  const { colors } = useAppTheme();
  return (
    <View
      onTouchStart={onTouchStart}
      style={[
        styles.menu,
        mine ? { right: 0 } : { left: 0 },
        { backgroundColor: colors.card, borderColor: colors.border },
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  menu: {
    position: 'absolute',
    bottom: '100%',
    marginBottom: 6,
    padding: 6,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 23,
    boxShadow: '0 4px 14px rgba(0, 0, 0, 0.18)',
  },
});

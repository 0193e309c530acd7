import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';

type Props = {
  label: string;
  /** In a browser this key of the keyboard presses the button too: see `platform/browser/keyboard`. */
  typedAs?: string;
  disabled: boolean;
  background?: string;
  onPress: () => void;
  children: ReactNode;
};

export function PinKey({ label, typedAs, disabled, background, onPress, children }: Props) {
  return (
    <Pressable
      {...{ 'aria-keyshortcuts': typedAs }}
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [pinKeyStyle, { backgroundColor: background }, pressed && styles.pressed]}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  key: { width: 72, height: 72, borderRadius: 36, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});

export const pinKeyStyle = styles.key;

import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { useBarColors } from './bar-colors';

type Props = {
  label: string;
  isActive?: boolean;
  disabled?: boolean;
  onPress: () => void;
  children: ReactNode;
};

export const ICON_SIZE = 21;

export function FormatButton({ label, isActive = false, disabled = false, onPress, children }: Props) {
  const bar = useBarColors();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={isActive}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        isActive && { backgroundColor: bar.active },
        pressed && styles.pressed,
      ]}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 36, height: 34, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});

import { Pressable } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { useHomeLook } from '../look/HomeLook';

type Props = { done: boolean; label: string; onPress: () => void };

export function TaskCompleteButton({ done, label, onPress }: Props) {
  const { palette, styles } = useHomeLook();
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={label}
      aria-checked={done}
      hitSlop={10}
      onPress={onPress}
      style={({ pressed }) => pressed && styles.taskCompletePressed}
    >
      <Ionicons
        name={done ? 'checkmark-circle' : 'checkmark-circle-outline'}
        size={24}
        color={done ? palette.accent : palette.faint}
      />
    </Pressable>
  );
}

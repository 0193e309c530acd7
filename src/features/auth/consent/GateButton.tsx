import { ActivityIndicator, Pressable, Text } from 'react-native';
import { useAppTheme } from '@/ui/theme';
import { createGateStyles } from './gate-styles';

type Props = {
  label: string;
  isMain?: boolean;
  isBusy?: boolean;
  isDisabled?: boolean;
  onPress: () => void;
};

export function GateButton({ label, isMain = false, isBusy = false, isDisabled = false, onPress }: Props) {
  const { colors } = useAppTheme();
  const styles = createGateStyles(colors);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={isBusy}
      disabled={isDisabled || isBusy}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        isMain && styles.main,
        (isDisabled || pressed) && styles.dimmed,
      ]}
    >
      {isBusy ? (
        <ActivityIndicator color={colors.bg} />
      ) : (
        <Text style={[styles.buttonText, isMain && styles.mainText]}>{label}</Text>
      )}
    </Pressable>
  );
}

import { Switch } from 'react-native';
import { useAppTheme } from '@/ui/theme';

type Props = { label: string; value: boolean; disabled?: boolean; onChange: (value: boolean) => void };

/** A switch in the app's colours. */
export function Toggle({ label, value, disabled, onChange }: Props) {
  const { colors, isDark } = useAppTheme();
  return (
    <Switch
      accessibilityLabel={label}
      value={value}
      disabled={disabled}
      onValueChange={onChange}
      trackColor={{ true: colors.primary, false: colors.selected }}
      // In the dark theme `bg` would let a switch that is off vanish against the page.
      thumbColor={isDark && !value ? colors.muted : colors.bg}
      // Browsers take the thumb's colour from this prop while the switch is on.
      {...{ activeThumbColor: colors.bg }}
    />
  );
}

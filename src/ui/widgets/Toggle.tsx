import { Switch } from 'react-native';
import { useAppTheme } from '@/ui/theme';

type Props = { label: string; value: boolean; disabled?: boolean; onChange: (value: boolean) => void };

/** A switch in the app's colours. */
export function Toggle({ label, value, disabled, onChange }: Props) {
  const { colors } = useAppTheme();
  return (
    <Switch
      accessibilityLabel={label}
      value={value}
      disabled={disabled}
      onValueChange={onChange}
      trackColor={{ true: colors.primary, false: colors.selected }}
      thumbColor={colors.bg}
      // A browser knows the colour of a switch that is on by another name.
      {...{ activeThumbColor: colors.bg }}
    />
  );
}

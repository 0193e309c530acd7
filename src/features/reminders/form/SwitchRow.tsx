/*
 * Lays out a setting as a label with a hint under it and a switch beside them; the value stays
 * with the parent.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Toggle } from '@/ui/widgets';
import { Hint } from './Field';

type Props = { label: string; hint: string; value: boolean; onChange: (value: boolean) => void };

export function SwitchRow({ label, hint, value, onChange }: Props) {
  const { colors } = useAppTheme();
  // The label is passed to the toggle too, since the text next to it is a separate element.
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={[styles.label, { color: colors.text }]}>{label}</Text>
        <Hint>{hint}</Hint>
      </View>
      <Toggle label={label} value={value} onChange={onChange} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  label: { fontFamily: fonts.semibold, fontSize: 13.5 },
});

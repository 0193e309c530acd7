import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { fonts, useAppTheme } from '@/ui/theme';

type Props = { label: string; focused: boolean; children: ReactNode };

/** A label above the line that holds its inputs. */
export function Field({ label, focused, children }: Props) {
  const { colors } = useAppTheme();
  return (
    <View>
      <Text style={[styles.label, { color: focused ? colors.primary : colors.muted }]}>{label}</Text>
      <View style={[styles.line, { borderBottomColor: focused ? colors.primary : colors.border }]}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  label: { fontFamily: fonts.medium, fontSize: 12, lineHeight: 16 },
  line: { flexDirection: 'row', alignItems: 'center', minHeight: 42, borderBottomWidth: 1 },
});

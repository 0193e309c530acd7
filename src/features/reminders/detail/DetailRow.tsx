import { StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

export function Row({ icon, label, value }: { icon: IconName; label: string; value: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.row, { borderColor: colors.borderSoft }]}>
      <Ionicons name={icon} size={18} color={colors.primary} />
      <View style={styles.texts}>
        <Text style={[styles.label, { color: colors.muted }]}>{label}</Text>
        <Text style={[styles.value, { color: colors.text }]}>{value || '—'}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    paddingVertical: 11,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    // The card hides the line below the last row.
    marginBottom: -StyleSheet.hairlineWidth,
  },
  texts: { flex: 1, gap: 2 },
  label: { fontFamily: fonts.medium, fontSize: 11.5 },
  value: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 20 },
});

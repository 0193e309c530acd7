import { StyleSheet, Text, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { SheetButton } from '@/ui/record-sheet';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = { message: string; retryLabel: string; onRetry: () => void };

/** Stands in for a page that could not be read. */
export function LoadFailure({ message, retryLabel, onRetry }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={styles.view}>
      <Ionicons name="alert-circle-outline" size={40} color={colors.danger} />
      <Text accessibilityRole="alert" style={[styles.message, { color: colors.text }]}>
        {message}
      </Text>
      <View style={styles.button}>
        <SheetButton label={retryLabel} onPress={onRetry} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  view: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.lg, padding: spacing.xl },
  message: { textAlign: 'center', fontFamily: fonts.regular, fontSize: 15, lineHeight: 22 },
  button: { minWidth: 160 },
});

import { StyleSheet, View } from 'react-native';
import { Ionicons } from '../icons';
import { useAppTheme } from '../theme';

/** The lock that stands above every question for a PIN. */
export function LockBadge() {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.badge, { backgroundColor: colors.selectedSoft }]}>
      <Ionicons name="lock-closed" size={24} color={colors.primary} />
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { width: 56, height: 56, borderRadius: 28, alignItems: 'center', justifyContent: 'center' },
});

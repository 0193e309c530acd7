import { StyleSheet, View } from 'react-native';
import type { ResourceAction } from '@/data/records';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { permissionIcon, permissionLabel } from '../permissions';

/** Somebody's rights as icons; `view` always comes first. */
export function PermissionIcons({ keys = [] }: { keys?: readonly ResourceAction[] }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.icons}>
      {[...new Set<ResourceAction>(['view', ...keys])].map((key) => (
        <View key={key} accessible accessibilityRole="image" accessibilityLabel={permissionLabel(t, key)}>
          <Ionicons name={permissionIcon(key)} size={14} color={colors.muted} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ icons: { flexDirection: 'row', alignItems: 'center', gap: 5 } });

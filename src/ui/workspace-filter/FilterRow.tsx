import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '../icons';
import { fonts, radius, spacing, useAppTheme } from '../theme';

export type WorkspaceFilterMenuItem = {
  key: string;
  /** "all" for everything together; any other is a workspace. */
  type: string;
  label: string;
  icon?: IconName;
};

type Props = { item: WorkspaceFilterMenuItem; isSelected: boolean; isCompact: boolean; onPress: () => void };

export function FilterRow({ item: { type, label, icon }, isSelected, isCompact, onPress }: Props) {
  const { colors } = useAppTheme();
  const { t } = useTranslation();
  const isGeneral = type === 'all';
  const size = isCompact ? compact : regular;
  const background = isGeneral ? colors.surface : colors.complementaryPastel;
  return (
    <Pressable
      accessibilityRole="button"
      aria-selected={isSelected}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { minHeight: size.row, borderColor: isSelected ? colors.primary : colors.border },
        { backgroundColor: pressed ? colors.selected : background },
        pressed && styles.pressed,
      ]}
    >
      <View
        style={[
          styles.tile,
          { width: size.tile, height: size.tile },
          { backgroundColor: isGeneral ? colors.primarySurface : colors.selected },
        ]}
      >
        <Ionicons
          name={icon ?? (isGeneral ? 'grid-outline' : 'layers-outline')}
          size={size.icon}
          color={isGeneral ? colors.primary : colors.warning}
        />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.label, { fontSize: size.label, color: colors.text }]}>
          {label}
        </Text>
        <Text style={[styles.kind, { fontSize: size.kind, color: colors.muted }]}>
          {t(isGeneral ? 'remindersPage.generalView' : 'remindersPage.workspace')}
        </Text>
      </View>
      <Ionicons
        name={isSelected ? 'checkmark-circle' : 'chevron-forward'}
        size={size.icon}
        color={isSelected ? colors.primary : colors.muted}
      />
    </Pressable>
  );
}

const regular = { row: 62, tile: 42, icon: 21, label: 15, kind: 10 };
const compact = { row: 48, tile: 34, icon: 18, label: 13, kind: 8 };

const styles = StyleSheet.create({
  row: {
    paddingHorizontal: spacing.sm + 2,
    paddingVertical: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    borderWidth: 1,
    borderRadius: radius.lg,
  },
  pressed: { transform: [{ scale: 0.975 }] },
  tile: { alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
  texts: { flex: 1 },
  label: { fontFamily: fonts.extrabold },
  kind: { fontFamily: fonts.medium },
});

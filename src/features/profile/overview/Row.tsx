import { ActivityIndicator, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { countText } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { FittedText } from '@/ui/widgets';

type Props = {
  icon: IconName;
  title: string;
  hint: string;
  onPress: () => void;
  loading?: boolean;
  /** How many new things the page has. */
  count?: number;
  /** Stands after the count. */
  newLabel?: string;
  /** For signing out: a red row that opens no page. */
  isExit?: boolean;
};

const RED = { light: '#FCE7E9', dark: 'rgba(255,123,123,0.12)' };
const NEW_PLATE = { light: '#FCE7E9', dark: 'rgba(255,123,123,0.16)' };
const NEW_ROW = { light: '#FDF1F2', dark: 'rgba(255,123,123,0.08)' };

/** Leads from the profile to one of its pages. */
export function Row({ icon, title, hint, onPress, loading = false, count = 0, newLabel, isExit }: Props) {
  const { colors, isDark } = useAppTheme();
  // Android would shrink an enlarged line until it fits, however small that is.
  const Hint = useWindowDimensions().fontScale > 1 ? Text : FittedText;
  const scheme = isDark ? 'dark' : 'light';
  const isNew = count > 0;
  const plate = isNew ? NEW_PLATE[scheme] : isExit ? RED[scheme] : colors.selectedSoft;
  const amount = countText(count);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={isNew ? `${title}, ${count} ${newLabel}` : title}
      aria-busy={loading}
      disabled={loading}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        { borderBottomColor: isExit ? 'transparent' : colors.border },
        isNew && { backgroundColor: NEW_ROW[scheme] },
        pressed && styles.pressed,
      ]}
    >
      <View style={[styles.plate, { backgroundColor: plate }]}>
        {loading ? (
          <ActivityIndicator size="small" color={colors.primary} />
        ) : (
          <Ionicons name={icon} size={19} color={isNew || isExit ? colors.danger : colors.primary} />
        )}
        {isNew && (
          <View style={[styles.badge, { backgroundColor: colors.danger }]}>
            <Text style={[styles.badgeText, { color: colors.surface }]}>{amount}</Text>
          </View>
        )}
      </View>
      <View style={styles.texts}>
        <Text style={[styles.title, { color: isExit ? colors.danger : colors.text }]}>{title}</Text>
        <Hint style={[styles.hint, { color: isNew ? colors.danger : colors.muted }, isNew && styles.newHint]}>
          {hint}
        </Hint>
      </View>
      {isNew && (
        <View style={[styles.pill, { backgroundColor: colors.danger }]}>
          <Text style={[styles.pillText, { color: colors.surface }]}>{`${amount} ${newLabel}`}</Text>
        </View>
      )}
      {!isExit && <Ionicons name="chevron-forward" size={18} color={colors.muted} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 64,
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  pressed: { opacity: 0.6 },
  plate: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  badge: {
    position: 'absolute',
    top: -4,
    right: -6,
    minWidth: 17,
    height: 17,
    paddingHorizontal: 4,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
  },
  badgeText: { fontFamily: fonts.bold, fontSize: 10, lineHeight: 13 },
  texts: { flex: 1, gap: 1 },
  title: { fontFamily: fonts.medium, fontSize: 15, lineHeight: 21 },
  hint: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
  newHint: { fontFamily: fonts.semibold },
  pill: { paddingHorizontal: spacing.sm, paddingVertical: 3, borderRadius: 10 },
  pillText: { fontFamily: fonts.bold, fontSize: 11, lineHeight: 15 },
});

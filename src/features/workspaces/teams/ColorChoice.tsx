import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { TEAM_COLORS } from './colors';

type Props = { label: string; value: string; onChange: (color: string) => void };

export function ColorChoice({ label, value, onChange }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={label} style={styles.group}>
      <Text style={[styles.label, { color: colors.muted }]}>{label}</Text>
      <View style={styles.swatches}>
        {TEAM_COLORS.map((color) => {
          const isChosen = color === value;
          return (
            <Pressable
              key={color}
              accessibilityRole="radio"
              accessibilityLabel={t('workspaceTeams.accessibility.selectColor', { color })}
              aria-checked={isChosen}
              hitSlop={4}
              onPress={() => onChange(color)}
              style={[styles.swatch, { backgroundColor: color, borderColor: isChosen ? colors.text : color }]}
            >
              {isChosen && <Ionicons name="checkmark" size={18} color="#ffffff" />}
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: spacing.sm },
  label: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 18 },
  swatches: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  swatch: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 2,
  },
});

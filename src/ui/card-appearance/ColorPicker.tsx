import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { COLOR_SCALE, QUICK_COLORS } from './colors';
import { typedColor } from './editor';

type Props = { color: string; onChange: (color: string) => void };

/** Chooses one colour: by its code, among a few, or from the whole scale. */
export function ColorPicker({ color, onChange }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [showsScale, setShowsScale] = useState(false);
  return (
    <>
      <View style={styles.code}>
        <Text style={[styles.codeLabel, { color: colors.muted }]}>{t('projectCardAppearance.hexLabel')}</Text>
        <TextInput
          accessibilityLabel={t('projectCardAppearance.hexLabel')}
          value={color}
          onChangeText={(text) => onChange(typedColor(text))}
          maxLength={7}
          autoCapitalize="characters"
          autoCorrect={false}
          spellCheck={false}
          style={[
            styles.field,
            { color: colors.text, borderColor: colors.border, backgroundColor: colors.bg },
          ]}
        />
      </View>
      <View style={styles.quick}>
        {QUICK_COLORS.map((quick) => (
          <Pressable
            key={quick}
            accessibilityRole="button"
            accessibilityLabel={quick}
            aria-selected={quick === color}
            onPress={() => onChange(quick)}
            style={[styles.swatchRing, { borderColor: quick === color ? colors.primary : 'transparent' }]}
          >
            <View style={[styles.swatch, { backgroundColor: quick }]} />
          </Pressable>
        ))}
      </View>
      <Pressable
        accessibilityRole="button"
        aria-expanded={showsScale}
        onPress={() => setShowsScale(!showsScale)}
        style={styles.toggle}
      >
        <Text style={[styles.toggleLabel, { color: colors.primary }]}>
          {t(`projectCardAppearance.${showsScale ? 'lessColors' : 'moreColors'}`)}
        </Text>
        <Ionicons name={showsScale ? 'chevron-up' : 'chevron-down'} size={15} color={colors.primary} />
      </Pressable>
      {showsScale && <ColorScale color={color} onChange={onChange} />}
    </>
  );
}

function ColorScale({ color, onChange }: Props) {
  const { t } = useTranslation();
  return (
    <View accessibilityLabel={t('projectCardAppearance.scaleLabel')} style={styles.scale}>
      {COLOR_SCALE.map((row) => (
        <View key={row[0]} style={styles.scaleRow}>
          {row.map((cell) => (
            <Pressable
              key={cell}
              accessibilityRole="button"
              accessibilityLabel={cell}
              aria-selected={cell === color}
              onPress={() => onChange(cell)}
              style={[styles.cell, { backgroundColor: cell }, cell === color && styles.chosenCell]}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  code: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.md },
  codeLabel: { fontFamily: fonts.semibold, fontSize: 13 },
  field: {
    width: 124,
    height: 42,
    paddingVertical: 0,
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderRadius: radius.md,
    fontFamily: fonts.semibold,
    fontSize: 16,
    letterSpacing: 0.5,
  },
  quick: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
  swatchRing: { padding: 2, borderWidth: 2, borderRadius: 15 },
  swatch: { width: 21, height: 21, borderRadius: 10.5 },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    minHeight: 36,
    alignSelf: 'flex-start',
  },
  toggleLabel: { fontFamily: fonts.semibold, fontSize: 13 },
  scale: { gap: 2, borderRadius: 10, overflow: 'hidden' },
  scaleRow: { flexDirection: 'row', gap: 2 },
  cell: { flex: 1, height: 30 },
  chosenCell: { borderWidth: 2.5, borderColor: '#FFFFFF', borderRadius: 6 },
});

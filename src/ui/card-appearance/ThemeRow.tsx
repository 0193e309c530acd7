/*
 * Shows the colour themes as a row of tiles that scrolls sideways, each with a swatch of its
 * gradient and its name. Which tile is marked comes from the parent, and a press hands over the
 * whole theme, not just its key. The tiles follow the order of `APPEARANCE_THEMES`, so a theme
 * added there appears here too, provided its key has a translation.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import { APPEARANCE_THEMES, type AppearanceTheme } from './colors';
import { Gradient } from './Gradient';

/**
 * `selected` is undefined when the colours in use belong to no theme; then no tile is marked.
 */
type Props = { selected: AppearanceTheme | undefined; onChoose: (theme: AppearanceTheme) => void };

export function ThemeRow({ selected, onChoose }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={[styles.heading, { color: colors.text }]}>
        {t('projectCardAppearance.themesLabel')}
      </Text>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        style={styles.row}
        contentContainerStyle={styles.tiles}
      >
        {APPEARANCE_THEMES.map((theme) => {
          // Compares by identity, so `selected` must be the very object from `APPEARANCE_THEMES`.
          // A copy with the same colours would leave its tile unmarked.
          const isSelected = theme === selected;
          // Used as the tile's accessible name too, which stays complete where the visible text is
          // cut to one line.
          const label = t(`projectCardAppearance.themes.${theme.key}`);
          return (
            <Pressable
              key={theme.key}
              accessibilityRole="button"
              accessibilityLabel={label}
              aria-selected={isSelected}
              onPress={() => onChoose(theme)}
              style={styles.tile}
            >
              <View style={[styles.ring, { borderColor: isSelected ? colors.primary : 'transparent' }]}>
                <Gradient colors={theme.colors} direction="diagonal" style={styles.swatch}>
                  {isSelected && <Ionicons name="checkmark" size={20} color="#FFFFFF" />}
                </Gradient>
              </View>
              <Text
                numberOfLines={1}
                style={[styles.label, { color: isSelected ? colors.text : colors.muted }]}
              >
                {label}
              </Text>
            </Pressable>
          );
        })}
      </ScrollView>
    </View>
  );
}

/**
 * The ring is 52 + 2 × 2.5 + 2 × 2 = 61 wide and centred in a tile of 72, which leaves the name a
 * little more room than the swatch. It is transparent when not selected, so choosing a theme
 * shifts nothing. Without `flexGrow: 0` the scroll view could stretch into spare height.
 */
const styles = StyleSheet.create({
  section: { gap: 10 },
  heading: { fontFamily: fonts.bold, fontSize: 14 },
  // The row runs to the edges of the sheet.
  row: { marginHorizontal: -20, flexGrow: 0 },
  tiles: { paddingHorizontal: 17, gap: 6 },
  tile: { width: 72, alignItems: 'center', gap: 5 },
  ring: { padding: 2.5, borderWidth: 2, borderRadius: 18 },
  swatch: { width: 52, height: 44, borderRadius: 13, alignItems: 'center', justifyContent: 'center' },
  label: { fontFamily: fonts.semibold, fontSize: 11 },
});

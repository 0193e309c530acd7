import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, onPrimary, radius, spacing, useAppTheme } from '@/ui/theme';
import { BOTTOM_BAR_SCREENS, type BottomBarScreen } from './pages';

type Props = { selected: BottomBarScreen; onSelect: (screen: BottomBarScreen) => void };

export function BarSwitch({ selected, onSelect }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View accessibilityRole="tablist" style={[styles.tabs, { backgroundColor: colors.surfaceSoft }]}>
      {Object.values(BOTTOM_BAR_SCREENS).map((screen) => {
        const isSelected = screen === selected;
        return (
          <Pressable
            key={screen}
            accessibilityRole="tab"
            aria-selected={isSelected}
            onPress={() => onSelect(screen)}
            style={[styles.tab, isSelected && { backgroundColor: colors.primary }]}
          >
            <Text style={[styles.label, { color: isSelected ? onPrimary(colors) : colors.muted }]}>
              {t(`bottomBar.screens.${screen}`)}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: { flexDirection: 'row', gap: spacing.xs, padding: spacing.xs, borderRadius: radius.md },
  tab: { flex: 1, minHeight: 40, alignItems: 'center', justifyContent: 'center', borderRadius: radius.sm },
  label: { fontFamily: fonts.semibold, fontSize: 14 },
});

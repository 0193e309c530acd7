import { StyleSheet, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { onPrimary, radius, useAppTheme } from '@/ui/theme';
import { previewOf } from './edits';
import { BOTTOM_BAR_PAGES, type BottomBarPageKey, type BottomBarScreen } from './pages';

type Props = { screen: BottomBarScreen; pages: BottomBarPageKey[] };

/** The bar as its screen will draw it. */
export function BarPreview({ screen, pages }: Props) {
  const { colors } = useAppTheme();
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[styles.bar, { backgroundColor: colors.surface, borderColor: colors.border }]}
    >
      {previewOf(screen, pages).map((page) =>
        page === 'add' ? (
          <View key={page} style={[styles.add, { backgroundColor: colors.primary }]}>
            <Ionicons name="add" size={22} color={onPrimary(colors)} />
          </View>
        ) : (
          <Ionicons key={page} name={BOTTOM_BAR_PAGES[page].icon} size={22} color={colors.muted} />
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    borderRadius: radius.lg,
    borderWidth: 1,
  },
  add: { width: 38, height: 38, borderRadius: 19, alignItems: 'center', justifyContent: 'center' },
});

import { Pressable, StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { PageLabel, pageRowStyles } from './PageLabel';
import { BOTTOM_BAR_PAGES, type BottomBarPageKey } from './pages';
import { SectionLabel } from './SectionLabel';

type Props = {
  pages: BottomBarPageKey[];
  max: number;
  isFull: boolean;
  onAdd: (page: BottomBarPageKey) => void;
};

export function AvailablePages({ pages, max, isFull, onAdd }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  if (pages.length === 0) return null;
  return (
    <>
      <SectionLabel text={t('bottomBar.available')} />
      {isFull && <Text style={[styles.hint, { color: colors.muted }]}>{t('bottomBar.full', { max })}</Text>}
      {pages.map((page) => (
        <Pressable
          key={page}
          accessibilityRole="button"
          accessibilityLabel={t('bottomBar.add', { page: t(BOTTOM_BAR_PAGES[page].labelKey) })}
          disabled={isFull}
          onPress={() => onAdd(page)}
          style={({ pressed }) => [
            pageRowStyles.row,
            styles.row,
            { backgroundColor: pressed ? colors.selectedSoft : colors.surface },
            isFull && styles.dimmed,
          ]}
        >
          <PageLabel page={page} iconColor={colors.muted} />
          <Ionicons name="add-circle-outline" size={21} color={isFull ? colors.border : colors.primary} />
        </Pressable>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  hint: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17 },
  row: { paddingRight: spacing.md },
  dimmed: { opacity: 0.55 },
});

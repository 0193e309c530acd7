import { StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { BOTTOM_BAR_PAGES, type BottomBarPageKey } from './pages';

/** The icon and the name of a page, at the start of its row in the settings. */
export function PageLabel({ page, iconColor }: { page: BottomBarPageKey; iconColor: string }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { icon, labelKey } = BOTTOM_BAR_PAGES[page];
  return (
    <>
      <Ionicons name={icon} size={20} color={iconColor} />
      <Text numberOfLines={1} style={[pageRowStyles.label, { color: colors.text }]}>
        {t(labelKey)}
      </Text>
    </>
  );
}

export const pageRowStyles = StyleSheet.create({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: spacing.md,
    paddingRight: spacing.xs,
    borderRadius: radius.md,
  },
  label: { flex: 1, marginLeft: spacing.md, fontFamily: fonts.medium, fontSize: 14 },
});

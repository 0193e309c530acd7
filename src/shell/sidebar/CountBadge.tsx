import { StyleSheet } from 'react-native';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { BadgeCount } from '@/ui/widgets';

export const isCount = (count: number | undefined): count is number =>
  count !== undefined && Number.isFinite(count) && count > 0;

export function CountBadge({ count }: { count: number | undefined }) {
  const { colors } = useAppTheme();
  if (!isCount(count)) return null;
  return (
    <BadgeCount
      count={count}
      style={[styles.badge, { color: colors.muted, borderLeftColor: colors.border }]}
    />
  );
}

const styles = StyleSheet.create({
  badge: {
    width: 30,
    height: 14,
    marginLeft: spacing.xs,
    textAlign: 'center',
    borderLeftWidth: StyleSheet.hairlineWidth,
    fontFamily: fonts.semibold,
    fontSize: 11,
    lineHeight: 14,
  },
});

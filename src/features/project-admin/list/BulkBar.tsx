/*
 * Shows the button that approves the selected entries, fixed to the bottom edge. The selection and
 * the bulkApproving flag come from the screen state, and approveSelected changes both when it is
 * done.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { useReviewing } from '../actions/useReviewing';
import { useScreen } from '../ConsoleContext';

/** Covers the bottom of the list while entries are being selected. */
export function BulkBar() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const { approveSelected } = useReviewing();
  // The number goes into the label, and at 0 the button is disabled.
  const count = useScreen(({ selectedKeys }) => selectedKeys.size);
  const isBusy = useScreen((state) => state.bulkApproving);
  // The padding clears the safe area but never falls below 12: an inset of 34 gives 34, an inset
  // of 0 gives 12.
  return (
    <View
      style={[
        styles.bar,
        {
          paddingBottom: Math.max(bottom, 12),
          borderTopColor: colors.border,
          backgroundColor: colors.surface,
        },
      ]}
    >
      <Button
        label={t('projectAdmin.bulk.approve', { count })}
        icon="checkmark-done"
        color={colors.primary}
        busy={isBusy}
        disabled={isBusy || count === 0}
        onPress={() => void approveSelected()}
      />
    </View>
  );
}

/**
 * Being absolute, the bar takes no room in the layout and lies over what is behind it.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingTop: spacing.md,
    paddingHorizontal: spacing.lg,
    flexDirection: 'row',
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});

import { StyleSheet, View } from 'react-native';
import { SheetLink, TintedButton } from '@/ui/record-sheet';
import { type ColorPalette, spacing, useAppTheme } from '@/ui/theme';
import type { ResourceInfoAction, ResourceInfoButton } from './types';

export function InfoActions({ actions }: { actions: readonly ResourceInfoAction[] }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.actions, { borderTopColor: colors.border }]}>
      {actions.map(({ key, ...action }) => (
        <SheetLink key={key ?? action.label} {...action} />
      ))}
    </View>
  );
}

const toneColor = (tone: string | undefined, colors: ColorPalette) =>
  tone === 'danger' || tone === 'warning' ? colors[tone] : colors.primary;

export function InfoButtons({ buttons }: { buttons: readonly ResourceInfoButton[] }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.buttons, { borderTopColor: colors.border }]}>
      {buttons.map(({ key, tone, ...button }) => (
        <View key={key ?? button.label} style={styles.share}>
          <TintedButton {...button} color={toneColor(tone, colors)} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { paddingHorizontal: spacing.lg, borderTopWidth: StyleSheet.hairlineWidth },
  buttons: {
    paddingTop: spacing.md,
    paddingHorizontal: spacing.lg,
    flexDirection: 'row',
    gap: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  share: { flex: 1 },
});

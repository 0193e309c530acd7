import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import type { Row } from './rules/rows';
import type { RowActions } from './useInvitationActions';

type Props = { row: Row; isBusy: boolean; actions: RowActions };

export function InvitationRow({ row, isBusy, actions }: Props) {
  const { colors } = useAppTheme();
  const { accept, resend, cancel } = actions;
  return (
    <View style={[styles.row, { borderBottomColor: colors.borderSoft }]}>
      <Ionicons name="mail-outline" size={20} color={colors.muted} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.title, { color: colors.text }]}>
          {row.title}
        </Text>
        <Text numberOfLines={1} style={[styles.detail, { color: colors.muted }]}>
          {row.detail}
        </Text>
      </View>
      {isBusy && <ActivityIndicator size="small" color={colors.primary} style={styles.busy} />}
      {!isBusy && accept && (
        <HeaderButton icon="checkmark" label="Daveti kabul et" color={colors.success} onPress={accept} />
      )}
      {!isBusy && resend && (
        <HeaderButton icon="refresh" label="Daveti yeniden gönder" color={colors.primary} onPress={resend} />
      )}
      {!isBusy && cancel && (
        <HeaderButton icon="close" label="Daveti iptal et" color={colors.danger} onPress={cancel} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    minHeight: 60,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1, gap: 2, marginLeft: spacing.sm },
  title: { fontFamily: fonts.semibold, fontSize: 15, lineHeight: 20 },
  detail: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  busy: { width: 38 },
});

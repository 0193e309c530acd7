import { Pressable, StyleSheet, Text } from 'react-native';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import type { Entry, FriendTab } from './rules/friends';
import type { FriendActions } from './useFriends';

type Props = { entry: Entry; tab: FriendTab; actions: FriendActions };

export function RowActions({ entry, tab, actions }: Props) {
  const { colors } = useAppTheme();
  if (tab === 'friends') {
    return (
      <HeaderButton
        icon="person-remove-outline"
        label="Arkadaşlıktan çıkar"
        color={colors.danger}
        onPress={() => actions.askToRemove(entry)}
      />
    );
  }
  if (tab === 'sent') {
    return (
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Gönderilen isteği iptal et"
        hitSlop={8}
        onPress={() => actions.askToCancel(entry)}
        style={styles.cancel}
      >
        <Text style={[styles.cancelText, { color: colors.danger }]}>İptal Et</Text>
      </Pressable>
    );
  }
  return (
    <>
      <HeaderButton
        icon="checkmark"
        label="İsteği kabul et"
        color={colors.success}
        onPress={() => actions.accept(entry)}
      />
      <HeaderButton
        icon="close"
        label="İsteği reddet"
        color={colors.danger}
        onPress={() => actions.decline(entry)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  cancel: { minHeight: 38, justifyContent: 'center', paddingHorizontal: spacing.sm },
  cancelText: { fontFamily: fonts.semibold, fontSize: 13 },
});

import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { formatDeviceDateTime } from '@/data/device-time';
import { Ionicons } from '@/ui/icons';
import { spacing, useAppTheme } from '@/ui/theme';
import { PersonRow } from '../parts/PersonRow';
import { RowActions } from './RowActions';
import { type Entry, type FriendTab, friendUserId } from './rules/friends';
import SharedWithFriend from './SharedWithFriend';
import type { FriendActions } from './useFriends';

type Props = {
  entry: Entry;
  tab: FriendTab;
  isBusy: boolean;
  isExpanded: boolean;
  onToggle: () => void;
  actions: FriendActions;
};

export function FriendRow({ entry, tab, isBusy, isExpanded, onToggle, actions }: Props) {
  const { colors } = useAppTheme();
  const name = entry.user.fullName || 'Kullanıcı';
  const isFriend = tab === 'friends';
  const isOpen = isExpanded && isFriend;
  const person = (
    <PersonRow user={entry.user} size={44} name={name} detail={detailOf(entry, tab)}>
      {isFriend && <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={17} color={colors.muted} />}
    </PersonRow>
  );
  return (
    <View style={[styles.entry, { borderBottomColor: colors.borderSoft }]}>
      <View style={styles.row}>
        {isFriend ? (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`${name}: ortak içerikler`}
            aria-expanded={isOpen}
            disabled={friendUserId(entry) === ''}
            onPress={onToggle}
            style={styles.person}
          >
            {person}
          </Pressable>
        ) : (
          <View style={styles.person}>{person}</View>
        )}
        {isBusy ? (
          <ActivityIndicator size="small" color={colors.primary} style={styles.busy} />
        ) : (
          <RowActions entry={entry} tab={tab} actions={actions} />
        )}
      </View>
      {isOpen && <SharedWithFriend userId={friendUserId(entry)} />}
    </View>
  );
}

function detailOf(entry: Entry, tab: FriendTab): string {
  if (tab === 'friends') return 'Arkadaş · ortak içerikleri gör';
  if (tab === 'incoming') return 'Arkadaşlık isteği gönderdi';
  const sentAt = 'createdAt' in entry && entry.createdAt;
  return sentAt ? `Bekliyor · ${formatDeviceDateTime(sentAt, 'tr-TR')}` : 'Bekliyor';
}

const styles = StyleSheet.create({
  entry: { borderBottomWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs, minHeight: 68 },
  person: { flex: 1 },
  busy: { width: 42 },
});

import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import { ActivityIndicator, FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Id } from '@/data/records';
import { useAppLanguage } from '@/i18n';
import { PageHeader } from '@/shell/PageHeader';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { userErrorMessage } from '@/ui/feedback';
import { spacing, useAppTheme } from '@/ui/theme';
import { EmptyState } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { TabStrip } from '../parts/TabStrip';
import { TextLine } from '../parts/TextLine';
import { AddFriendDialog } from './AddFriendDialog';
import { FriendRow } from './FriendRow';
import { FRIEND_TABS, type FriendTab, friendUserId, searchPeople } from './rules/friends';
import { useAddFriend } from './useAddFriend';
import { useFriends } from './useFriends';

/** The user's friends, and open requests from and to others. Its texts are Turkish in every language. */
export function FriendsScreen({ startTab }: { startTab: FriendTab }) {
  const { colors, isDark } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const { language } = useAppLanguage();
  const [shown, setShown] = useState(startTab);
  const [search, setSearch] = useState('');
  const [expanded, setExpanded] = useState<Id>('');
  const friends = useFriends();
  const adding = useAddFriend(friends.refresh);
  const { lists, error, isLoading, isRefreshing, refresh } = friends;
  const { empty } = FRIEND_TABS.find(({ key }) => key === shown) ?? FRIEND_TABS[0];

  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <StatusBar style={isDark ? 'light' : 'dark'} />
      <PageHeader title="Arkadaşlarım" backLabel="Profile dön">
        <HeaderButton icon="person-add-outline" label="Arkadaş ekle" size={42} onPress={adding.open} />
      </PageHeader>
      <View style={styles.search}>
        <TextLine icon="search" placeholder="Arkadaş ara..." value={search} onChangeText={setSearch}>
          {search !== '' && (
            <HeaderButton
              icon="close-circle"
              label="Aramayı temizle"
              color={colors.muted}
              onPress={() => setSearch('')}
            />
          )}
        </TextLine>
      </View>
      <TabStrip
        tabs={FRIEND_TABS.map(({ key, label }) => ({ key, label, count: lists[key].length }))}
        shown={shown}
        onChoose={(tab) => {
          setShown(tab);
          setSearch('');
        }}
      />
      <FlatList
        data={searchPeople(lists[shown], search, language)}
        keyExtractor={({ id }) => id}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.list, { paddingBottom: bottom + spacing.xl }]}
        refreshControl={
          <RefreshControl refreshing={isRefreshing} onRefresh={refresh} tintColor={colors.primary} />
        }
        ListEmptyComponent={
          isLoading ? (
            <ActivityIndicator color={colors.primary} style={styles.wait} />
          ) : (
            <EmptyState text={error ? userErrorMessage(error, 'Arkadaş bilgileri yüklenemedi.') : empty} />
          )
        }
        renderItem={({ item }) => {
          const id = friendUserId(item);
          const isExpanded = id !== '' && id === expanded;
          return (
            <RecordBoundary
              record={item}
              draw={() => (
                <FriendRow
                  entry={item}
                  tab={shown}
                  isBusy={friends.busy === item.id}
                  isExpanded={isExpanded}
                  onToggle={() => setExpanded(isExpanded ? '' : id)}
                  actions={friends}
                />
              )}
            />
          );
        }}
      />
      <AddFriendDialog state={adding} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  search: { paddingHorizontal: spacing.lg, paddingTop: spacing.md },
  list: { flexGrow: 1, paddingHorizontal: spacing.lg },
  wait: { marginTop: 40 },
});

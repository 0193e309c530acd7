import { useState } from 'react';
import { FlatList, RefreshControl, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { lowerIn, normalizeLanguage, useTranslation } from '@/i18n';
import { WorkspaceBottomNavigation } from '@/shell/bottom-navigation';
import { PageHeader } from '@/shell/PageHeader';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { useAppTheme } from '@/ui/theme';
import { EmptyState } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { Loading } from '@/ui/widgets/Loading';
import { useWorkspace } from '@/ui/workspace';
import { KINDS, visibleConversations } from '../rules/conversations';
import { LoadFailure } from '../screen/LoadFailure';
import { ConversationRow } from './ConversationRow';
import { PeoplePicker } from './PeoplePicker';
import { SearchField } from './SearchField';
import { useConversations } from './useConversations';
import { useHiddenMessages } from './useHiddenMessages';
import { useOpenConversation } from './useOpenConversation';

/** "/messages": every conversation of the user. */
export function MessagesScreen() {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const { selectedFilter } = useWorkspace();
  const { copy, isLoading, isRefreshing, failure, load, pull, showAsRead } = useConversations();
  const { opening, open, openDirect } = useOpenConversation(showAsRead);
  const withoutHidden = useHiddenMessages();
  const [query, setQuery] = useState('');
  const [kind, setKind] = useState('all');
  const [showsAllAreas, setShowsAllAreas] = useState(false);
  const [isPicking, setIsPicking] = useState(false);

  const all = (showsAllAreas ? copy?.availableItems : copy?.items) ?? [];
  const lower = (text: string) => lowerIn(normalizeLanguage(i18n.language), text);
  const choice = { filter: selectedFilter, kind, query, t, lower };
  const shown = visibleConversations(withoutHidden(all), choice);
  const unread = new Set(copy?.unreadKeys);
  const filters = [
    { key: 'all', icon: 'grid-outline' as const, label: t('messagesPage.all') },
    ...KINDS.map((known) => ({ ...known, label: t(`messagesPage.types.${known.key}`) })),
  ];

  // After a failure, an empty list doesn't mean that there are no conversations.
  const nothing =
    failure && all.length === 0 ? (
      <LoadFailure failure={failure} onRetry={() => void load()} />
    ) : (
      <EmptyState
        icon="chatbubbles-outline"
        text={t(query.trim() ? 'messagesPage.noSearchResults' : 'messagesPage.empty')}
      />
    );

  return (
    <View style={{ flex: 1, backgroundColor: colors.bg }}>
      <PageHeader title={t('messagesPage.title')}>
        <HeaderButton
          icon="albums-outline"
          label={t(`messagesPage.accessibility.${showsAllAreas ? 'showWithMessages' : 'showAllAreas'}`)}
          selected={showsAllAreas}
          color={showsAllAreas ? colors.text : colors.muted}
          onPress={() => setShowsAllAreas(!showsAllAreas)}
        />
        <HeaderButton
          icon="create-outline"
          label={t('messagesPage.accessibility.newDirectChat')}
          onPress={() => setIsPicking(true)}
        />
      </PageHeader>
      <SearchField
        value={query}
        label={t('messagesPage.searchPlaceholder')}
        clearLabel={t('messagesPage.accessibility.clearSearch')}
        onChange={setQuery}
      />
      {isLoading ? (
        <Loading />
      ) : (
        <FlatList
          data={shown}
          keyExtractor={({ chatKey }) => chatKey}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={{ paddingBottom: bottom + 96 }}
          refreshControl={
            <RefreshControl refreshing={isRefreshing} onRefresh={pull} tintColor={colors.primary} />
          }
          ListEmptyComponent={nothing}
          renderItem={({ item }) => (
            <RecordBoundary
              record={item}
              draw={() => (
                <ConversationRow
                  conversation={item}
                  isUnread={unread.has(item.chatKey)}
                  onPress={() => open(item)}
                />
              )}
            />
          )}
        />
      )}
      <WorkspaceBottomNavigation
        collapseWorkspaces
        contentFilters={filters}
        activeContentFilter={kind}
        onContentFilterPress={setKind}
      />
      <PeoplePicker
        visible={isPicking}
        people={copy?.users ?? []}
        ownEmail={copy?.currentUserEmail ?? ''}
        opening={opening}
        onChoose={async (person) => {
          const isOpen = await openDirect(person);
          if (isOpen) setIsPicking(false);
          return isOpen;
        }}
        onClose={() => setIsPicking(false)}
      />
    </View>
  );
}

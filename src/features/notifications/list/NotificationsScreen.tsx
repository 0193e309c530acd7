import { useState } from 'react';
import { RefreshControl, SectionList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { toggled } from '@/data/state';
import { useTranslation } from '@/i18n';
import { WorkspaceBottomNavigation } from '@/shell/bottom-navigation';
import { PageHeader } from '@/shell/PageHeader';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { userErrorMessage } from '@/ui/feedback';
import { useNow } from '@/ui/hooks/useNow';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { EmptyState, LoadFailure } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { Loading } from '@/ui/widgets/Loading';
import { FilterBar } from './FilterBar';
import { isUnread, NOTIFICATION_FILTERS, type NotificationFilter } from './filters';
import { NotificationCard } from './NotificationCard';
import { buildNotificationSections, type NotificationGroup } from './sections';
import { useNotifications } from './useNotifications';
import { useOpenNotification } from './useOpenNotification';

const isStillUnread = (error: unknown) => console.warn('Notifications could not be marked as read:', error);

/** All notifications, grouped by date and by what they are about. */
export function NotificationsScreen() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const { items, error, isLoading, isRefreshing, refresh, markRead, markAllRead } = useNotifications();
  const now = useNow(items);
  const open = useOpenNotification();
  const [filterKey, setFilterKey] = useState('all');
  const [expanded, setExpanded] = useState<ReadonlySet<string>>(new Set());

  const filter = NOTIFICATION_FILTERS.find(({ key }) => key === filterKey) ?? NOTIFICATION_FILTERS[0]!;
  const shown = items.filter(filter.match);
  const labelOf = (key: NotificationFilter['key']) => t(`notificationsPage.filters.${key}`);
  const empty = (text: string) => <EmptyState icon="notifications-off-outline" text={text} />;
  const nothing = () => {
    if (items.length > 0) return empty(t('notificationsPage.emptyFiltered', { filter: labelOf(filter.key) }));
    if (!error) return empty(t('notificationsPage.empty'));
    return (
      <LoadFailure
        text={userErrorMessage(error)}
        retryLabel={t('chatBubble.retry')}
        onRetry={() => void refresh()}
      />
    );
  };

  const card = (group: NotificationGroup) => (
    <NotificationCard
      group={group}
      expanded={expanded.has(group.key)}
      onPress={() => void open(group.latest, () => markRead(group.items)).catch(isStillUnread)}
      onToggle={() => setExpanded((old) => toggled(old, group.key))}
      onMarkRead={() => void markRead(group.items).catch(isStillUnread)}
    />
  );

  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <PageHeader title={t('notificationsPage.title')} titleStyle={styles.title} style={styles.header}>
        <HeaderButton
          icon="checkmark-done-outline"
          label={t('notificationsPage.markAllRead')}
          size={40}
          iconSize={22}
          onPress={() => void markAllRead().catch(isStillUnread)}
        />
      </PageHeader>
      <FilterBar
        icon={filter.activeIcon}
        label={labelOf(filter.key)}
        count={shown.length}
        onShowAll={filter.key === 'all' ? undefined : () => setFilterKey('all')}
      />
      {isLoading ? (
        <Loading />
      ) : (
        <SectionList
          sections={buildNotificationSections(shown, now)}
          keyExtractor={({ key }) => key}
          stickySectionHeadersEnabled={false}
          renderSectionHeader={({ section }) => (
            <Text accessibilityRole="header" style={[styles.section, { color: colors.muted }]}>
              {t(`notificationsPage.sections.${section.key}`)}
            </Text>
          )}
          renderItem={({ item }) => <RecordBoundary record={item} draw={() => card(item)} />}
          ListEmptyComponent={nothing()}
          contentContainerStyle={[styles.list, { paddingBottom: bottom + 110 }]}
          refreshControl={
            <RefreshControl
              refreshing={isRefreshing}
              onRefresh={() => void refresh()}
              tintColor={colors.primary}
              colors={[colors.primary]}
            />
          }
        />
      )}
      <WorkspaceBottomNavigation
        items={NOTIFICATION_FILTERS.map(({ key, icon, activeIcon }) => ({
          key,
          icon,
          activeIcon,
          label: labelOf(key),
          accessibilityLabel: labelOf(key),
          ...(key === 'unread' && { badgeCount: items.filter(isUnread).length || undefined }),
        }))}
        activeKey={filter.key}
        onItemPress={setFilterKey}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { borderBottomWidth: 0 },
  title: { textAlign: 'center' },
  list: { flexGrow: 1, paddingHorizontal: spacing.lg },
  section: { marginTop: spacing.lg, marginBottom: spacing.sm, fontFamily: fonts.bold, fontSize: 13 },
});

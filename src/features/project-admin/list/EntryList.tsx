/*
 * Draws the open tab of the console as one scrolling list, with the tabs, filters and toolbar as
 * its header. The entries of the active tab come from the review answer, are narrowed by the
 * filters in the screen store, and are then drawn as cards or, on the overdue tab, as joined rows.
 * Both toolbars get the narrowed entries, so their counts and bulk actions cover what the filters
 * let through. Pulling down refreshes the review, and an empty result is explained by a
 * placeholder that depends on why nothing is left.
 */
import { FlatList, RefreshControl, StyleSheet, View } from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { useStore } from '@/ui/hooks/useStore';
import { spacing, useAppTheme } from '@/ui/theme';
import { useQuickEdit } from '../actions/useQuickEdit';
import { useConsole, useReview, useScreen } from '../ConsoleContext';
import { BlockedCard } from '../cards/BlockedCard';
import { ChangesCard } from '../cards/ChangesCard';
import { PendingCard } from '../cards/PendingCard';
import { DueRow } from '../overdue/DueRow';
import { entriesOf, entryKey, isFiltered, matchesFilters } from '../rules/entries';
import { ConsoleTabs } from './ConsoleTabs';
import { Empty } from './Empty';
import { FilterBar } from './FilterBar';
import { OverdueToolbar } from './OverdueToolbar';
import { PendingToolbar } from './PendingToolbar';
import { TAB_LOOKS } from './tabs';

/**
 * There is no card for the overdue tab, so `row` has to handle that tab before it looks up a card
 * here.
 */
const CARDS = { pending: PendingCard, changes: ChangesCard, blocked: BlockedCard };

/** The tabs, and the entries of the open one. */
export function EntryList() {
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const { review } = useConsole();
  const quickEdit = useQuickEdit();
  const tab = useScreen((state) => state.activeTab);
  const filters = useScreen((state) => state.filters);
  const selecting = useScreen((state) => state.selecting);
  // `all` is kept apart from `shown` because an empty tab and a tab emptied by its filters need
  // different treatment in the header and in the placeholder.
  const all = useReview((answer) => entriesOf(answer, tab));
  const isRefreshing = useStore(review.reading, (state) => state.isRefreshing);
  const shown = all.filter((entry) => matchesFilters(entry, filters));

  // First and last are judged by the position in `shown`, so the round corners stay at the ends
  // when filters remove entries.
  const row = (entry: ReviewEntry, index: number) => {
    if (tab === 'overdue') {
      return (
        <DueRow
          entry={entry}
          isOverdue
          isFirst={index === 0}
          isLast={index === shown.length - 1}
          onPress={() => quickEdit.openQuickEdit(entry)}
        />
      );
    }
    const Card = CARDS[tab];
    return (
      <View style={index > 0 && styles.nextCard}>
        <Card entry={entry} />
      </View>
    );
  };

  // The filter bar stays while a filter is set, even if the tab has no entries, because it holds
  // the button that clears the filters. The bottom padding grows from 32 to 96 while entries are
  // being selected: with a safe area of 34 that makes 130 instead of 66.
  return (
    <FlatList
      data={shown}
      keyExtractor={entryKey}
      renderItem={({ item, index }) => <RecordBoundary record={item} draw={() => row(item, index)} />}
      renderScrollComponent={(props) => <KeyboardAwareScrollView {...props} bottomOffset={90} />}
      keyboardShouldPersistTaps="handled"
      refreshControl={
        <RefreshControl
          refreshing={isRefreshing}
          onRefresh={() => void review.refresh()}
          tintColor={colors.primary}
          colors={[colors.primary]}
        />
      }
      contentContainerStyle={[styles.content, { paddingBottom: bottom + (selecting ? 96 : 32) }]}
      ListHeaderComponent={
        <View style={styles.header}>
          <ConsoleTabs />
          {(all.length > 0 || isFiltered(filters)) && <FilterBar />}
          {tab === 'pending' && <PendingToolbar entries={shown} />}
          {tab === 'overdue' && <OverdueToolbar entries={shown} />}
        </View>
      }
      ListEmptyComponent={<NothingHere hasEntries={all.length > 0} />}
    />
  );
}

/**
 * With 5 entries in the tab and none matching, the text blames the filters; with 0 entries, the
 * tab's own text is used, whether or not a filter is set.
 */
function NothingHere({ hasEntries }: { hasEntries: boolean }) {
  const { t } = useTranslation();
  const tab = useScreen((state) => state.activeTab);
  const isApprovalOn = useReview((review) => !!review?.project.requireTaskApproval);
  if (hasEntries) return <Empty icon="funnel-outline" text={t('projectAdmin.filters.empty')} />;
  const { icon, text, hint } = TAB_LOOKS[tab].empty;
  // The pending tab's hint is left out once the project requires task approval; the hints of other
  // tabs don't depend on that setting.
  const hasHint = hint && !(tab === 'pending' && isApprovalOn);
  return <Empty icon={icon} text={t(text)} hint={hasHint ? t(hint) : undefined} />;
}

const styles = StyleSheet.create({
  content: { paddingTop: spacing.lg, paddingHorizontal: spacing.md },
  header: { paddingBottom: spacing.md, gap: spacing.md },
  nextCard: { marginTop: 10 },
});

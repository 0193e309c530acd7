import { useFocusEffect, useIsFocused } from 'expo-router';
import { useCallback, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { statusOf } from '@/data/connection/failure';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { PageHeader } from '@/shell/PageHeader';
import { userErrorMessage } from '@/ui/feedback';
import { useReadAgain } from '@/ui/hooks/useReadAgain';
import { useStore } from '@/ui/hooks/useStore';
import { spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { ConsoleContext, type ConsoleValue, useConsole, useReview } from './ConsoleContext';
import { ConsoleLayers } from './ConsoleLayers';
import { BulkBar } from './list/BulkBar';
import { Empty } from './list/Empty';
import { EntryList } from './list/EntryList';
import { createConsoleState } from './store/console-state';
import { createReviewStore } from './store/review-store';

/** The console for those who manage a project: work to review, blocked tasks and overdue ones. */
export function ProjectAdminScreen({ projectId, name }: { projectId: Id; name: string }) {
  const { colors } = useAppTheme();
  const [value] = useState<ConsoleValue>(() => ({
    projectId,
    name,
    review: createReviewStore(projectId),
    screen: createConsoleState(projectId),
  }));
  const { review, screen } = value;
  const selecting = useStore(screen, (state) => state.selecting && state.activeTab === 'pending');
  useFocusEffect(useCallback(() => void review.loadReview(), [review]));
  const error = useStore(review.reading, (reading) => reading.error);
  const isFocused = useIsFocused();
  // What is shown stays if it can't be read anew: a phone that was just woken may not find the server yet.
  const keepUp = () => void review.readPending().catch(() => {});
  useReadAgain(isFocused && error, error ? () => void review.loadReview() : keepUp, isFocused);
  return (
    <ConsoleContext value={value}>
      <View style={[styles.page, { backgroundColor: colors.bg }]}>
        <Header />
        <Body />
        {selecting && <BulkBar />}
        <ConsoleLayers />
      </View>
    </ConsoleContext>
  );
}

function Header() {
  const { t } = useTranslation();
  const { name, screen } = useConsole();
  const current = useReview((review) => review?.project.name);
  const hasReview = useReview((review) => review !== null);
  return (
    <PageHeader title={t('projectAdmin.title')} subtitle={current || name} backLabel={t('projectAdmin.back')}>
      <HeaderButton
        icon="information-circle-outline"
        label={t('projectAdmin.settings')}
        size={42}
        haptic
        disabled={!hasReview}
        onPress={() => screen.set({ layer: { kind: 'settings' } })}
      />
    </PageHeader>
  );
}

function Body() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { review } = useConsole();
  const { isLoading, error } = useStore(review.reading);
  if (isLoading) {
    return (
      <View style={styles.middle}>
        <ActivityIndicator size="large" color={colors.primary} />
      </View>
    );
  }
  if (!error) return <EntryList />;
  const text =
    statusOf(error) === 403
      ? t('projectAdmin.errors.forbidden')
      : userErrorMessage(error, t('projectAdmin.errors.load'));
  return (
    <View style={styles.middle}>
      <Empty icon="lock-closed-outline" text={text} />
      <View style={styles.retry}>
        <Button
          label={t('projectAdmin.actions.retry')}
          color={colors.primary}
          onPress={() => void review.retry()}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.xl },
  retry: { flexDirection: 'row', minWidth: 180 },
});

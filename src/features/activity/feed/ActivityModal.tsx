import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Id, ResourceType } from '@/data/records';
import { useTranslation } from '@/i18n';
import { SheetTabs } from '@/ui/sheet/SheetTabs';
import { spacing } from '@/ui/theme';
import { ActivityButton } from '../ActivityButton';
import { ActivityFrame } from '../ActivityFrame';
import { ActivityList, ActivityMessage, ActivityWait } from '../ActivityList';
import { ChecklistActivityModal } from '../checklist/ChecklistActivityModal';
import { ActivityEntryRow } from './ActivityEntryRow';
import { PeopleChips } from './PeopleChips';
import { useActivityFeed } from './useActivityFeed';

type Props = {
  visible: boolean;
  resourceType: ResourceType;
  resourceId: Id;
  /** The checklist linked to a task gets a tab of its own. */
  checklistId?: Id | null;
  onClose: () => void;
};

/** Who changed what. It reads the activity when it mounts, so mount it only while it is open. */
export function ActivityModal({ visible, resourceType, resourceId, checklistId, onClose }: Props) {
  const { t } = useTranslation();
  const activity = useActivityFeed(resourceType, resourceId);
  const [tab, setTab] = useState<'task' | 'checklist'>('task');
  const { people, actor } = activity.feed;
  const checklist = resourceType === 'task' ? checklistId : null;
  return (
    <ActivityFrame
      visible={visible}
      title={t('activity.title')}
      closeLabel={t('activity.close')}
      onClose={onClose}
    >
      {checklist && (
        <View style={styles.tabs}>
          <SheetTabs
            tabs={[
              ['task', t('activity.tabs.task')],
              ['checklist', t('activity.tabs.checklist')],
            ]}
            shown={tab}
            onChoose={setTab}
          />
        </View>
      )}
      {checklist && tab === 'checklist' ? (
        <ChecklistActivityModal visible embedded checklistId={checklist} onClose={onClose} />
      ) : (
        <>
          {people.length > 1 && <PeopleChips people={people} chosen={actor} onChoose={activity.choose} />}
          <Feed activity={activity} shownFor={String(resourceId)} />
        </>
      )}
    </ActivityFrame>
  );
}

type FeedProps = { activity: ReturnType<typeof useActivityFeed>; shownFor: Id };

function Feed({ activity, shownFor }: FeedProps) {
  const { t } = useTranslation();
  const { entries, cursor, loading, loadingMore, failed } = activity.feed;
  if (entries.length > 0) {
    return (
      <ActivityList
        items={entries}
        keyExtractor={({ id }) => id}
        renderItem={(entry) => <ActivityEntryRow entry={entry} shownFor={shownFor} />}
        footer={
          cursor ? (
            <ActivityButton
              label={t('activity.loadMore')}
              isBusy={loadingMore}
              onPress={activity.loadMoreActivity}
            />
          ) : undefined
        }
      />
    );
  }
  if (loading) return <ActivityWait />;
  if (!failed) return <ActivityMessage text={t('activity.empty')} />;
  return (
    <ActivityMessage text={t('activity.loadFailed')}>
      <ActivityButton label={t('activity.retry')} onPress={activity.retry} />
    </ActivityMessage>
  );
}

const styles = StyleSheet.create({
  tabs: { marginBottom: spacing.md, paddingHorizontal: spacing.lg },
});

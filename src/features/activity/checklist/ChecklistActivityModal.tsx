import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { ActivityFrame } from '../ActivityFrame';
import { ActivityList, ActivityMessage, ActivityWait } from '../ActivityList';
import { EventRow } from './EventRow';
import { useChecklistEvents } from './useChecklistEvents';

type Props = {
  visible: boolean;
  checklistId: Id | null | undefined;
  onClose: () => void;
  /** Draws only the list, for a window that is open already. */
  embedded?: boolean;
};

/** Who ticked, added, changed and removed what in one checklist. */
export function ChecklistActivityModal({ visible, checklistId, onClose, embedded = false }: Props) {
  const { t } = useTranslation();
  const events = useChecklistEvents(visible, checklistId);
  const body = <Events {...events} />;
  if (embedded) return body;
  return (
    <ActivityFrame
      visible={visible}
      title={t('checklistDetail.activity.title')}
      closeLabel={t('checklistDetail.activity.close')}
      onClose={onClose}
    >
      {body}
    </ActivityFrame>
  );
}

function Events({ list, loading, failed }: ReturnType<typeof useChecklistEvents>) {
  const { t } = useTranslation();
  if (loading && list.length === 0) return <ActivityWait />;
  if (failed) return <ActivityMessage text={t('checklistDetail.activity.loadFailed')} />;
  if (list.length === 0) return <ActivityMessage text={t('checklistDetail.activity.empty')} />;
  return (
    <ActivityList
      items={list}
      keyExtractor={({ type, itemId, userEmail }, index) => `${type}:${itemId}:${userEmail ?? ''}:${index}`}
      renderItem={(event) => <EventRow event={event} />}
    />
  );
}

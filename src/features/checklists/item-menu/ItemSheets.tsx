import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Review } from '@/data/api';
import type { ChecklistItem, Id, Person } from '@/data/records';
import { dateOf } from '@/data/times';
import { RevisionNoteModal, TaskReviewModal, type TaskReviewModalProps } from '@/features/review';
import { useTranslation } from '@/i18n';
import { TaskDateRangeModal } from '@/ui/date-range';
import { OptionModal } from '@/ui/option-sheet';
import { useAppTheme } from '@/ui/theme';
import { effectiveItemDates, type TaskDates } from '../item-facts/dates';
import { ChecklistItemShareModal, type ItemShare } from '../item-people/ChecklistItemShareModal';
import type { ShownItem } from '../rules/item';
import type { ReviewRights } from '../rules/rights';

/** The sheet that an entry of the menu has opened. */
export type ItemSheet =
  | { kind: 'date' | 'priority' | 'review' | 'share'; item: ShownItem }
  | { kind: 'revision'; item: ShownItem; person: Person; openedAt: number };

export type ItemFields = {
  startDate?: string | null;
  dueDate?: string | null;
  priority?: string | null;
  assignees?: ItemShare[];
  archived?: boolean;
};

type Props = {
  sheet: ItemSheet;
  workspaceId?: Id;
  taskDates?: TaskDates | null;
  review?: ReviewRights | null;
  canComplete?: boolean;
  /** Shows an error and rejects if the item can't be saved. */
  save: (fields: ItemFields, toast?: string) => Promise<unknown>;
  onReview: (review: Review) => Promise<unknown>;
  readItem: () => Promise<ChecklistItem | null>;
  /** Gets the item as the server has it now. */
  onReviewed: (item: ChecklistItem | null) => void;
  onRevise: (note: string) => Promise<unknown>;
  onClose: () => void;
};

const PRIORITIES = ['urgent', 'high', 'medium', 'low', 'none'] as const;

export function ItemSheets({ sheet, review, save, onClose, ...props }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { item, kind } = sheet;
  /** The item with its whole review: the list reads only parts of what others do. */
  const [reviewed, setReviewed] = useState(item);
  const hasActed = useRef(false);
  const readNow = useEffectEvent(async () => {
    const now = await props.readItem().catch(() => null);
    // A retry is recognised by the history that the sheet had at the first try.
    if (now && !hasActed.current) setReviewed({ ...now, clientId: item.clientId });
  });
  useEffect(() => {
    if (kind === 'review') void readNow();
  }, [kind]);
  /** For sheets that close at once, even if the save fails. */
  const saveAndClose = (fields: ItemFields) => {
    onClose();
    save(fields).catch(() => undefined);
  };
  if (kind === 'date') {
    const { startDate, dueDate } = effectiveItemDates(item, props.taskDates);
    return (
      <TaskDateRangeModal
        visible
        startDate={dateOf(startDate)}
        dueDate={dateOf(dueDate)}
        isSet={!!item.startDate && !!item.dueDate}
        onClose={onClose}
        onConfirm={(start, end) =>
          saveAndClose({
            startDate: start?.toISOString() ?? null,
            dueDate: (end ?? start)?.toISOString() ?? null,
          })
        }
        onClear={() => saveAndClose({ startDate: null, dueDate: null })}
      />
    );
  }
  if (kind === 'priority') {
    const dots = {
      urgent: colors.danger,
      high: colors.danger,
      medium: colors.warning,
      low: colors.success,
      none: colors.muted,
    };
    return (
      <OptionModal
        visible
        title={t('checklistItem.actions.priority')}
        options={PRIORITIES.map((value) => ({
          value,
          label: t(value === 'none' ? 'checklistItem.priorityNone' : `taskDetail.priority.${value}`),
          color: dots[value],
        }))}
        selected={item.priority ?? 'none'}
        onSelect={(value) => saveAndClose({ priority: value === 'none' ? null : value })}
        onClose={onClose}
      />
    );
  }
  if (kind === 'review') {
    return (
      <TaskReviewModal
        visible
        task={reviewed as TaskReviewModalProps['task']}
        canReview={!!review?.canReview}
        canSubmit={!!props.canComplete}
        requireApproval={!!review?.requireApproval}
        onReview={(action, note) => {
          hasActed.current = true;
          return props.onReview({ action, note, revision: reviewed.reviewHistory?.length });
        }}
        readWork={() => {
          hasActed.current = true;
          return props.readItem();
        }}
        onUpdated={(answer) => {
          const saved = answer as ChecklistItem | null;
          if (saved) setReviewed({ ...saved, clientId: item.clientId });
          props.onReviewed(saved);
        }}
        onClose={onClose}
      />
    );
  }
  if (kind === 'share') {
    return (
      <ChecklistItemShareModal
        visible
        workspaceId={props.workspaceId}
        assignees={item.assignees ?? []}
        canComplete={!!props.canComplete}
        onSave={(assignees) => save({ assignees }, t('checklistItem.toast.shared')).then(onClose)}
        onClose={onClose}
      />
    );
  }
  return (
    <RevisionNoteModal
      visible
      itemId={String(item._id)}
      itemText={item.text}
      person={sheet.kind === 'revision' ? sheet.person : undefined}
      onSend={props.onRevise}
      onClose={onClose}
    />
  );
}

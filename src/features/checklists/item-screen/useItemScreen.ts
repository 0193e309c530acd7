import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { api, type ChecklistItemAccess } from '@/data/api';
import { patchCachedItem } from '@/data/app-data';
import type { ChecklistItem, Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert, useAppToast } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';
import { hapticFeedback } from '@/ui/widgets';
import { needsApproval } from '../rules/rights';
import { openList } from '../store/open-lists';
import { useTextSaving } from './useTextSaving';

type Fields = Partial<ChecklistItem>;

const ignore = () => undefined;

/** One item, with the actions of its screen. */
export function useItemScreen(checklistId: Id, itemId: Id) {
  const { t } = useTranslation();
  const alert = useAppAlert();
  const toast = useAppToast();
  const isFocused = useIsFocused();
  const read = () => api.getChecklistItem(checklistId, itemId, { optional: true });
  const { data, error, isLoading, reload } = useLoad(read, { when: isFocused });
  const [isTicking, setTicking] = useState(false);
  /** What was changed here since the item was last loaded. */
  const [own, setOwn] = useState<{ since?: ChecklistItemAccess; fields: Fields }>({ fields: {} });
  const access = data && own.since === data ? { ...data, item: { ...data.item, ...own.fields } } : data;

  const show = (fields: Fields) =>
    setOwn((before) => ({
      since: data,
      fields: { ...(before.since === data ? before.fields : {}), ...fields },
    }));

  /**
   * Applies fields from the server to this screen and to the item's list, whether that is open or not. The
   * answer lacks photos that no save has sent yet.
   */
  function put({ images: _, ...fields }: Fields) {
    show(fields);
    const list = openList(checklistId);
    if (list) list.putItem({ ...fields, _id: itemId });
    else patchCachedItem(checklistId, itemId, fields);
  }

  async function toggleDone() {
    if (!access?.item || !access.myActions?.includes('complete') || isTicking) return;
    const { item, checklist, review, completionRevision } = access;
    const mode = checklist.completionMode ?? 'shared';
    const done = !item.done;
    const { reviewState, reviewNote, itemRevision } = item;
    setTicking(true);
    show(needsApproval(item, mode, review) ? { done: false, reviewState: 'pending' } : { done });
    try {
      const answer = await api.updateChecklistItemProgress(
        checklistId,
        itemId,
        done,
        completionRevision,
        itemRevision ?? 0,
        mode,
      );
      hapticFeedback.success();
      put({
        done: answer.done ?? done,
        itemRevision: answer.itemRevision ?? itemRevision,
        ...('reviewState' in answer
          ? { reviewState: answer.reviewState, reviewNote: answer.reviewNote ?? '' }
          : { reviewState }),
      });
      if (done && answer.reviewState === 'pending' && !answer.done) {
        toast(t('taskReview.toast.submitted'), t('taskReview.submitHint'));
      }
    } catch (failure) {
      show({ done: item.done, reviewState, reviewNote });
      alert(t('checklistItem.errors.saveFailed'), failure);
      void reload();
    }
    setTicking(false);
  }

  const { begin, saveText } = useTextSaving(checklistId, itemId, { put, show });

  return {
    access,
    error,
    isLoading,
    isTicking,
    put,
    toggleDone,
    reload,
    saveText,
    /** Call when the text's field opens. It gets the newest text. */
    beginEdit() {
      begin();
      void read().then(({ item }) => item && show({ text: item.text }), ignore);
    },
  };
}

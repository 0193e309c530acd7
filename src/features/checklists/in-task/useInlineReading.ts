import { useEffect, useEffectEvent } from 'react';
import { hadNoConnection, statusOf } from '@/data/connection/failure';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { useAppAlert } from '@/ui/feedback';
import { useStore } from '@/ui/hooks/useStore';
import type { ChecklistStore } from '../store/checklist-store';
import { showList } from '../store/open-lists';
import { IN_TASK } from '../store/views';
import type { ChecklistInlineDetailProps } from './ChecklistInlineDetail';

const POLL_MS = 5000;

/** Loads the list on opening and on request, and polls the ticks of others. Returns a function to retry. */
export function useInlineReading(store: ChecklistStore, props: ChecklistInlineDetailProps): () => void {
  const { checklistId, pendingCreation = null, refreshKey = 0 } = props;
  const { t } = useTranslation();
  const alert = useAppAlert();
  const isShared = useStore(store, ({ mode, phase }) => mode === 'shared' && phase === 'ready');
  const isMade = pendingCreation === null;

  async function loadInlineChecklist() {
    try {
      await store.load();
    } catch (error) {
      if (statusOf(error) === 404) props.onMissing?.();
      else if (!hadNoConnection(error)) alert(t('checklistDetail.errors.loadFailed'), error);
    }
  }
  const begin = useEffectEvent(() => {
    void store.showStored();
    if (isMade) void loadInlineChecklist();
  });
  useEffect(() => showList(store, IN_TASK), [store]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of these values loads the list again
  useEffect(() => begin(), [store, isMade, refreshKey]);

  const seen = useEffectEvent(() => {
    props.onSeen?.();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: called for each checklist
  useEffect(() => seen(), [checklistId]);

  useEffect(() => {
    if (!isMade || !isShared) return;
    let cancel = () => {};
    let isClosed = false;
    const next = () => {
      if (!isClosed) cancel = after(POLL_MS, () => void store.refreshSharedProgress().then(next));
    };
    next();
    return () => {
      isClosed = true;
      cancel();
    };
  }, [store, isMade, isShared]);

  const items = useStore(store, (list) => list.items);
  const isReady = useStore(store, (list) => list.phase === 'ready');
  const summarize = useEffectEvent(() => {
    const saved = items.filter(({ _id }) => _id);
    props.onSummaryChange?.({ done: saved.filter(({ done }) => done).length, total: saved.length });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: called for each change of the items
  useEffect(() => {
    if (isReady) summarize();
  }, [items, isReady]);

  return () => void loadInlineChecklist();
}

import { useEffect, useEffectEvent, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { statusOf } from '@/data/failure';
import { referenceId } from '@/data/identity';
import type { Checklist, Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { useAppAlert } from '@/ui/feedback';
import { RowList, useSwipeShield } from '@/ui/row-list';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { useStore } from '@/ui/useStore';
import { hapticFeedback } from '@/ui/widgets';
import type { TaskDates } from '../item-facts/dates';
import { itemSwipes } from '../list/item-swipes';
import { closeTooltip, ListContext, useList, useListContext } from '../list/ListContext';
import { ListItem } from '../list/ListItem';
import { ListPhoto } from '../list/ListPhoto';
import { useListWork } from '../list/useListWork';
import { useMovingRows } from '../list/useMovingRows';
import { useReminderMarks } from '../list/useReminderMarks';
import { useVoice } from '../list/useVoice';
import type { ShownItem } from '../rules/item';
import type { ReviewRights } from '../rules/rights';
import { LoadFailure } from '../screen/LoadFailure';
import type { ChecklistStore } from '../store/checklist-store';
import { checklistStore, showList } from '../store/open-lists';
import { hadNoConnection } from '../store/reading';
import { IN_TASK } from '../store/views';
import { ArchivedItems } from './ArchivedItems';
import { InlineAddRow } from './InlineAddRow';
import { LinkedContentSkeleton } from './LinkedContentSkeleton';

export type ChecklistInlineDetailProps = {
  /** A stand-in while the checklist is being made. */
  checklistId: Id;
  /** Given while the checklist is being made. */
  pendingCreation?: Promise<Checklist> | null;
  /** Every change reads the checklist anew. */
  refreshKey?: number;
  style?: StyleProp<ViewStyle>;
  readOnly?: boolean;
  /** Begins with an open field for new items. */
  autoFocusAdd?: boolean;
  /** Every other number than 0 opens that field. */
  addRequest?: number;
  onSummaryChange?: (summary: { done: number; total: number }) => void;
  onOpenFull?: () => void;
  onInputFocus?: () => void;
  onDragActiveChange?: (isActive: boolean) => void;
  /** The checklist is no more. */
  onMissing?: () => void;
  onSeen?: () => void;
  taskDates?: TaskDates | null;
  review?: ReviewRights | null;
};

const POLL_MS = 5000;
const MOVE_MS = 300;

/** The checklist of a task or a project, worked on in its place. */
export function ChecklistInlineDetail(props: ChecklistInlineDetailProps) {
  const { checklistId, pendingCreation = null, readOnly = false, style } = props;
  const voice = useVoice();
  const open = () => checklistStore({ id: checklistId, creation: pendingCreation }, voice);
  const [held, hold] = useState(() => ({ checklistId, store: open() }));
  // The store goes on when a stand-in gives way to the checklist's own id.
  if (held.checklistId !== checklistId) hold({ checklistId, store: open() });
  const { store } = held;
  const retry = useReading(store, props);
  const phase = useStore(store, (list) => list.phase);
  const work = useListWork({
    store,
    isReadOnly: readOnly,
    compact: true,
    taskDates: props.taskDates,
    review: props.review,
    onInputFocus: props.onInputFocus,
  });
  const { ui, menu } = work;
  const workspaceId = useStore(store, ({ record }) => referenceId(record?.workspaceId));
  const marks = useReminderMarks(pendingCreation ? null : checklistId, workspaceId, !readOnly);
  useEffect(() => {
    ui.set(({ reminderItemIds }) => ({ reminderItemIds: new Set([...reminderItemIds, ...marks.itemIds]) }));
  }, [ui, marks]);
  const shield = useSwipeShield();

  if (phase === 'loading') return <LinkedContentSkeleton style={style} />;
  if (phase === 'failed') return <LoadFailure onRetry={retry} />;
  return (
    <ListContext value={work}>
      <Animated.View
        entering={FadeIn.duration(180)}
        onTouchStart={() => {
          shield?.();
          closeTooltip(ui);
        }}
        style={[styles.panel, style]}
      >
        <Panel {...props} />
      </Animated.View>
      {menu.element}
      <ListPhoto />
    </ListContext>
  );
}

/** Reads the list when it opens and when it is asked to, and polls the ticks of others. */
function useReading(store: ChecklistStore, props: ChecklistInlineDetailProps): () => void {
  const { checklistId, pendingCreation = null, refreshKey = 0 } = props;
  const { t } = useTranslation();
  const alert = useAppAlert();
  const isShared = useStore(store, ({ mode, phase }) => mode === 'shared' && phase === 'ready');
  const isMade = pendingCreation === null;

  async function load() {
    try {
      await store.load();
    } catch (error) {
      if (statusOf(error) === 404) props.onMissing?.();
      else if (!hadNoConnection(error)) alert(t('checklistDetail.errors.loadFailed'), error);
    }
  }
  const begin = useEffectEvent(() => {
    void store.showStored();
    if (isMade) void load();
  });
  useEffect(() => showList(store, IN_TASK), [store]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: these ask for a new reading
  useEffect(() => begin(), [store, isMade, refreshKey]);

  const seen = useEffectEvent(() => {
    props.onSeen?.();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: told for each checklist
  useEffect(() => seen(), [checklistId]);

  useEffect(() => {
    if (!isMade || !isShared) return;
    let cancel = () => {};
    const poll = async () => {
      await store.poll();
      next();
    };
    const next = () => {
      cancel = after(POLL_MS, () => void poll());
    };
    next();
    return () => cancel();
  }, [store, isMade, isShared]);

  const items = useStore(store, (list) => list.items);
  const isReady = useStore(store, (list) => list.phase === 'ready');
  const summarize = useEffectEvent(() => {
    const saved = items.filter(({ _id }) => _id);
    props.onSummaryChange?.({ done: saved.filter(({ done }) => done).length, total: saved.length });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: told of each change of the items
  useEffect(() => {
    if (isReady) summarize();
  }, [items, isReady]);

  return () => void load();
}

const keyOf = ({ clientId }: ShownItem) => clientId;
const renderRow = (item: ShownItem) => <ListItem item={item} />;

function Panel(props: ChecklistInlineDetailProps) {
  const { autoFocusAdd = false, addRequest = 0, onOpenFull, onDragActiveChange, onInputFocus } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const context = useListContext();
  const { store, rights } = context;
  const items = useList((list) => list.items);
  useMovingRows(store, MOVE_MS);
  const [isAdding, setAdding] = useState(autoFocusAdd);
  const [takesFocus, setTakesFocus] = useState(autoFocusAdd);
  const [request, setRequest] = useState(0);
  if (request !== addRequest) {
    setRequest(addRequest);
    setAdding(isAdding || addRequest !== 0);
    // The menu that asked for it gives the focus back as it closes.
    setTakesFocus(addRequest !== 0);
  }
  const isOpen = isAdding && rights.edit;
  return (
    <>
      {items.length === 0 && !isOpen && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={rights.edit ? t('taskLinks.accessibility.addItem') : undefined}
          disabled={!rights.edit}
          onPress={() => setAdding(true)}
          style={styles.empty}
        >
          <Text style={[styles.emptyText, { color: colors.muted }]}>{t('taskLinks.emptyChecklist')}</Text>
        </Pressable>
      )}
      <RowList
        embedded
        data={items}
        keyOf={keyOf}
        renderRow={renderRow}
        swipeActionsOf={(item) => itemSwipes(context, item, colors, t)}
        onDragBegin={() => onDragActiveChange?.(true)}
        onPlaceholderChange={() => undefined}
        onDragEnd={({ data, from, to }) => {
          onDragActiveChange?.(false);
          if (rights.edit && from !== to) store.arrange(data, true);
        }}
      />
      {isOpen && (
        <InlineAddRow
          takesFocus={takesFocus}
          onFocus={onInputFocus}
          onClose={() => {
            setAdding(false);
            setTakesFocus(false);
          }}
        />
      )}
      <ArchivedItems />
      {onOpenFull && (
        <Pressable
          accessibilityRole="link"
          onPress={() => {
            hapticFeedback.light();
            onOpenFull();
          }}
          style={styles.full}
        >
          <Text style={[styles.fullText, { color: colors.primary }]}>{t('taskLinks.openFull')}</Text>
        </Pressable>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  panel: { marginBottom: spacing.xs },
  empty: { minHeight: 44, paddingLeft: 36, justifyContent: 'center' },
  emptyText: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
  full: { minHeight: 36, alignSelf: 'flex-end', justifyContent: 'center' },
  fullText: { fontFamily: fonts.semibold, fontSize: 12, lineHeight: 16 },
});

import { useEffect, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { referenceId } from '@/data/identity';
import type { Checklist, Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useKeyboardPutAway } from '@/ui/hooks/useKeyboardPutAway';
import { useStore } from '@/ui/hooks/useStore';
import { RowList, useSwipeShield } from '@/ui/row-list';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { Appearing, hapticFeedback, LinkedContentSkeleton } from '@/ui/widgets';
import type { TaskDates } from '../item-facts/dates';
import { ArchivedItems } from '../list/ArchivedItems';
import { itemSwipes } from '../list/item-swipes';
import { closeTooltip, ListContext, useList, useListContext } from '../list/ListContext';
import { ListItem } from '../list/ListItem';
import { ListPhoto } from '../list/ListPhoto';
import { useFeedback } from '../list/useFeedback';
import { useListWork } from '../list/useListWork';
import { useMovingRows } from '../list/useMovingRows';
import { useReminderMarks } from '../list/useReminderMarks';
import type { ShownItem } from '../rules/item';
import type { ReviewRights } from '../rules/rights';
import { LoadFailure } from '../screen/LoadFailure';
import { checklistStore } from '../store/open-lists';
import { InlineAddRow, KEYBOARD_GRACE_MS } from './InlineAddRow';
import { useInlineReading } from './useInlineReading';

export type ChecklistInlineDetailProps = {
  /** A temporary id while the checklist is being created. */
  checklistId: Id;
  /** Set while the checklist is being created. */
  pendingCreation?: Promise<Checklist> | null;
  /** The key with which it is being created. */
  creationKey?: string;
  /** Each new number loads the checklist again. */
  refreshKey?: number;
  style?: StyleProp<ViewStyle>;
  readOnly?: boolean;
  /** Opens the field for new items on mount. */
  autoFocusAdd?: boolean;
  /** Each new number except 0 opens the field for new items, on mount too. */
  addRequest?: number;
  onSummaryChange?: (summary: { done: number; total: number }) => void;
  onOpenFull?: () => void;
  onInputFocus?: () => void;
  onDragActiveChange?: (isActive: boolean) => void;
  /** Called when the checklist no longer exists. */
  onMissing?: () => void;
  onSeen?: () => void;
  taskDates?: TaskDates | null;
  review?: ReviewRights | null;
};

const MOVE_MS = 300;

/** A checklist within its task or project, where it can be ticked and edited. */
export function ChecklistInlineDetail(props: ChecklistInlineDetailProps) {
  const { checklistId, pendingCreation = null, readOnly = false, style } = props;
  const feedback = useFeedback();
  const { creationKey } = props;
  const open = () => checklistStore({ id: checklistId, creation: pendingCreation, creationKey }, feedback);
  const [held, hold] = useState(() => ({ checklistId, store: open() }));
  // When the checklist's own id replaces the temporary one, `open` returns the same store again.
  if (held.checklistId !== checklistId) hold({ checklistId, store: open() });
  const { store } = held;
  const retry = useInlineReading(store, props);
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
    ui.set({ reminderItemIds: new Set(marks.itemIds) });
  }, [ui, marks]);
  const shield = useSwipeShield();

  if (phase === 'loading') return <LinkedContentSkeleton style={[styles.panel, style]} />;
  if (phase === 'failed') return <LoadFailure onRetry={retry} />;
  return (
    <ListContext value={work}>
      <Appearing
        duration={180}
        onTouchStart={() => {
          shield?.();
          closeTooltip(ui);
        }}
        style={[styles.panel, style]}
      >
        <Panel {...props} />
      </Appearing>
      {menu.element}
      <ListPhoto />
    </ListContext>
  );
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
  useKeyboardPutAway(KEYBOARD_GRACE_MS, context.actions.finishEdit);
  const [isAdding, setAdding] = useState(autoFocusAdd);
  const [takesFocus, setTakesFocus] = useState(autoFocusAdd);
  const [request, setRequest] = useState(0);
  if (request !== addRequest) {
    setRequest(addRequest);
    setAdding(isAdding || addRequest !== 0);
    // The field's `autoFocus` isn't enough if a menu sent the request: as the menu closes, it gives the focus
    // back to its button. `takesFocus` makes `useDraftFocus` focus the field again.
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

import { useTranslation } from '@/i18n';
import { useListRow } from '@/ui/row-list';
import { ChecklistItemRow } from '../item-row/ChecklistItemRow';
import { completionActors, personIdOf } from '../rules/actors';
import type { ShownItem } from '../rules/item';
import { useList, useListContext, useListUi } from './ListContext';

/** A row of the list, with what the user may do to its item now. */
export function ListItem({ item }: { item: ShownItem }) {
  const { t } = useTranslation();
  const { store, ui, rights, menu, actions, compact, isReadOnly, token, taskDates } = useListContext();
  const { clientId, _id } = item;
  const { drag, isActive } = useListRow(clientId);
  const checklistId = useList((list) => list.id);
  const mode = useList((list) => list.mode);
  const people = useList((list) => list.people);
  const team = useList((list) => list.team);
  const viewer = useList((list) => list.viewer);
  const uploading = useList((list) => list.uploads[clientId]);
  const isEditing = useListUi((state) => state.editingId === clientId);
  const typed = useListUi((state) => (state.editingId === clientId ? state.typed : null));
  const isNamed = useListUi((state) => state.tooltipId === clientId);
  const isHighlighted = useListUi((state) => !!_id && state.highlightedIds.has(String(_id)));
  const hasReminder = useListUi((state) => !!_id && state.reminderItemIds.has(String(_id)));
  const unknownName = t('checklistDetail.unknownCompleter');
  return (
    <ChecklistItemRow
      item={item}
      highlighted={isHighlighted}
      drag={drag}
      isActive={isActive}
      checklistId={checklistId}
      token={token}
      completionMode={mode}
      completionActors={completionActors(item, { mode, people, team, viewer, unknownName })}
      tooltipOpen={isNamed}
      editing={isEditing}
      editingText={typed?.text ?? item.text}
      uploading={uploading}
      hasReminder={hasReminder}
      showReminder={false}
      showDelete={false}
      checkboxSize={compact ? 13 : undefined}
      compact={compact}
      canEditItems={rights.edit}
      canCompleteItems={rights.complete && (!compact || !!_id)}
      canDelete={rights.removeItem(item)}
      onToggle={() => actions.toggleItem(item)}
      onStartEdit={() => actions.startEdit(item)}
      onChangeEditingText={(text) => actions.typeText(item, text)}
      onFinishEdit={actions.finishEdit}
      onAddImage={() => void actions.addImages(item)}
      onRemoveImage={(image) => actions.confirmRemoveImage(clientId, image)}
      onOpenImage={(url, image) => ui.set({ photo: { url, image, clientId } })}
      onTouchTooltip={() => ui.set({ isTooltipTouched: true })}
      onToggleTooltip={() =>
        ui.set(({ tooltipId }) => ({ tooltipId: tooltipId === clientId ? null : clientId }))
      }
      onOpenMenu={isReadOnly ? undefined : (anchor) => menu.openMenu(itemNow(store, item), anchor)}
      onCloseMenu={menu.closeMenu}
      menuOpen={!!_id && menu.menuItemId === String(_id)}
      onRequestRevision={
        menu.requestPersonRevision && _id
          ? (person) => menu.requestPersonRevision?.(item, { ...person, userId: personIdOf(person) })
          : undefined
      }
      taskDates={taskDates}
    />
  );
}

const itemNow = (store: ReturnType<typeof useListContext>['store'], item: ShownItem) =>
  store.get().items.find(({ clientId }) => clientId === item.clientId) ?? item;

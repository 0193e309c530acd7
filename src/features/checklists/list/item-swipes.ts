/*
 * Builds the swipe actions of one row from the viewer's rights and the UI state at the moment of
 * the call. The result is a plain array, so the caller has to build it again when rights,
 * reminders or editing change.
 */
import type { TFunction } from 'i18next';
import type { SwipeAction } from '@/ui/swipe-row';
import type { ColorPalette } from '@/ui/theme';
import type { ShownItem } from '../rules/item';
import type { ListValue } from './ListContext';

/** What a swipe to the left reveals beside an item. */
export function itemSwipes(
  { ui, rights, actions, isReadOnly }: ListValue,
  item: ShownItem,
  colors: ColorPalette,
  t: TFunction,
): SwipeAction[] {
  const { editingId, reminderItemIds } = ui.get();
  if (isReadOnly || editingId === item.clientId) return [];
  // The set holds ids as strings, so the item's id is converted before the lookup.
  const hasReminder = reminderItemIds.has(String(item._id));
  const swipes: SwipeAction[] = [];
  // A reminder refers to the item by its server id, so an unsaved item gets none. Either right is
  // enough.
  if (item._id && (rights.edit || rights.complete)) {
    swipes.push({
      key: 'reminder',
      icon: hasReminder ? 'alarm' : 'alarm-outline',
      label: t('checklistDetail.actions.reminder'),
      color: hasReminder ? colors.warning : colors.primary,
      onPress: () => actions.remind(item),
    });
  }
  if (rights.removeItem(item)) {
    swipes.push({
      key: 'delete',
      icon: 'trash-outline',
      label: t('checklistDetail.actions.delete'),
      color: colors.danger,
      onPress: () => actions.askToDelete(item),
    });
  }
  return swipes;
}

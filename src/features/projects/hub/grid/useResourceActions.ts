/*
 * Builds the menu entries in the fixed order of assign, delete and close. The item's permissions
 * decide on the first two, and their handlers pass the item on to the hub's actions.
 */
import { canAssignResource, canDeleteResource } from '@/data/permissions';
import type { ChecklistItem, NoteItem } from '@/data/resource-item';
import { useTranslation } from '@/i18n';
import type { MenuAction } from '@/ui/action-menu';
import { useAppTheme } from '@/ui/theme';
import { useHub } from '../HubContext';

/** What the menu of a note's or checklist's card offers besides the card's own entries, such as its pin. */
export function useResourceActions(item: NoteItem | ChecklistItem): MenuAction[] {
  const { t } = useTranslation();
  const { screen, actions } = useHub();
  const { colors } = useAppTheme();
  const close: MenuAction = {
    key: 'close',
    variant: 'close',
    icon: 'close',
    label: 'Menüyü kapat',
    // Resets the one key in the store that tells which card's menu is open.
    onPress: () => screen.set({ openMenuKey: '' }),
  };
  const share: MenuAction = {
    key: 'assign',
    variant: 'assign',
    icon: 'share-social-outline',
    color: colors.primary,
    label: t('projectCard.actions.assign'),
    // `share` closes the menu itself before it asks for a PIN.
    onPress: () => actions.share(item),
  };
  const remove: MenuAction = {
    key: 'delete',
    variant: 'delete',
    icon: 'trash-outline',
    color: colors.danger,
    label: 'Sil',
    onPress: () => actions.moveToTrash(item),
  };
  // Closing is offered without any condition, so an item with neither permission still gets a menu
  // of one entry.
  return [...(canAssignResource(item) ? [share] : []), ...(canDeleteResource(item) ? [remove] : []), close];
}

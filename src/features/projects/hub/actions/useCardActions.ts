/*
 * Builds the handlers behind a card's tap, long press and menu. They read the screen store at the
 * moment of the touch, so they act on the current view and selection without subscribing to
 * either. An active selection turns a tap into a toggle instead of opening the card. Sharing waits
 * for a PIN request, and trashing goes through a guarded action that reloads the content at the
 * end.
 */
import { useRouter } from 'expo-router';
import { isOwnedByAnotherUser, ownerDisplayName } from '@/data/people/resource-owner';
import type { AuthUser, Person } from '@/data/records';
import { RESOURCE_CALLS } from '@/data/resource-calls';
import { projectIdsOf, type ResourceItem } from '@/data/resource-item';
import { useGuardedAction } from '@/ui/feedback';
import { useRequestPin } from '@/ui/project-lock';
import type { HubActions } from '../HubContext';
import { canSelect } from '../rules/selectable';
import { cardKey } from '../rules/views';
import type { HubScreen } from '../store/hub-screen';
import { routeOf } from './card-route';
import { NOBODY_KNOWN, ownerNotice, trashTexts } from './texts';

type Input = {
  screen: HubScreen;
  users: readonly Person[];
  currentUser: AuthUser | null;
  /** Whether a bulk action is running: the selection can't be changed then. */
  isSelectionHeld: () => boolean;
  /**
   * Gets the finished text about an item's owner.
   */
  showNotice: (text: string) => void;
  togglePin: (item: ResourceItem) => void;
  reload: () => Promise<void>;
};

/** What a card does when it is touched, and what its menu offers. */
export function useCardActions(input: Input): HubActions {
  const { screen, users, currentUser, isSelectionHeld, showNotice, togglePin, reload } = input;
  const router = useRouter();
  const { run } = useGuardedAction();
  const requestPin = useRequestPin();
  const { selection } = screen;

  // Does nothing if the current view doesn't let the item be selected, or while a bulk action
  // holds the selection. Otherwise the open menu closes before the key is toggled.
  const toggleItemSelection = (item: ResourceItem) => {
    if (!canSelect(item, screen.get().view) || isSelectionHeld()) return;
    screen.set({ openMenuKey: '' });
    selection.toggle(cardKey(item));
  };
  const nameOwner = (item: ResourceItem) =>
    showNotice(ownerNotice(item, ownerDisplayName(item, users, NOBODY_KNOWN)));

  return {
    nameOwner,
    togglePin,
    press: (item) => {
      // Returns even if the toggle was refused, so a tap never leaves the page while a selection
      // is active.
      if (selection.isActive()) return toggleItemSelection(item);
      screen.set({ openMenuKey: '' });
      // routeOf uses the name for projects only, so the other types pass none.
      const name = item.resourceType === 'project' ? item.name : undefined;
      router.push(routeOf({ type: item.resourceType, id: item._id, name }));
    },
    // Selecting comes first. An item that can't be selected names its owner if that is someone
    // else, and otherwise the press has no effect.
    handleItemLongPress: (item) => {
      if (canSelect(item, screen.get().view)) toggleItemSelection(item);
      else if (isOwnedByAnotherUser(item, currentUser)) nameOwner(item);
    },
    share: async (item) => {
      screen.set({ openMenuKey: '' });
      // The sheet opens only if the request is granted. By then the menu is closed, whatever the
      // answer.
      if (await requestPin(projectIdsOf([item]))) screen.set({ sharing: item });
    },
    shareAll: async (items) => {
      // One request covers the projects of all the items.
      if (await requestPin(projectIdsOf(items))) screen.set({ isSharingSelection: true });
    },
    moveToTrash: (item) => {
      const { question, failure } = trashTexts(item);
      run({
        question: { ...question, isDestructive: true },
        failure,
        loader: 'delete',
        // If the trash call fails, the reload is skipped and the error goes on to `run`.
        work: async () => {
          await RESOURCE_CALLS[item.resourceType].trash(item._id);
          await reload();
        },
      });
    },
  };
}

import { createContext, useContext } from 'react';
import type { AuthUser, Person } from '@/data/records';
import type { ResourceItem } from '@/data/resource-item';
import { useStore } from '@/ui/hooks/useStore';
import type { HubContent } from './rules/content';
import type { HubOrder } from './rules/views';
import type { HubScreen, HubScreenState } from './store/hub-screen';

/** What the parts of one open `HubPage` share. */
export type Hub = {
  /** "" on the page that shows all workspaces. */
  workspaceId: string;
  content: HubContent;
  users: Person[];
  currentUser: AuthUser | null;
  /** For stored images. */
  token: string | null;
  order: HubOrder;
  screen: HubScreen;
  actions: HubActions;
};

export type HubActions = {
  press: (item: ResourceItem) => void;
  handleItemLongPress: (item: ResourceItem) => void;
  /** Shows a notice that names the item's owner. */
  nameOwner: (item: ResourceItem) => void;
  togglePin: (item: ResourceItem) => void;
  share: (item: ResourceItem) => void;
  shareAll: (items: readonly ResourceItem[]) => void;
  moveToTrash: (item: ResourceItem) => void;
};

export const HubContext = createContext<Hub | null>(null);

export function useHub(): Hub {
  const hub = useContext(HubContext);
  if (!hub) throw new Error('useHub needs the hub around it.');
  return hub;
}

/** `read` must return the same object for as long as its part of the state hasn't changed. */
export const useHubScreen = <T>(screen: HubScreen, read: (state: HubScreenState) => T): T =>
  useStore(screen, read);

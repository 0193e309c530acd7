import { createContext, useContext } from 'react';

export type SidebarContextValue = {
  /** Does nothing where the sidebar is disabled. */
  openSidebar: () => void;
  /** Whether a swipe opens the sidebar. Screens turn this off during their own sideways gestures. */
  setSidebarSwipeEnabled: (enabled: boolean) => void;
};

export const SidebarContext = createContext<SidebarContextValue | null>(null);

export function useSidebar(): SidebarContextValue {
  const sidebar = useContext(SidebarContext);
  if (!sidebar) throw new Error('useSidebar must be used inside SidebarProvider');
  return sidebar;
}

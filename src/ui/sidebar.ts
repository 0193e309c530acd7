import { createContext, useContext } from 'react';

export type SidebarContextValue = {
  /** Does nothing where the sidebar is disabled. */
  openSidebar: () => void;
  /** Screens with sideways gestures of their own turn the opening swipe off while they need it. */
  setSidebarSwipeEnabled: (enabled: boolean) => void;
};

export const SidebarContext = createContext<SidebarContextValue | null>(null);

export function useSidebar(): SidebarContextValue {
  const sidebar = useContext(SidebarContext);
  if (!sidebar) throw new Error('useSidebar must be used inside SidebarProvider');
  return sidebar;
}

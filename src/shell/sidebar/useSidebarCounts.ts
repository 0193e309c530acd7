import { usePathname } from 'expo-router';
import { useEffect, useState } from 'react';
import { type AppData, hydrateAppDataCache, refreshAppData } from '@/data/app-data';
import { type Counts, countForSidebar } from './counts';

const EVERYTHING = { access: 'all' } as const;

/** Shows what the phone has, then what the server says, which may take long or never come. */
async function loadContent(show: (data: AppData | null) => void): Promise<void> {
  const stored = await hydrateAppDataCache(EVERYTHING, { allowStale: true });
  if (stored) show(stored);
  const fresh = await refreshAppData({ filter: EVERYTHING, dataType: 'app' });
  if (fresh !== stored) show(fresh);
}

/** Counts again whenever the drawer opens. An answer that comes after it has closed is dropped. */
export function useSidebarCounts(visible: boolean): Counts {
  const path = usePathname();
  const [counts, setCounts] = useState<Counts>({ pages: {}, workspaces: {} });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another screen may have changed what is counted
  useEffect(() => {
    if (!visible) return;
    let current = true;
    loadContent((data) => current && setCounts(countForSidebar(data))).catch((error) =>
      console.warn('Sidebar sayaçları alınamadı:', error?.message),
    );
    return () => {
      current = false;
    };
  }, [visible, path]);
  return counts;
}

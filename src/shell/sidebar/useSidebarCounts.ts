import { usePathname } from 'expo-router';
import { useEffect, useState } from 'react';
import { refreshAppData } from '@/data/app-data';
import { type Counts, countForSidebar } from './counts';

/** Counted anew whenever the drawer opens; an answer that comes after it closed is dropped. */
export function useSidebarCounts(visible: boolean): Counts {
  const path = usePathname();
  const [counts, setCounts] = useState<Counts>({ pages: {}, workspaces: {} });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another screen may have changed what is counted
  useEffect(() => {
    if (!visible) return;
    let current = true;
    refreshAppData({ filter: { access: 'all' }, dataType: 'app' })
      .then((data) => current && setCounts(countForSidebar(data)))
      .catch((error) => console.warn('Sidebar sayaçları alınamadı:', error?.message));
    return () => {
      current = false;
    };
  }, [visible, path]);
  return counts;
}

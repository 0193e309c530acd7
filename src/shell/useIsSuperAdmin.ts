import { getUser } from '@/data/session';
import { useLoad } from '@/ui/hooks/useLoad';

/** False until the stored user has been read. */
export const useIsSuperAdmin = (): boolean => useLoad(getUser).data?.role === 'superadmin';

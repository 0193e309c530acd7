import { useEffect, useState } from 'react';
import { getUser } from '@/data/session';

/** False until the stored user has been read. */
export function useIsSuperAdmin(): boolean {
  const [isSuperAdmin, setIsSuperAdmin] = useState(false);
  useEffect(() => {
    let isMounted = true;
    getUser()
      .then((user) => isMounted && setIsSuperAdmin(user?.role === 'superadmin'))
      .catch(() => undefined);
    return () => {
      isMounted = false;
    };
  }, []);
  return isSuperAdmin;
}

import { useEffect, useState } from 'react';
import { getToken } from '@/data/session';

/** What cards load stored images with. */
export function useImageToken(): string | null {
  const [token, setToken] = useState<string | null>(null);
  useEffect(() => {
    let isOpen = true;
    getToken()
      .then((stored) => isOpen && setToken(stored))
      .catch(() => undefined);
    return () => {
      isOpen = false;
    };
  }, []);
  return token;
}

import { useEffect, useState } from 'react';
import { getToken } from '@/data/session';

/** What stored images are loaded with: undefined until it has been read, null when there is none. */
export function useAccessToken(): string | null | undefined {
  const [token, setToken] = useState<string | null>();
  // After every drawing, since a page can stay open for longer than a token lives.
  useEffect(() => {
    let isWanted = true;
    getToken()
      .then((stored) => isWanted && setToken(stored))
      .catch(() => undefined);
    return () => {
      isWanted = false;
    };
  });
  return token;
}

import { useEffect, useState } from 'react';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { getToken } from '@/data/session';

/** What stored images are loaded with: undefined until it has been read, null when there is none. */
export function useAccessToken(): string | null | undefined {
  const [token, setToken] = useState<string | null>();
  const [reads] = useState(onlyLatest);
  // After every drawing, since a page can stay open for longer than a token lives.
  useEffect(() => {
    const isWanted = reads.begin();
    getToken()
      .then((stored) => isWanted() && setToken(stored))
      .catch(() => undefined);
    return reads.drop;
  });
  return token;
}

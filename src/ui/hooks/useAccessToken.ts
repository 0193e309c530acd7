import { useEffect, useState } from 'react';
import { onlyLatest } from '@/data/concurrency/only-latest';
import { getToken } from '@/data/session';

/** The token for loading stored images: undefined until it has been read, null if there is none. */
export function useAccessToken(): string | null | undefined {
  const [token, setToken] = useState<string | null>();
  const [reads] = useState(onlyLatest);
  // Read the token again after every render: a page can stay open for longer than one token is valid.
  useEffect(() => {
    const isWanted = reads.begin();
    getToken()
      .then((stored) => isWanted() && setToken(stored))
      .catch(() => undefined);
    return reads.drop;
  });
  return token;
}

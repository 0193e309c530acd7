import { usePathname } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { api } from '@/data/api';
import { userIdOf } from '@/data/identity';
import { getToken, getUser } from '@/data/session';
import { isSignInPath } from '@/shell/sign-in-paths';

const whoIsSignedIn = async () => ((await getToken()) ? userIdOf(await getUser()) : null);

/** Whether the signed-in user has to accept the legal documents before going on. */
export function useConsentGate() {
  const path = usePathname();
  const isSigningIn = isSignInPath(path);
  const [heldUser, setHeldUser] = useState<string | null>(null);
  const checkedToken = useRef<string | null>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new screen checks the token again.
  useEffect(() => {
    const check = async () => {
      const user = await whoIsSignedIn();
      // Don't show the gate of one user to the next.
      setHeldUser((held) => (held === user ? held : null));
      const token = await getToken();
      if (isSigningIn || !token || token === checkedToken.current) return;
      checkedToken.current = token;
      try {
        const { required } = await api.getLegalConsent();
        // The token may have been refreshed meanwhile. The answer counts if the user is still the same.
        if ((await whoIsSignedIn()) !== user) return;
        checkedToken.current = await getToken();
        setHeldUser(required === true ? user : null);
      } catch {
        // Still unknown: the next screen asks again.
        if (checkedToken.current === token) checkedToken.current = null;
      }
    };
    check().catch(() => undefined);
  }, [path]);

  return { isOpen: heldUser !== null && !isSigningIn, close: () => setHeldUser(null) };
}

import { usePathname, useRouter, useUnstableGlobalHref } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { connectLoginRedirect } from '@/data/http';
import { getToken } from '@/data/session';
import { takeUntoldDeletion } from '@/data/sign-in/account-deletion';
import { endRefusedSignIn } from '@/data/sign-in/sign-out';
import { useAppAlert } from '@/ui/feedback';
import { openAlone, savePendingNotificationRoute } from './pending-route';
import { isSignInPath } from './sign-in-paths';
import { useDeletionNotice } from './useDeletionNotice';

/** Links can open any screen. Whoever isn't signed in sees the sign-in form first, and then that screen. */
export function SignedOutGuard() {
  const router = useRouter();
  const isSigningIn = isSignInPath(usePathname());
  const target = useUnstableGlobalHref();
  const showAlert = useAppAlert();
  const tellOfDeletion = useDeletionNotice();

  useEffect(() => {
    if (isSigningIn) return;
    let hasMoved = false;
    const check = async () => {
      if ((await getToken()) || hasMoved) return;
      savePendingNotificationRoute(target);
      openAlone(router, '/');
    };
    check().catch(() => undefined);
    return () => {
      hasMoved = true;
    };
  }, [isSigningIn, target, router]);

  /** Tells people who were using the app why they were signed out. */
  const explain = useEffectEvent((purgeAfter: string | null) => {
    if (purgeAfter) tellOfDeletion(purgeAfter);
    else if (!isSigningIn) showAlert('Oturum süresi doldu', 'Devam etmek için tekrar giriş yapmalısınız.');
  });
  useEffect(
    () =>
      connectLoginRedirect(async (user) => {
        const purgeAfter = takeUntoldDeletion();
        await endRefusedSignIn(user);
        explain(purgeAfter);
        openAlone(router, '/');
      }),
    [router],
  );

  return null;
}

import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { getRememberedUser, type RememberedUser } from '@/data/session';
import { isSignedIn } from '@/data/sign-in/sign-in';
import { openAfterAuth } from '@/shell/pending-route';
import { getStartRoute } from '@/shell/start-page';
import { Loading } from '@/ui/widgets/Loading';
import { LoginForm } from './LoginForm';

/** The app's first screen: it lets in whoever is signed in already, and shows the form to others. */
export function LoginScreen() {
  const router = useRouter();
  const [form, setForm] = useState<{ remembered: RememberedUser | null } | null>(null);

  useEffect(() => {
    let isGone = false;
    const check = async () => {
      const remembered = getRememberedUser().catch(() => null);
      if (await isSignedIn().catch(() => false)) {
        if (!isGone) await openAfterAuth(router, getStartRoute);
      } else {
        const user = await remembered;
        if (!isGone) setForm({ remembered: user });
      }
    };
    void check();
    return () => {
      isGone = true;
    };
  }, [router]);

  return form ? <LoginForm remembered={form.remembered} /> : <Loading />;
}

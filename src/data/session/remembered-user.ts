import { secureStore } from '@/platform/storage/secure-store';
import type { AuthUser } from '../records';
import { parseRecord } from './secure-values';

/** Prefills the next sign-in form. */
export type RememberedUser = { email: string; fullName: string };

const KEY = 'remembered_user';

export async function saveRememberedUser(user: Pick<AuthUser, 'email' | 'fullName'>): Promise<void> {
  const email = String(user.email ?? '')
    .trim()
    .toLowerCase();
  if (!email) return;
  await secureStore.set(KEY, JSON.stringify({ email, fullName: String(user.fullName ?? '').trim() }));
}

export async function getRememberedUser(): Promise<RememberedUser | null> {
  const text = await secureStore.get(KEY);
  const user = parseRecord<RememberedUser>(text);
  if (text && !user) await clearRememberedUser();
  return user;
}

export const clearRememberedUser = (): Promise<void> => secureStore.delete(KEY);

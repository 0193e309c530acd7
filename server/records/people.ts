/*
 * Gives the forms in which people are sent: `personOf` for anybody, and `meOf`, which adds account
 * details to the same form.
 */
import type { Env } from '../env.ts';
import type { User } from '../store/types.ts';

export type Person = ReturnType<typeof personOf>;

/** A person, in the same form in every answer. */
export function personOf(id: string, user: User | undefined) {
  // An id without a user still yields a complete record, so callers need no null check.
  const name = user?.fullName ?? 'Former user';
  return {
    _id: id,
    id,
    userId: id,
    fullName: name,
    name,
    email: user?.email ?? '',
    avatarUrl: user?.avatarUrl ?? '',
  };
}

/** The signed-in person's own record. */
export function meOf(env: Env, user: User) {
  const links = env.data.tickets.by('user', user.id);
  // A ticket counts only while its end lies ahead; one that ends exactly now is already over.
  const change = links.find((row) => row.purpose === 'email' && row.endsAt > env.now());
  return {
    ...personOf(user.id, user),
    phone: user.phone,
    role: user.role,
    kelpoTester: user.kelpoTester,
    hasPassword: user.passwordHash !== null,
    emailVerified: user.emailVerified,
    pendingEmailChange: change ? { newEmail: change.email } : null,
    locale: user.locale,
    createdAt: user.createdAt,
  };
}

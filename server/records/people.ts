import type { User } from '../store/types.ts';

export type Person = ReturnType<typeof personOf>;

/** One form wherever a person appears. */
export function personOf(id: string, user: User | undefined) {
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
export function meOf(user: User) {
  return {
    ...personOf(user.id, user),
    phone: user.phone,
    role: user.role,
    kelpoTester: user.kelpoTester,
    hasPassword: user.passwordHash !== null,
    emailVerified: user.emailVerified,
    pendingEmailChange: user.pendingEmail ? { newEmail: user.pendingEmail } : null,
    locale: user.locale,
    createdAt: user.createdAt,
  };
}

import { folded, userIdOf } from '@/data/identity';
import type { AuthUser } from '@/data/records';

/** The key of a user's preferences on this device. It is the same whatever language the phone has. */
export const userKeyOf = (user: AuthUser | null): string => folded(user?.email) || userIdOf(user).trim();

import { folded, userIdOf } from '@/data/identity';
import type { AuthUser } from '@/data/records';

/** What a user's choices are kept under on this device. No language rules: a Turkish phone finds the same key. */
export const userKeyOf = (user: AuthUser | null): string => folded(user?.email) || userIdOf(user).trim();

import { folded, userIdOf } from '@/data/identity';
import type { AuthUser } from '@/data/records';

/** The key of a user's preferences on this device. No locale rules: a Turkish phone makes the same key. */
export const userKeyOf = (user: AuthUser | null): string => folded(user?.email) || userIdOf(user).trim();

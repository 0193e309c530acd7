import { after } from '@/platform/clock';
import type { AuthUser } from '../records';

const LATCH_MS = 2000;

/** Told whose sign-in was refused. */
type OpenLogin = (user: AuthUser | null) => void | Promise<void>;

let openLogin: OpenLogin = () => {};
let isLatched = false;

/** Start-up passes in how the navigator leads to the sign-in form. */
export function connectLoginRedirect(open: OpenLogin): void {
  openLogin = open;
}

/** Many requests that fail together lead there once. */
export async function redirectToLogin(user: AuthUser | null): Promise<void> {
  if (isLatched) return;
  isLatched = true;
  try {
    await openLogin(user);
  } catch {
    // The form also opens by itself at the next start.
  }
  after(LATCH_MS, () => {
    isLatched = false;
  });
}

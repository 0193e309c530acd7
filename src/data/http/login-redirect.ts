import type { AuthUser } from '../records';

/** Told whose sign-in was refused. */
type OpenLogin = (user: AuthUser | null) => void | Promise<void>;

let openLogin: OpenLogin = () => {};

/** Start-up passes in how the navigator leads to the sign-in form. */
export function connectLoginRedirect(open: OpenLogin): void {
  openLogin = open;
}

export async function redirectToLogin(user: AuthUser | null): Promise<void> {
  try {
    await openLogin(user);
  } catch {
    // The form also opens by itself at the next start.
  }
}

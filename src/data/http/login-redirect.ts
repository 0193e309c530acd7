import type { AuthUser } from '../records';

/** Opens the sign-in form. `user` is the one whose sign-in was refused. */
type OpenLogin = (user: AuthUser | null) => void | Promise<void>;

let openLogin: OpenLogin = () => {};

/** Called at start-up: only the navigator, which this layer can't import, can open the sign-in form. */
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

import { after } from '@/platform/clock';

const LATCH_MS = 2000;

let openLogin: () => void | Promise<void> = () => {};
let isLatched = false;

/** Start-up passes in how the navigator leads to the sign-in form. */
export function connectLoginRedirect(open: () => void | Promise<void>): void {
  openLogin = open;
}

/** Many requests that fail together lead there once. */
export async function redirectToLogin(): Promise<void> {
  if (isLatched) return;
  isLatched = true;
  try {
    await openLogin();
  } catch {
    // The form also opens by itself at the next start.
  }
  after(LATCH_MS, () => {
    isLatched = false;
  });
}

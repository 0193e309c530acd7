import type { Phone } from '../harness/phone.ts';
import { password } from '../harness/server.ts';

/** Signs in on the first screen. */
export async function signIn(phone: Phone, email: string, itsPassword = password) {
  await phone.type('Email', email);
  await phone.type('Password', itsPassword);
  await phone.tap('Sign in');
}

/** Ends the sign-in from elsewhere, and waits until the app has noticed. */
export async function endSignIn(phone: Phone, email: string) {
  await phone.server.control.endSignIns(email);
  await phone.page.clock.install();
  await phone.page.clock.fastForward(130_000);
  await phone.sees('Welcome');
}

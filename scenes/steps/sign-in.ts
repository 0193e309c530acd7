import type { Phone } from '../harness/phone.ts';
import { password } from '../harness/server.ts';

/** Signs in on the first screen. */
export async function signIn(phone: Phone, email: string, itsPassword = password) {
  await phone.type('Email', email);
  await phone.type('Password', itsPassword);
  await phone.tap('Sign in');
}

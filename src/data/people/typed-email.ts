import { folded } from '../identity';

const ADDRESS = /^\S+@\S+\.\S+$/;

/** The typed address in the form in which it is sent, or null if it isn't an e-mail address. */
export function typedEmail(text: string): string | null {
  const email = folded(text);
  return ADDRESS.test(email) ? email : null;
}

import { folded } from '../identity';

const ADDRESS = /^\S+@\S+\.\S+$/;

/** An address as it is sent, or null when what was typed is none. */
export function typedEmail(text: string): string | null {
  const email = folded(text);
  return ADDRESS.test(email) ? email : null;
}

const ADDRESS = /^\S+@\S+\.\S+$/;

/** An address as it is sent, or null when what was typed is none. */
export function typedEmail(text: string): string | null {
  const email = text.trim().toLowerCase();
  return ADDRESS.test(email) ? email : null;
}

import type { ComponentType } from 'react';

export type AppleName = {
  givenName?: string | null;
  middleName?: string | null;
  familyName?: string | null;
};

type AppleAnswer = {
  identityToken: string | null;
  authorizationCode: string | null;
  fullName: AppleName | null;
};

export interface AppleSignIn {
  /** The system's own button: the rules for this sign-in require it. */
  Button: ComponentType<{ onPress: () => void }>;
  /** Fails with a `code`, which is "ERR_REQUEST_CANCELED" if the user cancels. */
  signIn: () => Promise<AppleAnswer>;
}

/** Neither Android nor a browser has it. */
export const appleSignIn: AppleSignIn | null = null;

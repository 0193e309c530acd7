import { type Credentials, readCredentials } from './secure-values';

/** The credentials of one sign-in, read once and then held in memory. */
export class SignIn {
  isOver = false;
  /** Whether new tokens and changes of the user are written to the device. */
  isStored = true;
  /** A sign-in without a refresh token is refreshed once in each run of the app. */
  wasRefreshed = false;
  /** The device's clock is wrong: a new token seemed to expire soon. So only refused tokens are refreshed. */
  hasWrongClock = false;
  refreshing: Promise<string | null> | null = null;
  #credentials: Promise<Credentials> | null;

  constructor(credentials?: Credentials) {
    this.#credentials = credentials ? Promise.resolve({ ...credentials }) : null;
  }

  credentials(): Promise<Credentials> {
    this.#credentials ??= readCredentials().catch((error) => {
      this.#credentials = null;
      throw error;
    });
    return this.#credentials;
  }
}

import { i18n } from './instance.ts';
import { isLanguage } from './language.ts';

/** What this module needs from the layer above, which passes it to `connectLocaleSync` at start-up. */
interface Account {
  getToken: () => Promise<string | null>;
  getUserId: () => Promise<string | null>;
  updateMyPreferences: (preferences: { locale: string }) => Promise<unknown>;
}

let account: Account | null = null;
let accepted: { userId: string | null; locale: string } | null = null;

export function connectLocaleSync(connection: Account): void {
  account = connection;
}

/** Tells the server the user's language, once per user and language. Never fails: the next call tries again. */
export async function syncLocaleToServer(language: string = i18n.language): Promise<void> {
  const locale = language.split('-')[0]!;
  if (!account || !isLanguage(locale)) return;
  try {
    if (!(await account.getToken())) return;
    const userId = await account.getUserId();
    if (accepted?.locale === locale && accepted.userId === userId) return;
    await account.updateMyPreferences({ locale });
    accepted = { userId, locale };
  } catch {
    // Offline or refused: nothing is remembered.
  }
}

export function resetLocaleSync(): void {
  accepted = null;
}

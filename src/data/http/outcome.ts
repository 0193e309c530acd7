import { type Answer, isPage, isUnavailable, jsonOf, NoAnswer } from '../connection/exchange';
import { purgeUserCache } from '../database';
import { createListeners } from '../listeners';
import type { Session } from '../session';
import { type ApiError, apiErrorOf } from './api-error';
import type { AuthorizedAnswer } from './authorized-exchange';
import type { RequestOptions } from './options';

// A 403 with one of these codes refuses a single action, not access to the stored content.
const HARMLESS_CODES = ['EMAIL_VERIFICATION_REQUIRED', 'INVITATION_NOT_FOUND'];

/**
 * Throws `NoAnswer`, with the server's own words, if the server can't answer at the moment. For calls that can
 * do without an answer: reads have stored copies, and changes can join the queue.
 */
export function expectAvailable(answer: Answer): void {
  if (isUnavailable(answer)) throw new NoAnswer(apiErrorOf(answer).message);
}

const purges = createListeners();

/**
 * Calls the listener when a refused access has deleted the stored copies. A refused read of all content doesn't: reading
 * again would then never end. Returns a function that unsubscribes.
 */
export const watchPurges = purges.add;

/** The parsed value of an answer, or `fallbackOn404`. Throws if the server refused or sent no JSON. */
export async function outcomeOf(
  session: Session,
  path: string,
  answer: AuthorizedAnswer,
  options: RequestOptions,
): Promise<unknown> {
  const start = answer.text.slice(0, 150);
  if (answer.ok) {
    const value = jsonOf(answer);
    if (value !== undefined) return value;
    console.error(`API JSON değil ${path}:`, start);
    throw new NoAnswer(
      answer.hadToken ? 'Sunucudan beklenmeyen yanıt alındı' : 'Oturum geçersiz, tekrar giriş yap',
    );
  }
  if (answer.status === 404 && 'fallbackOn404' in options) return options.fallbackOn404;
  const error = apiErrorOf(answer);
  if (isAccessRefusal(error) && options.purgeCacheOnAccessError !== false) {
    await purgeUserCache(await session.userId()).catch(() => {});
    if (!path.startsWith('/api/me/app-data')) purges.emit();
  }
  if (!options.suppressErrorLog) console.error(`API ${answer.status} ${path}:`, start);
  // A page may come from a proxy that gave up waiting, although the server has carried out the request.
  throw answer.status >= 500 && isPage(answer) ? new NoAnswer(error.message) : error;
}

const isAccessRefusal = ({ status, code }: ApiError): boolean =>
  status === 403 && !HARMLESS_CODES.includes(code ?? '');

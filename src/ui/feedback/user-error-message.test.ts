/*
 * Checks which sentence a user gets for an error, and whether the hidden text is logged. The
 * expected sentences are the English ones, so the language is set before each test. Later tests
 * cover the caller's fallback, missing translations and the patterns behind `isTechnicalMessage`,
 * and the last one holds those patterns against the app's own texts.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { i18n } from '@/i18n';
import { isTechnicalMessage } from './technical-message';
import { userErrorMessage } from './user-error-message';

const SERVER = 'The server is having a temporary problem. Please try again shortly.';
const NETWORK = "Couldn't connect to the internet. Check your connection and try again.";
const TIMEOUT = 'The request timed out. Please try again.';
const NOT_FOUND = "We couldn't find this content. It may have been deleted or moved.";
const GENERIC = 'Something went wrong. Please try again.';

/**
 * Kept in a variable because the tests count its calls and read what was logged.
 */
const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);

beforeEach(async () => {
  // Without this, warnings from earlier cases would add to the count of the next.
  warn.mockClear();
  await i18n.changeLanguage('en');
});

/**
 * `status` is `unknown` so that a case can also pass it as a string, such as '404'.
 */
const refusal = (status: unknown, message: string) => Object.assign(new Error(message), { status });

// The last column is the number of warnings. Order matters in several cases: the HTML page
// mentions a timeout and "offline", but its markup is tested first. "Gateway Timeout" matches the
// timeout pattern, while the hyphen in "Gateway Time-out" escapes it, so that text is a bare
// status and 504 picks the server sentence. "Cannot destructure property" matches no technical
// pattern, yet a `TypeError` must still get the general sentence.
test.each([
  ['a plain sentence, whatever the status', refusal(500, 'The name is taken.'), 'The name is taken.', 0],
  ['an HTML page', refusal(502, '<!DOCTYPE html><p>Gateway timeout, you may be offline</p>'), SERVER, 1],
  ['no message', refusal(401, ''), 'Your session has expired. Please sign in again.', 0],
  ['a status phrase', refusal('404', 'Not found.'), NOT_FOUND, 1],
  ['a status in the text', new Error('HTTP 503'), SERVER, 1],
  ['a status in the text with a full stop', new Error('HTTP 503.'), GENERIC, 1],
  ['a lost network', 'Error: Network request failed', NETWORK, 0],
  ['a time-out before its status', refusal(504, 'Gateway Timeout'), TIMEOUT, 0],
  ['a time-out phrase that only the status explains', refusal(504, 'Gateway Time-out'), SERVER, 1],
  [
    'a full device',
    "Call to function 'NativeStatement.finalizeAsync' has been rejected. → Caused by: Error finalizing statement",
    "This couldn't be saved on your device. Free up some space and try again.",
    0,
  ],
  ['a fault of our own', new TypeError('x.map is not a function'), GENERIC, 1],
  ['one that reads like a sentence', new TypeError("Cannot destructure property 'a' of 'b'."), GENERIC, 1],
  [
    'a refusal of the queue',
    new Error('Offline işlem için oturum gerekli.'),
    'Offline işlem için oturum gerekli.',
    0,
  ],
  [
    'a refusal of the operation table',
    'Offline işlemler web üzerinde desteklenmiyor.',
    'Offline işlemler web üzerinde desteklenmiyor.',
    0,
  ],
  ['another text that begins so', 'Offline', NETWORK, 0],
])('%s', (_case, error, sentence, warnings) => {
  expect(userErrorMessage(error)).toBe(sentence);
  expect(warn).toHaveBeenCalledTimes(warnings);
});

// Status 409 leads to the general sentence, so the fallback replaces it; 403 and a timeout have
// sentences of their own, which must survive. Without a fallback, `null` gives an empty text.
test("the caller's fallback stands in for the general sentence only", () => {
  expect(userErrorMessage(null)).toBe('');
  expect(userErrorMessage(undefined, 'Not saved.')).toBe('Not saved.');
  expect(userErrorMessage(refusal(409, 'Conflict'), 'Not saved.')).toBe('Not saved.');
  expect(userErrorMessage(refusal(403, 'Forbidden'), 'Not saved.')).toBe(
    "You don't have permission to do this.",
  );
  expect(userErrorMessage('The request timed out', 'Not saved.')).toBe(TIMEOUT);
});

// The text has 2012 characters, and the second argument of the warning must hold just 500.
test('a hidden text is logged, cut short', () => {
  userErrorMessage(`SQLITE_BUSY ${'x'.repeat(2000)}`);
  expect(warn.mock.calls[0]?.[1]).toHaveLength(500);
});

// Returning the key imitates a translation that isn't there. The built-in sentence is Turkish even
// though the language is English.
test('a missing text is replaced by the built-in one', () => {
  const t = vi.spyOn(i18n, 't').mockImplementation(((key: string) => key) as never);
  expect(userErrorMessage(refusal(403, 'Forbidden'))).toBe('Bu işlem için yetkiniz yok.');
  t.mockRestore();
});

// A status phrase counts only if it is the whole text, apart from a full stop, so "Forbidden for
// guests" stays plain.
test.each([
  ['Forbidden', true],
  ['bad gateway.', true],
  ['Forbidden for guests', false],
  ['[Storage.open] no space', true],
  ['{ "error": 1 }', true],
  ['   ', false],
  [null, false],
  ['Offline işlem için oturum gerekli.', false],
])('%o is technical: %s', (text, technical) => {
  expect(isTechnicalMessage(text)).toBe(technical);
});

test('the app’s own sentences are not taken for failures', () => {
  // Flattens the nested translations into one list of sentences, however deep they lie.
  const sentences = (node: object): string[] =>
    Object.values(node).flatMap((value) => (typeof value === 'string' ? [value] : sentences(value)));
  // Two sections are left out of the check. A sentence caught here would be reworded if it were
  // ever passed on as an error, so new texts should avoid words such as "offline" or "internet".
  const taken = ['en', 'pl', 'tr'].flatMap((language) => {
    const {
      userErrors: _,
      projectLock: _shownInPlace,
      ...texts
    } = i18n.getResourceBundle(language, 'translation');
    return sentences(texts).filter(isTechnicalMessage);
  });
  // This text is replaced by the general one about lost connections, which says the same.
  expect(taken).toEqual(['Connect to the internet to reply or reopen this request.']);
});

/** The app's own messages that look like network failures, but are already worded for users. */
const OWN_SENTENCES = new Set([
  'Offline işlem için oturum gerekli.',
  'Offline işlemler web üzerinde desteklenmiyor.',
]);

const NETWORK =
  /network request failed|failed to fetch|network ?error|internet|ERR_INTERNET|ENOTFOUND|ECONNREFUSED|ECONNRESET|unable to resolve host|connection (was )?(lost|reset|refused)|offline/i;

const TIMEOUT = /time ?out|timed out|ETIMEDOUT|aborted|AbortError/i;

const HTML_PAGE = /<!doctype|<html/i;

/** A failed write on this device, mostly for lack of space, as the database library words it. */
const NOT_STORED = /finalizing statement|disk I\/O error|disk is full/i;

const BARE_STATUS =
  /^(HTTP \d{3}|bad request|unauthori[sz]ed|forbidden|not found|method not allowed|conflict|payload too large|request entity too large|too many requests|internal server error|bad gateway|service unavailable|gateway time-?out)\.?$/i;

const TECHNICAL = [
  /exception/i,
  // Errors of the native layers, by package prefix or by the sentence they are wrapped in.
  /kotlin|java\.|android\.|com\.facebook\.|expo\.modules\.|call to function '|caused by:|NSError|NSException|Error Domain=/i,
  /\bat [\w$.<>]+\s*\(/,
  /^\[[\w.]+\]/,
  /\b(TypeError|ReferenceError|SyntaxError|RangeError|EvalError|URIError)\b/,
  /undefined|null is not|is not a function|is not an object|cannot read propert|cannot convert|of null|of undefined/i,
  /unexpected token|JSON/i,
  HTML_PAGE,
  /SQLITE|database is locked|NativeStatement/i,
  /\bE_[A-Z_]{3,}\b|ERR_[A-Z_]{3,}/,
  /https?:\/\/|file:\/\/|content:\/\//i,
  /\{\s*"|\w+Error:/,
];

export type MessageKind = 'own' | 'notStored' | 'network' | 'timeout' | 'technical' | 'plain';

/** Expects a text that is trimmed and not empty. */
export function kindOfMessage(text: string): MessageKind {
  if (OWN_SENTENCES.has(text)) return 'own';
  if (NOT_STORED.test(text)) return 'notStored';
  // An error page may speak of timeouts, but it came from a server: the connection works.
  if (HTML_PAGE.test(text)) return 'technical';
  if (NETWORK.test(text)) return 'network';
  if (TIMEOUT.test(text)) return 'timeout';
  return BARE_STATUS.test(text) || TECHNICAL.some((pattern) => pattern.test(text)) ? 'technical' : 'plain';
}

/** Whether the text isn't fit to be shown to a user. */
export function isTechnicalMessage(text: unknown): boolean {
  const trimmed = String(text ?? '').trim();
  if (trimmed === '') return false;
  const kind = kindOfMessage(trimmed);
  return kind !== 'own' && kind !== 'plain';
}

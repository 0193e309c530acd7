import type { RefusalBody } from './api-error';

// "2 dakika", "30 seconds", "45 sekund": how the server's messages name the time, in three languages.
const TIME_IN_WORDS = /(\d+)\s*(?:(saniye|second|sekund)|dakika|minut)/i;

const positive = (value: unknown): number => {
  const seconds = Number(value);
  return seconds > 0 && Number.isFinite(seconds) ? seconds : 0;
};

/** How many seconds the server asks to wait; 0 when it doesn't say. */
export function retryAfterOf(header: string | null, body: RefusalBody, message: string): number {
  const details = (body.details ?? {}) as RefusalBody;
  const given = body.retryAfterSeconds || body.retryAfter || details.retryAfterSeconds || details.retryAfter;
  const seconds = positive(given) || positive(header);
  if (seconds) return seconds;
  const words = TIME_IN_WORDS.exec(message);
  return words ? Number(words[1]) * (words[2] ? 1 : 60) : 0;
}

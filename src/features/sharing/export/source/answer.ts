import { dataOrBody } from '@/data/api';

/** What an answer tells: it may be the record itself, or hold it under its name. */
export function named<T>(answer: unknown, name: string): T {
  const whole = dataOrBody<Record<string, T> | null>(answer);
  return (whole?.[name] ?? whole ?? {}) as T;
}

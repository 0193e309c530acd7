import { dataOrBody } from '@/data/api';

/** The record in an answer, which is either the record itself or has it under `name`. */
export function named<T>(answer: unknown, name: string): T {
  const whole = dataOrBody<Record<string, T> | null>(answer);
  return (whole?.[name] ?? whole ?? {}) as T;
}

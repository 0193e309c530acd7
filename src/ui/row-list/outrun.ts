import { TextInput } from 'react-native';
import type { Step } from './row-window';

/** How often a row was drawn anew, by its key. */
export type Renewals = ReadonlyMap<string, number>;

/**
 * When rows change places, a phone takes out those that move up, and puts them back: a field in them loses the
 * focus, and its keyboard closes. So a row that moves down past the one with the field is drawn anew instead.
 */
export function renewOutrun(
  renewals: Renewals,
  before: readonly string[],
  after: readonly string[],
  hasFocus: Step['isKept'],
): Renewals {
  const place = TextInput.State.currentlyFocusedInput() ? after.findIndex(hasFocus) : -1;
  if (place < 0) return renewals;
  const above = new Set(before.slice(0, Math.max(0, before.indexOf(after[place]!))));
  const outrun = after.slice(place).filter((key) => above.has(key));
  if (outrun.length === 0) return renewals;
  return new Map([...renewals, ...outrun.map((key) => [key, (renewals.get(key) ?? 0) + 1] as const)]);
}

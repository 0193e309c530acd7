/** Gives numbers from 0 to 1 that look random and are the same for the same seed. */
export type Chance = () => number;

export function chanceOf(seed: number): Chance {
  let state = Math.imul(seed, 0x9e3779b1) ^ 0x5bf03635;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

export const below = (chance: Chance, limit: number): number => Math.floor(chance() * limit);

export const pick = <T>(chance: Chance, from: readonly T[]): T => from[below(chance, from.length)] as T;

/** One of the names, each as often as its weight says. */
export function pickWeighted<T extends string>(chance: Chance, weights: Partial<Record<T, number>>): T {
  const entries = Object.entries(weights) as [T, number][];
  let left = chance() * entries.reduce((sum, [, weight]) => sum + weight, 0);
  for (const [name, weight] of entries) {
    left -= weight;
    if (left < 0) return name;
  }
  return (entries.at(-1) as [T, number])[0];
}

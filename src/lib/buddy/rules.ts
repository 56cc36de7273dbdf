const SEEDS = 100_000;

export const firstSeed = (now: number) => now % SEEDS;

/** Never the current one, which would bring the same buddies again. */
export function nextSeed(current: number): number {
  const seed = Math.floor(Math.random() * SEEDS) + 1;
  return seed === current ? (seed % SEEDS) + 1 : seed;
}

/** A number from 0 to 1: always the same for the same seed, and unlike that of the next seed. */
export const scatter = (seed: number) => Math.abs(Math.sin(seed * 12.9898) * 43_758.5453) % 1;

/** The choices one after the other, round and round. */
export const inTurn = <T>(choices: readonly T[], index: number) => choices[index % choices.length] as T;

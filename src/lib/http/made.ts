import type { Href } from 'expo-router';

/** A change that was made, and that its user must not repeat by mistake: `useAction` makes sure that they know. */
export interface MadeChange {
  at: number;
  seenIn?: string;
  seenAt?: Href;
}

let untold: MadeChange | undefined;

export function noteMade(change: MadeChange | undefined): void {
  untold = change;
}

/** The latest one of which `useAction` has not taken care yet. */
export const untoldChange = () => untold;

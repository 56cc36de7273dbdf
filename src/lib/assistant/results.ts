import type { ToolResult } from './types';

/** As many as a group shows. */
export const CARDS = 6;

export const noCards = (summary: string): ToolResult => ({ group: null, summary });

/** What can still be had comes first. */
export const openFirst = <T>(items: readonly T[], isFull: (item: T) => boolean) =>
  [...items].sort((a, b) => Number(isFull(a)) - Number(isFull(b)));

import { sumOf } from '@/lib/format/number';

import { postTitle } from './labels';
import type { CommunityPost } from './types';

/** The measures of a post's card, from which its height is known before it is drawn. */
export const POST_CARD = {
  side: 9,
  top: 8,
  bottom: 10,
  titleSize: 13.5,
  titleLine: 19,
  authorGap: 9,
  avatar: 18,
};

const MIN_COLUMN_WIDTH = 190;
const LATIN_WIDTH = 0.55;

export function estimateTitleLines(text: string, width: number): 1 | 2 {
  const perLine = Math.max(6, (width - 2 * POST_CARD.side) / POST_CARD.titleSize);
  const length = sumOf(Array.from(text), (sign) => (sign.charCodeAt(0) < 256 ? LATIN_WIDTH : 1));
  return length > perLine ? 2 : 1;
}

export function postCardBodyHeight(post: CommunityPost, width: number): number {
  const { top, titleLine, authorGap, avatar, bottom } = POST_CARD;
  return top + titleLine * estimateTitleLines(postTitle(post), width) + authorGap + avatar + bottom;
}

export const postCoverHeight = (post: CommunityPost, width: number) => width / (post.aspectRatio || 1);

export function masonryColumns(width: number, sideInset: number, gap: number) {
  const usable = Math.max(0, width - 2 * sideInset);
  const count = Math.max(2, Math.floor((usable + gap) / (MIN_COLUMN_WIDTH + gap)));
  return { count, colWidth: (usable - gap * (count - 1)) / count };
}

/** Each item goes to the column that is shortest so far, so that appended items move none of the earlier. */
export function splitMasonry<T>(items: readonly T[], count: number, heightOf: (item: T) => number): T[][] {
  const columns = Array.from({ length: count }, (): { items: T[]; height: number } => ({
    items: [],
    height: 0,
  }));
  for (const item of items) {
    const shortest = columns.reduce((best, column) => (column.height < best.height ? column : best));
    shortest.items.push(item);
    shortest.height += heightOf(item);
  }
  return columns.map((column) => column.items);
}

/** The items of a column that reach into the stretch between two heights, and the room that the others take. */
export function columnSlice<T>(
  column: readonly T[],
  heightOf: (item: T) => number,
  from: number,
  to: number,
) {
  const slice = { above: 0, near: [] as T[], below: 0 };
  let top = 0;
  for (const item of column) {
    const height = heightOf(item);
    if (top + height < from) slice.above += height;
    else if (top > to) slice.below += height;
    else slice.near.push(item);
    top += height;
  }
  return slice;
}

import { createHash } from 'node:crypto';

import { DAY, HOUR, now } from '../../core/clock.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { isPublished, mayRead, posts, type Post } from './records.ts';

/** How far a seed may push a post back among older ones. */
const SHUFFLE_SPAN = 20 * DAY;

interface FeedWish {
  category?: string;
  sportId?: number;
  /** Every word of it must occur. */
  keyword?: string;
  /** Posts from elsewhere come last. */
  cityCode?: string;
  /** Without one, the newest come first. */
  seed?: string;
}

// Check-ins have no tab of their own.
const tabOf = ({ category }: Post) => (category === 'checkin' ? 'daily' : category);

const wordsOf = ({ title, content, topics, placeName, sportId }: Post) =>
  [title, content, ...topics, placeName, SPORT_NAMES[sportId]].join(' ').toLowerCase();

/** Likes play no part, or a like would move posts from one page to another. What is brand new stays on top. */
function rankOf(post: Post, seed: string): number {
  if (!seed || now() - post.writtenAt < HOUR) return post.writtenAt;
  const lot = createHash('md5').update(`${seed}:${post.id}`).digest().readUInt16BE() / 0x10000;
  return post.writtenAt - lot * SHUFFLE_SPAN;
}

/** The public posts that the viewer may read and wishes for, in the order of a feed. */
export function feedFor(viewerId: number, wish: FeedWish = {}): Post[] {
  const { category, sportId, keyword = '', cityCode = '', seed = '' } = wish;
  const words = keyword.toLowerCase().split(/[\s#＃]+/);
  const isAway = (post: Post) =>
    Number(cityCode !== '' && post.cityCode !== '' && post.cityCode !== cityCode);
  return posts
    .where(
      (post) =>
        isPublished(post) &&
        mayRead(viewerId, post) &&
        (!category || post.category === category || tabOf(post) === category) &&
        (!sportId || post.sportId === sportId) &&
        words.every((word) => wordsOf(post).includes(word)),
    )
    .map((post) => ({ post, rank: rankOf(post, seed) }))
    .sort((a, b) => isAway(a.post) - isAway(b.post) || b.rank - a.rank)
    .map(({ post }) => post);
}

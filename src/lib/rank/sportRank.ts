import type { Like } from '@/lib/community/likes';
import { joined } from '@/lib/format/text';

import type { SportRankBoard, SportRankItem } from './types';

/** What the points were given for. */
export const activities = (row: SportRankItem) =>
  joined([
    row.courseCount > 0 && `${row.courseCount} 节课`,
    row.spaceCount > 0 && `${row.spaceCount} 次订场`,
    row.groupPlayCount > 0 && `${row.groupPlayCount} 场球局`,
    row.tournamentCount > 0 && `${row.tournamentCount} 场比赛`,
  ]) || '还没有记录';

export const withLike = (board: SportRankBoard, memberId: number, like: Like): SportRankBoard => ({
  ...board,
  items: board.items.map((row) =>
    row.memberId === memberId ? { ...row, likedByMe: like.liked, likeCount: like.likeCount } : row,
  ),
});

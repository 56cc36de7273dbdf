import type { Like } from '@/lib/community/likes';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { isRecord, num, record, records, text, type Raw } from '@/lib/read/fields';

import type { SportRankBoard, SportRankItem, SportRankPeriod } from './types';

const mapItem = (raw: Raw): SportRankItem => ({
  rank: num(raw.rank),
  memberId: num(raw.member_id),
  nickname: text(raw.nickname, '球友'),
  avatar: text(raw.avatar),
  score: num(raw.score),
  activeDays: num(raw.active_days),
  courseCount: num(raw.course_count),
  spaceCount: num(raw.space_count),
  groupPlayCount: num(raw.group_play_count),
  tournamentCount: num(raw.tournament_count),
  likeCount: num(raw.like_count),
  likedByMe: Boolean(raw.liked_by_me),
  isMe: Boolean(raw.is_me),
});

export async function getSportRank(periodType: SportRankPeriod = 'week'): Promise<SportRankBoard> {
  const reply = record(await http.get(`/v1/platform/sport-rank${qs({ period_type: periodType })}`));
  return {
    period: text(reply.period),
    periodType: reply.period_type === 'month' ? 'month' : 'week',
    periodText: text(reply.period_text),
    items: records(reply.items).map(mapItem),
    me: isRecord(reply.me) ? mapItem(reply.me) : null,
  };
}

export async function toggleSportRankLike(
  memberId: number,
  period: string,
  periodType: SportRankPeriod,
): Promise<Like> {
  const body = { period, period_type: periodType };
  const reply = record(
    await http.post(`/v1/platform/sport-rank/${memberId}/like`, body, { repeatable: 'by hand' }),
  );
  return { liked: Boolean(reply.liked), likeCount: num(reply.like_count) };
}

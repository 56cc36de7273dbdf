import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { errorText } from '@/lib/load/errorText';
import { num, record, records, text, texts, type Raw } from '@/lib/read/fields';

import type { Talent } from './talents';

export const MOST_TALENTS = 100;

function normalizeTalent(raw: Raw): Talent {
  const isStar = text(raw.identity_type, text(raw.role_type)) === 'star';
  const intro = text(raw.intro);
  return {
    id: num(raw.id ?? raw.talent_id),
    memberId: num(raw.member_id ?? raw.user_id),
    name: text(raw.name ?? raw.nickname, '达人'),
    avatar: text(raw.avatar),
    identityType: isStar ? 'star' : 'talent',
    identityLabel: text(raw.identity_label, isStar ? '认证明星' : '认证达人'),
    roleTitle: text(raw.role_title, '运动达人'),
    cityName: text(raw.city_name),
    cityCode: text(raw.city_code),
    locationName: text(raw.location_name),
    sports: texts(raw.sports),
    tags: texts(raw.tags),
    followerCount: num(raw.follower_count),
    postCount: num(raw.post_count),
    likeCount: num(raw.like_count),
    intro,
    detailedIntro: text(raw.detailed_intro, intro),
    verifiedReason: text(raw.verified_reason, isStar ? '平台认证公众人物' : '平台认证运动内容创作者'),
  };
}

// Both screens show a failure's words as their title.
function worded(error: unknown): never {
  throw new Error(errorText(error, '达人数据加载失败'), { cause: error });
}

/** One that comes without any id is listed with the id 0: it has no profile to open. */
export async function listTalents(): Promise<Talent[]> {
  const query = qs({ page: 1, page_size: MOST_TALENTS });
  const reply = record(await http.get(`/v1/platform/community/talents${query}`).catch(worded));
  return records(reply.items)
    .filter((raw) => num(raw.id ?? raw.talent_id, 1) > 0)
    .map(normalizeTalent);
}

export async function getTalent(id: number): Promise<Talent | null> {
  const reply = await http.get(`/v1/platform/community/talents/${id}`).catch(worded);
  return reply ? normalizeTalent(record(reply)) : null;
}

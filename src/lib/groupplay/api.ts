import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { record } from '@/lib/read/fields';
import { getStadiumReply } from '@/lib/venue/api';
import { filled, matchFields, postSearch, type SearchPage } from '@/lib/venue/search';

import { parseGroupPlayDetail, parseGroupPlayListing, playOf } from './parse';
import type { GroupPlayDetail, GroupPlayListing, GroupPlaySearchQuery } from './types';

export async function getGroupPlayDetail(playId: number, stadiumId: number): Promise<GroupPlayDetail> {
  const reply = record(await http.get(`/v1/platform/group_play/${playId}${qs({ stadium_id: stadiumId })}`));
  if (!playOf(reply).play_id) throw new Error('球局不存在或暂不可查看');
  const stadium = await getStadiumReply(stadiumId).catch(() => null);
  return parseGroupPlayDetail(reply, stadium, playId);
}

export function searchGroupPlays(query: GroupPlaySearchQuery): Promise<SearchPage<GroupPlayListing>> {
  const fields = { ...matchFields(query), ...filled({ people_count: query.peopleCount, mode: query.mode }) };
  return postSearch('/v1/platform/group_play/search', fields, parseGroupPlayListing, query.page);
}

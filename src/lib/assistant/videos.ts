import { getCommunityFeed } from '@/lib/community/api';
import { firstChars, joined } from '@/lib/format/text';
import { strictFlag, trimmedText, type Raw } from '@/lib/read/fields';
import { sportName } from '@/lib/sports/catalogue';

import { readSport, refuse } from './readSearch';
import { CARDS, theirs } from './results';
import type { Found } from './types';

const TITLE_LENGTH = 18;

/** What members have posted in the app. */
export async function findVideos(args: Raw): Promise<Found> {
  const keyword = trimmedText(args.keyword) || refuse('keyword 要填想看的技术或话题');
  const sportTypeId = readSport(args.sport);
  const sport = sportName(sportTypeId);
  const videoOnly = strictFlag(args.video_only);

  const { posts } = await getCommunityFeed({ tab: 'recommend', keyword, sportTypeId, page: 1, pageSize: 20 });
  const ofSport = posts.filter((post) => !sportTypeId || post.sportTypeId === sportTypeId);
  const items = ofSport.filter(({ videoUrl }) => !videoOnly || videoUrl).slice(0, CARDS);
  const thing = `关于「${keyword}」的${sport}${videoOnly ? '视频' : '内容'}`;
  if (items.length === 0) {
    const others = ofSport.length > 0 ? `，有 ${ofSport.length} 条图文` : '';
    return { group: null, summary: `球友们还没有发过${thing}${others}`, notes: [], cards: [] };
  }
  return {
    group: { kind: 'posts', items },
    summary: `找到 ${items.length} 条${thing}`,
    notes: [],
    cards: items.map((post) =>
      joined([
        theirs(post.title || firstChars(post.content, TITLE_LENGTH)),
        post.videoUrl ? '视频' : '图文',
        theirs(post.authorName),
      ]),
    ),
  };
}

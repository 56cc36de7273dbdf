import { firstChars, joined, oneLine } from '@/lib/format/text';
import { APP_NAME, APP_STORE_URL } from '@/lib/legal/about';

import * as links from './links';
import { presentShare } from './presentShare';

type Id = links.ShareId;
type MaybeText = string | null;

interface Covered {
  coverUrl?: MaybeText;
}

const asTitle = (text: string) => firstChars(text, 50);
const asDescription = (text: string) => firstChars(text, 80);

export function sharePost(post: Covered & { postId: Id; title?: MaybeText; content?: MaybeText }): void {
  presentShare({
    url: links.postShareUrl(post.postId),
    title: asTitle(oneLine(post.title) || oneLine(post.content) || '运动笔记'),
    description: asDescription(oneLine(post.content)) || undefined,
    coverUrl: post.coverUrl,
    miniPath: links.postMiniPath(post.postId),
  });
}

export function shareStadium(stadiumId: Id, name?: MaybeText, coverUrl?: MaybeText): void {
  presentShare({
    url: links.venueShareUrl(stadiumId),
    title: asTitle(name || '运动场馆'),
    description: '查看场馆环境、课程、约球和可预约场地',
    coverUrl,
    miniPath: links.venueMiniPath(stadiumId),
  });
}

export function shareClub(
  club: Covered & { clubId: Id; name?: MaybeText; intro?: MaybeText; stadiumCount?: number },
): void {
  const { stadiumCount = 0 } = club;
  const overview =
    stadiumCount > 0
      ? `旗下 ${stadiumCount} 家场馆，查看门店、课程和可预约时段`
      : '查看俱乐部旗下场馆、课程和可预约时段';
  presentShare({
    url: links.clubShareUrl(club.clubId),
    title: asTitle(club.name || '运动俱乐部'),
    description: asDescription(oneLine(club.intro) || overview),
    coverUrl: club.coverUrl,
    miniPath: links.clubMiniPath(club.clubId),
  });
}

export function shareGroupPlay(play: Covered & { playId: Id; stadiumId: Id; title?: MaybeText }): void {
  presentShare({
    url: links.groupPlayShareUrl(play.playId, play.stadiumId),
    title: asTitle(play.title || '球局'),
    description: '查看球局时间、场馆、费用和报名进度',
    coverUrl: play.coverUrl,
    miniPath: links.groupPlayMiniPath(play.playId, play.stadiumId),
  });
}

export function shareUserGroupPlay(
  play: Covered & { playId: Id; title?: MaybeText; info?: MaybeText },
): void {
  presentShare({
    url: links.userGroupPlayShareUrl(play.playId),
    title: asTitle(play.title || '一起来打球'),
    description: play.info || '查看球局时间、地点、费用和报名进度，先到先得',
    coverUrl: play.coverUrl,
    miniPath: links.userGroupPlayMiniPath(play.playId),
  });
}

export function shareCourse(
  course: Covered & { scheduleId: Id; stadiumId: Id; stadiumName?: MaybeText; title?: MaybeText },
): void {
  presentShare({
    url: links.courseShareUrl(course.scheduleId, course.stadiumId),
    title: asTitle(course.title || '培训课程'),
    description: '查看课程时间、地点、教练和报名信息',
    coverUrl: course.coverUrl,
    miniPath: links.courseMiniPath(course.scheduleId, course.stadiumId, course.stadiumName),
  });
}

function bookingTexts(tab?: string) {
  if (tab === 'course') return { label: '课程预约', description: '查看课程与可报名时段，在线约课' };
  if (tab === 'play') return { label: '球局预约', description: '查看可加入的球局，一起来打球' };
  return { label: '场地预约', description: '查看可预订场地与时段，在线订场' };
}

export function shareBooking(booking: Covered & { stadiumId: Id; name?: MaybeText; tab?: string }): void {
  const { label, description } = bookingTexts(booking.tab);
  presentShare({
    url: links.venueShareUrl(booking.stadiumId),
    title: `${firstChars(booking.name || '运动场馆', 40)} · ${label}`,
    description,
    coverUrl: booking.coverUrl,
    miniPath: links.bookingMiniPath(booking.stadiumId, booking.tab),
  });
}

export function shareTournament(
  tournament: Covered & { tournamentId: Id; title?: MaybeText; dateText?: MaybeText; address?: MaybeText },
): void {
  const facts = joined([tournament.dateText, tournament.address]);
  presentShare({
    url: links.tournamentShareUrl(tournament.tournamentId),
    title: asTitle(tournament.title || '赛事'),
    description: asDescription(facts) || '查看赛事时间、地点、比赛项目与报名方式',
    coverUrl: tournament.coverUrl,
  });
}

export function shareApp(): void {
  presentShare({
    url: APP_STORE_URL,
    title: `${APP_NAME} - 约球、约课、找球友`,
    description: '用 AI 帮你约球、约课、约教练、订场地，一起来运动吧！',
  });
}

export function shareMotionFeature(): void {
  presentShare({
    url: links.motionIntroShareUrl(),
    title: 'QuennelMyrrow AI 动作分析',
    description: '传一段训练视频，AI 逐项打分并给训练建议。网球羽毛球、中考体育、体育舞蹈都能测。',
  });
}

export function shareMotionProgress(
  progress: Covered & { profileId: Id; profileName: string; first: number; last: number; count: number },
): void {
  const { first, last } = progress;
  // Scores may have decimals, and 72.3 - 60.1 is not 12.2.
  const points = Number(Math.abs(last - first).toFixed(2));
  const change = last === first ? '持平' : `${last > first ? '涨了' : '降了'} ${points} 分`;
  presentShare({
    url: links.motionProgressShareUrl(progress.profileId),
    title: `${progress.profileName} 的进步：${first} → ${last} 分`,
    description: `最近 ${progress.count} 次分析，综合分${change}，每一项的变化都在里面。`,
    coverUrl: progress.coverUrl,
  });
}

export function shareMotionAnalysis(
  analysis: Covered & { analysisId: Id; shotLabel: string; overall: number; summary?: MaybeText },
): void {
  presentShare({
    url: links.motionShareUrl(analysis.analysisId),
    title: `我的${analysis.shotLabel}动作 AI 评分 ${analysis.overall} 分`,
    description: asDescription(oneLine(analysis.summary) || '上传一段挥拍视频，AI 逐项打分并给训练建议。'),
    coverUrl: analysis.coverUrl,
  });
}

// What the tools tell the model: what was found, and how to put it to the member.

const NAMED = 3;

export const firstNames = <T>(items: readonly T[], nameOf: (item: T) => string) =>
  items.slice(0, NAMED).map(nameOf).join('、');

export const nothingFound = (thing: string, keyword = '') =>
  keyword
    ? `已经在 App 内查过了，没有找到和「${keyword}」相关的${thing}（可能是名字不对，或 TA 近期没有排课）。请如实告诉用户没查到这个名字，可以让用户确认下名字，或改为按运动项目/城市再找一次。`
    : `没有找到符合条件的${thing}。建议放宽时间或城市再试。`;

export const nothingNear = (thing: string, near: string) =>
  `已经按「${near}」的坐标在附近查过了，这个时段没有可约的${thing}。` +
  `请如实告诉用户「${near}附近这个时段没有」，并主动提议换个时段或放宽到全城再找一次，` +
  `不要把全城结果当成「${near}附近」的推荐给他——那会让用户跑错地方。`;

export const nothingOfSport = (thing: string, sport: string, keyword: string) =>
  `站内没有「${sport}」的${thing}（关键词：${keyword}）。` +
  `请如实告诉用户站内暂时还没有${sport}这块的内容——站内内容目前以网球为主。` +
  `不要把别的项目的内容当成他要的推给他，也不要编造。可以问他要不要看看别的项目，` +
  `或者改成帮他找${sport}的课程/场地/球友。`;

export function locationNote(near: string, titleOnMap?: string): string {
  if (!near) return '';
  return titleOnMap && titleOnMap !== near
    ? `（用户说的「${near}」已按地图上的「${titleOnMap}」定位，回复时说明你是按这个位置找的）`
    : `（已按「${near}」就近查找，回复时说明一下）`;
}

export const TAP_TO_BOOK = '（点卡片可直接选好时段下单）';

export const NOT_ONLINE =
  '。⚠️ 这些场馆还没接入我们的在线预订，只能查看地址和电话、自己联系，回复时必须说清楚这一点，别让用户以为点进去就能订。';

export const NO_FREE_COURT =
  '。⚠️ 这些场馆在这个时段没有可以在线预订的空场，回复时必须说清楚这一点，并提议换个日期或时段。';

export const notOpenYet = (days: number) =>
  `。⚠️ 这个日期还没开放预订，最多能提前 ${days} 天（含当天）订场，回复时必须说清楚这一点，并提议换个近一点的日期。`;

export const READY_TO_CREATE = '已准备好发起球局的入口，请用户点击「去发起球局」填写时间/人数/费用并发布。';

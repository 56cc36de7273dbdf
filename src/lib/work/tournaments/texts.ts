/*
 * Builds the sentences and short labels that the tournament screens show. The functions take
 * parsed tournaments, entries, counts or forms and return text without changing anything. Times
 * and the sign-up close come from the form module, so the wording agrees with what is validated
 * and sent. Where entry counts can be null, the list has not loaded, and the texts then assume
 * that there may be entries and paid fees.
 */
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import { formatCents } from '@/lib/work/kit/money';

import {
  beijingText,
  endTimeLabel,
  formSignupInstant,
  lengthInHours,
  levelLabel,
  patchLabels,
  startOf,
  type LevelRange,
  type PublishForm,
  type TournamentForm,
  type TournamentPatch,
} from './form';
import type { EntryCounts, TournamentTab } from './rules';
import {
  DOUBLES,
  STATUS,
  type BoardKind,
  type LeaderboardEntry,
  type WorkTournament,
  type WorkTournamentEntry,
} from './types';

/**
 * An empty or unreadable instant gives an empty text.
 */
export const timeText = (instant: string) => (Number.isNaN(Date.parse(instant)) ? '' : dateTimeText(instant));

export const feeText = (cents: number) => (cents > 0 ? formatCents(cents) : '免费');

export const drawText = (drawSize: number) => (drawSize ? `${formatNumber(drawSize)} 签位` : '');

export const categoryText = (category: number) => (category === DOUBLES ? '双打' : '单打');

/**
 * Ends of 0 are left out: 25 and 35 give "2.5 – 3.5", and 30 with 0 gives just "3.0".
 */
export const levelsText = (...ends: number[]) => ends.filter(Boolean).map(levelLabel).join(' – ') || '不限';

/** Empty without a limit. */
export function levelLimitText({ levelMin, levelMax }: LevelRange): string {
  // Needs both ends, unlike levelsText, which also shows a single one.
  if (!levelMin || !levelMax) return '';
  return levelMin === levelMax
    ? `只限 ${levelLabel(levelMin)} 级`
    : `限 ${levelLabel(levelMin)} ~ ${levelLabel(levelMax)} 级`;
}

/**
 * The end is passed in and not read from the tournament, so a caller that leaves it out gets the
 * date and start alone. A tournament without a match date shows its configured date range instead.
 */
export function whenText({ matchDate, startTime, config }: WorkTournament, end = ''): string {
  if (!matchDate) return joined([config.startDate, config.endDate], ' ~ ');
  return joined([joined([matchDate, startTime], ' '), end], '–');
}

export const kindLine = (tournament: WorkTournament) =>
  joined([tournament.isTeam ? '团队赛' : '个人赛', tournament.config.sport, whenText(tournament)]);

/**
 * A draw size of 0 gives an empty text, which lets the configured maximum take over.
 */
export const placesText = ({ drawSize, config: { maxEntries } }: WorkTournament) =>
  drawText(drawSize) || (maxEntries ? `最多 ${formatNumber(maxEntries)} 组` : '');

/**
 * The hints have an order: a chosen date range comes first, then cancelled tournaments under
 * another tab, then publishing.
 */
export function noTournamentsTexts(
  tab: TournamentTab,
  hasRange: boolean,
  cancelled: number,
  publishes: boolean,
) {
  const title = `${hasRange ? '所选日期' : ''}暂无${tab.key === 'all' ? '' : tab.label}赛事`;
  if (hasRange) return { title, text: '点「全部日期」可以查看其他日期的赛事' };
  if (cancelled > 0 && tab.key !== 'canceled') {
    return { title, text: `另有 ${formatNumber(cancelled)} 场已取消的赛事，切到「已取消」可以查看` };
  }
  return {
    title,
    text: publishes ? '点击右上角“发布比赛”创建赛事' : '当前账号可查看赛事，发布比赛需管理员授权',
  };
}

export const entryNameText = ({ memberName, partnerName }: WorkTournamentEntry) =>
  joined([memberName, partnerName], ' / ');

export const entryPhoneText = ({ contactPhone, partnerPhone }: WorkTournamentEntry) =>
  joined([contactPhone, partnerPhone && `搭档 ${partnerPhone}`]);

/**
 * With 6 entries, 4 of them valid, and a draw of 4, it reads 4 / 4 and mentions 2 others. That
 * remainder includes the cancelled entries, because all counts them too.
 */
export function entriesHint({ drawSize, config }: WorkTournament, { all, valid }: EntryCounts): string {
  const places = drawSize || config.maxEntries;
  return joined([
    `有效报名 ${valid}${places ? ` / ${places}` : ''}`,
    all > valid && `另有 ${all - valid} 条待支付 / 弃赛 / 替补 / 取消`,
  ]);
}

export const refundReminder = (paid: number) =>
  `比赛已取消，还有 ${formatNumber(paid)} 条已付报名费没有退。取消比赛不会自动退款，需要逐笔为选手办理。`;

/**
 * Counts that are not loaded must not read like zero entries, so null gets a warning about refunds
 * of its own.
 */
function consequencesOfCancelling(counts: EntryCounts | null): (string | false)[] {
  if (!counts) {
    return [
      '报名名单没有加载出来。如果已有人报名：系统不会自动取消这些报名，已收的报名费也不会自动退回，需要逐笔为选手办理退款。',
    ];
  }
  // Uses the live count, so entries that were cancelled earlier do not appear in the warning.
  const { live, paid, unpaid } = counts;
  if (live === 0) return ['目前没有人报名。'];
  return [
    paid > 0
      ? `当前有 ${formatNumber(live)} 条报名，其中 ${formatNumber(paid)} 条已付报名费。系统只把比赛标记为已取消：这些报名不会自动取消，已收的报名费也不会自动退回，需要逐笔为选手办理退款（退款成功后该报名自动取消）。`
      : `当前有 ${formatNumber(live)} 条报名，系统只把比赛标记为已取消，不会自动取消这些报名。`,
    unpaid > 0 && `其中 ${formatNumber(unpaid)} 条还没付款，取消后不能再支付。`,
    '请自行通知已报名的选手。',
  ];
}

/** Null counts: the entries have not loaded. */
export const cancelConfirmText = (name: string, counts: EntryCounts | null) =>
  joined(
    [`确定取消「${name}」？取消后立即停止报名，且无法恢复。`, ...consequencesOfCancelling(counts)],
    '\n\n',
  );

export const feesLeftText = (paid: number) =>
  paid > 0 ? `还有 ${formatNumber(paid)} 条已付报名费没有退，请尽快逐笔办理退款。` : '';

/**
 * Meant for a tournament that tournamentEditable refuses. The last text is what remains when it is
 * open and ungrouped, which means its match date or start time is missing.
 */
export function notEditableText({ status, groupedAt }: WorkTournament): string {
  if (status !== STATUS.open) return '只有报名中的比赛可以编辑；进行中、已结算、已取消的比赛不能再改。';
  return groupedAt ? '比赛已经分组，不能再改。' : '这场比赛不是用「发布比赛」创建的，请到网页后台维护。';
}

export function lockedReason(liveCount: number | null): string {
  const lead =
    liveCount === null
      ? '报名名单没有加载出来，先按已有人报名处理'
      : `已有 ${formatNumber(liveCount)} 人报名`;
  return `${lead}：比赛日期和时间、报名费、单打 / 双打、参赛级别、签位不能再改，这些直接影响已经报名或付款的选手。确实要调整，请取消比赛后重新发布。`;
}

export function editConfirmLines(liveCount: number | null, patch: TournamentPatch): string[] {
  const lead =
    liveCount === null ? '这场比赛可能已有人报名' : `这场比赛已有 ${formatNumber(liveCount)} 人报名`;
  return [
    `${lead}。本次修改：${patchLabels(patch).join('、')}。`,
    '保存后，选手打开比赛看到的是修改后的内容；已经报名的选手同时还能查看自己报名时的赛事信息和规程，并会看到「赛事信息在你报名后有更新」的提示。',
    '这次修改不会改写他们报名时同意的内容。',
    '系统不会自动通知选手，请自行告知已报名的选手。',
  ];
}

/**
 * An end of 23:59 is shown as 24:00 and counted as a full hour, so 19:00 to 23:59 reads as 5
 * hours.
 */
export const hoursHint = (form: PublishForm) =>
  `比赛时间 ${form.startTime} ~ ${endTimeLabel(form.endTime)}，共 ${lengthInHours(form)} 小时；报名开赛前 6 小时截止，前 1 小时自动分组`;

/**
 * Reports whether the chosen close has already passed, along with the line to show. Without a
 * stored close the instant is NaN, so isPast is false and the text says that none was set.
 */
export function signupCloseLine(tournament: WorkTournament, form: TournamentForm, now: number) {
  const close = formSignupInstant(tournament, form);
  const start = beijingText(startOf(form));
  const isPast = close <= now;
  const closing = Number.isFinite(close)
    ? `报名截止于 ${beijingText(close)}（北京时间）${isPast ? '，这个时间已经过了，保存后立即停止报名' : ''}`
    : '原来没有设报名截止时间';
  return {
    isPast,
    text: joined([closing, start && `开赛 ${start}，开赛前 1 小时自动分组，分组后不能再改。`], '；'),
  };
}

/**
 * All four lines are built and the kind picks one, so a new BoardKind needs a line here.
 */
export function boardLine(kind: BoardKind, entry: LeaderboardEntry): string {
  const { points, played, winRate, gain, matches, wins, lessons, hours } = entry;
  const level = entry.level || '未定级';
  // A loss already carries its minus sign; just a gain needs the plus added.
  return {
    overall: `${level} · 积分 ${points} · ${formatNumber(played)} 场 · 胜率 ${winRate}%`,
    improve: `${level} · 本月 ${gain > 0 ? '+' : ''}${gain}`,
    active: `${formatNumber(matches)} 场 · 胜 ${wins} · 胜率 ${winRate}%`,
    practice: `${formatNumber(lessons)} 次 · ${formatNumber(hours)} 小时`,
  }[kind];
}

// How full courts, lessons, plays and tournaments are, in words. The backend counts and rates; rates are percentages.
import { clamp } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { num, numberOrNull, recordOrNull, records, text, type Raw } from '@/lib/read/fields';

/**
 * Courts count free slots as idle and the other sections count free places as vacancy. Both become
 * `free`, so storeHint can serve either.
 */
const parseStores = (raw: Raw, count: 'idle' | 'vacancy') =>
  records(raw.stadiums).map((store) => ({ name: text(store.name), free: num(store[count]) }));

/** In slots of one court. Locked ones are neither used nor idle. */
const parseCourtTime = (raw: Raw) => ({
  total: num(raw.total),
  used: num(raw.used),
  idle: num(raw.idle),
  open: num(raw.open),
  expired: num(raw.expired),
  booked: num(raw.booked) + num(raw.pending),
  course: num(raw.course),
  play: num(raw.play),
  locked: num(raw.locked),
  rate: numberOrNull(raw.rate),
  stadiums: parseStores(raw, 'idle'),
});

/**
 * Courses, plays and tournaments share this shape; what differs between them is the wording in
 * WORDING.
 */
const parseCapacity = (raw: Raw) => ({
  sessions: num(raw.sessions),
  upcomingSessions: num(raw.upcomingSessions),
  upcomingVacancy: num(raw.upcomingVacancy),
  fullSessions: num(raw.fullSessions),
  /** 0 when places are unlimited. */
  quota: num(raw.quota),
  enrolled: num(raw.enrolled),
  vacancy: num(raw.vacancy),
  rate: numberOrNull(raw.rate),
  stadiums: parseStores(raw, 'vacancy'),
});

/**
 * A section that is null here gives no line in efficiencyLines.
 */
export const parseEfficiencyReport = (raw: Raw) => ({
  space: recordOrNull(raw.space, parseCourtTime),
  course: recordOrNull(raw.course, parseCapacity),
  play: recordOrNull(raw.play, parseCapacity),
  tournament: recordOrNull(raw.tournament, parseCapacity),
});

export type EfficiencyReport = ReturnType<typeof parseEfficiencyReport>;

/**
 * One card of the report, ready to show. The keys match those of EFFICIENCY_MENU_KEY, so a line's
 * key also finds its function there.
 */
export interface EfficiencyLine {
  key: keyof EfficiencyReport;
  title: string;
  rateLabel: string;
  rate: number | null;
  tone: 'good' | 'normal' | 'low';
  headline: string;
  notes: string[];
  /**
   * Undefined with fewer than two stores, or when no store has anything free.
   */
  stadiumHint?: string;
}

/** The function in which staff sell what a line counts. */
export const EFFICIENCY_MENU_KEY = {
  space: 'spaces',
  course: 'schedules',
  play: 'plays',
  tournament: 'tournaments',
} as const;

// prettier-ignore
const WORDING = {
  course: { title: '课程', rateLabel: '满班率', count: '开课', unit: '节', seat: '人', upcoming: '还没上的', verb: '招', full: '满班' },
  play: { title: '约球', rateLabel: '满员率', count: '开局', unit: '场', seat: '人', upcoming: '还没开始的', verb: '报', full: '满员' },
  tournament: { title: '赛事', rateLabel: '报名率', count: '比赛', unit: '场', seat: '个签位', upcoming: '报名中的', verb: '报', full: '报满' },
};

export function efficiencyTone(rate: number | null): EfficiencyLine['tone'] {
  // Must come before the comparisons: null counts as 0 in them, so a missing rate would be called
  // low.
  if (rate === null) return 'normal';
  if (rate >= 70) return 'good';
  return rate >= 40 ? 'normal' : 'low';
}

/**
 * Rounds first and then limits: 39.9 fills 40, 130 fills 100 and -5 fills 0. A rate that is null,
 * NaN or infinite leaves the bar empty.
 */
export const efficiencyBarWidth = (rate: number | null) =>
  rate !== null && Number.isFinite(rate) ? clamp(Math.round(rate), 0, 100) : 0;

/**
 * Lets callers write `count > 0 && words` for each note. A failed condition leaves false, which is
 * dropped here, and the order of the rest is kept.
 */
const said = (...notes: (string | false)[]) => notes.filter((note) => note !== false);

function storeHint(stores: ReturnType<typeof parseStores>, lead: string, unit: string) {
  // filter makes a new array, so the sort does not reorder the report's own stores. Stores with
  // equal counts keep the report's order: 5, 9, 9 for A, B, C names B and then C.
  const emptiest = stores
    .filter(({ free }) => free > 0)
    .sort((a, b) => b.free - a.free)
    .slice(0, 2)
    .map(({ name, free }) => `${name} ${free} ${unit}`);
  // The length counts all stores, full ones too: with two stores of which one has room, that one
  // is named. A single store gets no hint, as the headline already gives its figure.
  return stores.length > 1 && emptiest.length > 0 ? lead + emptiest.join('、') : undefined;
}

function courtLine(space: EfficiencyReport['space']): EfficiencyLine | null {
  // Without any slots there is nothing to rate, so the whole line is left out instead of showing
  // zeros.
  if (!space || space.total <= 0) return null;
  const { used, idle, open, expired, booked, course, play, locked, rate } = space;
  // The split is shown from two uses on, because a single use would repeat the headline. With
  // booked 1, pending 2 and course 2, it reads 订场 3、课程 2, as parseCourtTime has already added
  // pending to booked.
  const uses = said(
    booked > 0 && `订场 ${booked}`,
    course > 0 && `课程 ${course}`,
    play > 0 && `约球 ${play}`,
  );
  return {
    key: 'space',
    title: '场地',
    rateLabel: '使用率',
    rate,
    tone: efficiencyTone(rate),
    headline: `已用 ${used} 段 · 闲置 ${idle} 段`,
    notes: said(
      open > 0 && `还能订 ${open} 段`,
      expired > 0 && `已过期没人订 ${expired} 段`,
      uses.length > 1 && `已用里：${uses.join('、')}`,
      locked > 0 && `另有锁场 ${locked} 段，不算使用也不算闲置`,
    ),
    stadiumHint: storeHint(space.stadiums, '空场最多：', '段'),
  };
}

/**
 * Builds the line for a course, play or tournament section; null when it has no sessions. A quota
 * above 0 shows enrolled against quota with the vacancy, and a quota of 0 shows the enrolled
 * number as unlimited.
 */
function capacityLine(
  key: keyof typeof WORDING,
  section: EfficiencyReport['course'],
  { title, rateLabel, count, unit, seat, upcoming, verb, full }: typeof WORDING.course,
): EfficiencyLine | null {
  if (!section || section.sessions <= 0) return null;
  const { sessions, upcomingSessions, upcomingVacancy, fullSessions, quota, enrolled, vacancy, rate } =
    section;
  // Finishes the note about upcoming sessions and is used just there: 2 upcoming lessons with 5
  // places read 还没上的 2 节还能招 5 人. With no upcoming sessions it is dropped along with that note.
  const room = upcomingVacancy > 0 ? `还能${verb} ${upcomingVacancy} ${seat}` : '都报满了';
  return {
    key,
    title,
    rateLabel,
    rate,
    tone: efficiencyTone(rate),
    headline: joined([
      `${count} ${sessions} ${unit}`,
      quota > 0
        ? `报名 ${enrolled} / ${quota} ${seat} · 空余 ${vacancy}`
        : `报名 ${enrolled} ${seat}（不限名额）`,
    ]),
    notes: said(
      upcomingSessions > 0 && `${upcoming} ${upcomingSessions} ${unit}${room}`,
      fullSessions > 0 && `${full} ${fullSessions} ${unit}`,
    ),
    stadiumHint: storeHint(section.stadiums, '空位最多：', seat),
  };
}

/**
 * Courts come first, then courses, plays and tournaments, whatever order the reply had. Sections
 * without anything to count are left out, so the result may be empty.
 */
export function efficiencyLines(report: EfficiencyReport | null): EfficiencyLine[] {
  if (!report) return [];
  const capacities = (['course', 'play', 'tournament'] as const).map((key) =>
    capacityLine(key, report[key], WORDING[key]),
  );
  return [courtLine(report.space), ...capacities].filter((line) => line !== null);
}

// The form with which a member starts a play.

import { formatCents, toCents, yuan, yuanToCents } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import {
  DAY_MS,
  hhmmToMin,
  localDay,
  localDayClock,
  minToHHMM,
  nextDayAt,
  parseDay,
  shiftDay,
} from '@/lib/format/time';
import { districtToCityCode } from '@/lib/location/cities';
import type { LocationState, PostLocation } from '@/lib/location/types';
import { levelLabel } from '@/lib/profile/labels';
import { num } from '@/lib/read/fields';
import { sportName } from '@/lib/sports/catalogue';

import { generateGroupPlayDraft } from './proposals';
import type { GroupPlayCreateRequest, PlayFeeMode } from './types';

export const PLAYERS = { min: 2, max: 20 };

export const PLAY_GENDER_OPTIONS = ['不限', '男', '女'].map((label, value) => ({ label, value }));

export const FEE_MODE_OPTIONS: readonly { label: string; value: PlayFeeMode }[] = [
  { label: '免费', value: 'free' },
  { label: 'AA均摊', value: 'split' },
  { label: '一口价', value: 'fixed' },
];

export interface GroupCreateForm {
  sportId: number;
  title: string;
  description: string;
  /** How many of the proposed texts have been used. */
  proposals: number;
  date: string;
  start: string;
  end: string;
  deadline: string;
  place: string;
  /** The last pick from the place sheet, even if `place` was edited afterwards. */
  picked: PostLocation | null;
  courtNo: string;
  levelMin: number;
  levelMax: number;
  gender: number;
  tags: string;
  maxPlayers: number;
  minPlayers: number;
  participates: boolean;
  recruits: boolean;
  feeMode: PlayFeeMode;
  /** Yuan as typed: the whole cost when it is split, else a person's price. */
  fee: string;
}

type Change = Partial<GroupCreateForm>;
type Whereabouts = Pick<LocationState, 'city' | 'cityCode'>;

const GAME_MINUTES = 120;
const HALF_HOUR = 30;
const LATEST_END = 23 * 60 + HALF_HOUR;

const endAfter = (startMin: number) => minToHHMM(Math.min(startMin + GAME_MINUTES, LATEST_END));

export const blankPlay = (): GroupCreateForm => ({
  sportId: 1,
  title: '',
  description: '',
  proposals: 0,
  date: '',
  start: '18:00',
  end: '20:00',
  deadline: '',
  place: '',
  picked: null,
  courtNo: '',
  levelMin: 2,
  levelMax: 5,
  gender: 0,
  tags: '',
  maxPlayers: 4,
  minPlayers: 2,
  participates: true,
  recruits: true,
  feeMode: 'free',
  fee: '',
});

/** Fills in the form with what the member has told the assistant, or chosen in the list. */
export function wishedPlay(
  { sport, date = '', start = '' }: Partial<Record<string, string>>,
  now: Date,
): Change {
  const usual = blankPlay().start;
  const nextHour = minToHHMM(((now.getHours() + 1) % 24) * 60);
  const begin = start || (date === localDay(now) && nextHour > usual ? nextHour : usual);
  const startMin = hhmmToMin(begin);
  // No hour of today is left, or the address is of yesterday. An hour that was asked for keeps its day.
  const isOver = !start && `${date} ${begin}` <= localDayClock(now);
  return {
    ...(sportName(num(sport)) ? { sportId: num(sport) } : {}),
    ...(parseDay(date) && !isOver ? { date } : {}),
    ...(startMin === null ? {} : { start: begin, end: endAfter(startMin) }),
  };
}

/** Players can join until the play begins, by the half-hours that the deadline's picker offers. */
export function usualDeadline({ date, start }: GroupCreateForm): string {
  const startMin = hhmmToMin(start) ?? 0;
  return `${date} ${minToHHMM(startMin - (startMin % HALF_HOUR))}`;
}

/** Without a chosen day, the play is on the first day on which its start still lies ahead. */
export const datedPlay = (form: GroupCreateForm, now: Date): GroupCreateForm => ({
  ...form,
  date: form.date || nextDayAt(form.start, now),
});

/**
 * The deadline moves to another day with the play, and with its start if it was that start. One for a later day was
 * picked before the play's day, and stays.
 */
function movedDeadline(from: GroupCreateForm, to: GroupCreateForm): string {
  const { deadline, date } = from;
  if (deadline === usualDeadline(from)) return usualDeadline(to);
  const day = deadline.slice(0, 10);
  if (day > date) return deadline;
  const days = (Date.parse(to.date) - Date.parse(date)) / DAY_MS;
  return shiftDay(day, days) + deadline.slice(10);
}

/** The bound that was changed stays as it is, and the other one of the pair is adjusted. */
export function changePlay(form: GroupCreateForm, change: Change): GroupCreateForm {
  const next = { ...form, ...change };
  return {
    ...next,
    deadline: change.deadline ?? (form.deadline && movedDeadline(form, next)),
    end: change.start && next.end <= next.start ? endAfter(hhmmToMin(next.start) ?? 0) : next.end,
    levelMin: change.levelMin ?? Math.min(next.levelMin, next.levelMax),
    levelMax: change.levelMax ?? Math.max(next.levelMin, next.levelMax),
    minPlayers: Math.min(next.minPlayers, next.maxPlayers),
  };
}

export function nextProposal({ sportId, levelMin, place, proposals }: GroupCreateForm): Change {
  const words = { sportName: sportName(sportId), level: levelLabel(levelMin), locationName: place };
  const { title, description } = generateGroupPlayDraft(words, proposals);
  return { title, description, proposals: proposals + 1 };
}

const feeCents = ({ fee }: GroupCreateForm) => toCents(num(fee));

export function feeHint(form: GroupCreateForm): string {
  const { feeMode, minPlayers: min, maxPlayers: max } = form;
  const cents = feeCents(form);
  if (feeMode === 'free' || cents <= 0) return '';
  if (feeMode === 'fixed') return `每人固定 ${formatCents(cents)}，人数变化不影响单价。`;
  return `满员 ${max} 人时人均 ${formatCents(cents / max)}；当前先按最低费用预付， 若最终不足 ${max} 人，人均将上升，最低 ${min} 人成局时人均 ${formatCents(cents / min)}。`;
}

export function participationHint({
  participates,
  recruits,
  minPlayers,
  maxPlayers,
}: GroupCreateForm): string {
  const initial = Number(participates);
  return joined(
    [
      participates ? '发起人占 1 个名额' : '发起人不占名额（帮别人组局）',
      `，最低 ${minPlayers} 人成局，还需招募 ${minPlayers - initial} 人成局、满员还需 ${maxPlayers - initial} 人。`,
      recruits && '开启后会优先推荐给附近找局用户。',
    ],
    '',
  );
}

/** The first fault. The backend checks times, counts and amounts. */
export function validatePlay({ title, deadline, feeMode, fee }: GroupCreateForm): string | null {
  if (!title.trim()) return '请填写标题，或点「AI 生成方案」';
  if (feeMode !== 'free' && fee && yuanToCents(fee) === null) return '请填写正确的费用，例如 50 或 12.5';
  return deadline.trim() ? null : '请选择成局截止时间';
}

export function playSummary(form: GroupCreateForm, city: string): { label: string; value: string }[] {
  const amount = yuan(feeCents(form));
  const fee = { free: '免费', split: `AA 均摊，总计 ${amount}`, fixed: `一口价 ${amount}/人` };
  const own = form.participates ? '（含我）' : '（我不参加）';
  return [
    { label: '运动项目', value: sportName(form.sportId) },
    { label: '时间', value: `${form.date} ${form.start}-${form.end}` },
    { label: '地点', value: joined([form.place.trim() || city, form.courtNo.trim()]) },
    { label: '人数', value: `共 ${form.maxPlayers} 人，最低 ${form.minPlayers} 人成局${own}` },
    { label: '费用', value: fee[form.feeMode] },
    { label: '水平', value: `${levelLabel(form.levelMin)} ~ ${levelLabel(form.levelMax)}` },
    { label: '性别', value: ['不限', '限男生', '限女生'][form.gender] ?? '' },
    { label: '报名截止', value: form.deadline.trim() },
    ...(form.recruits ? [{ label: '智能召集', value: '开启，缺人时优先推给附近找局的球友' }] : []),
  ];
}

/** Only a picked place has a position. The member's own position may be their home, so it is never published. */
function placeFields({ place, picked }: GroupCreateForm, here: Whereabouts) {
  const name = place.trim();
  const spot = name === picked?.name.trim() ? picked : null;
  return {
    location_name: name || here.city,
    // A place that was found by the search has the code of its district.
    city_code: (name && districtToCityCode(picked?.cityCode ?? '')) || here.cityCode,
    lat: spot?.lat ?? 0,
    lon: spot?.lon ?? 0,
  };
}

export function playBody(form: GroupCreateForm, here: Whereabouts): GroupPlayCreateRequest {
  const { date, feeMode, participates, recruits } = form;
  const tags = [...form.tags.split(/[,，、\s]+/), sportName(form.sportId), recruits ? '智能召集' : ''];
  return {
    title: form.title.trim(),
    sport_type_id: form.sportId,
    description: form.description.trim(),
    start_at: `${date} ${form.start}`,
    end_at: `${date} ${form.end}`,
    ...placeFields(form, here),
    court_no: form.courtNo.trim() || undefined,
    fee_mode: feeMode,
    pricing_mode: feeMode,
    total_fee_cent: feeMode === 'split' ? feeCents(form) : 0,
    fixed_fee_cent: feeMode === 'fixed' ? feeCents(form) : 0,
    min_players: form.minPlayers,
    max_players: form.maxPlayers,
    organizer_participates: participates,
    creator_participates: participates,
    initial_players: Number(participates),
    fill_enabled: recruits,
    auto_recruit_enabled: recruits,
    level_min: form.levelMin,
    level_max: form.levelMax,
    gender_preference: form.gender,
    deadline_at: form.deadline.trim(),
    tags: [...new Set(tags.filter(Boolean))],
  };
}

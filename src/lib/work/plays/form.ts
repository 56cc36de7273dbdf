/*
 * Keeps a play's form as it is typed and carries it from a blank, a plan or a type to the request
 * body. Changes return a form and leave the given one as it was. `spaceName` and `spaceIds` belong
 * together, so they are changed through the functions here and not one by one. `validatePlayForm`
 * has to return null before `buildPlayBody` is used, because the body converts texts without
 * checking them.
 */
import { centsToPlainInput, yuanToCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { isDigits } from '@/lib/format/text';
import { toggleValue } from '@/lib/format/toggleValue';
import { formatCents } from '@/lib/work/kit/money';

import { PLAY_LOCK_NONE, type PlayPlan, type PlayType } from './types';

/** Counts and prices (in yuan) are as they were typed. */
export interface PlayForm {
  stadiumId: number | null;
  typeId: number | null;
  name: string;
  /** As typed, or the names of the chosen courts. */
  spaceName: string;
  /**
   * Empty when the place is free text that matches no court.
   */
  spaceIds: number[];
  minCount: string;
  maxCount: string;
  confirmTime: number;
  price: string;
  guidePrice: string;
  date: string;
  /**
   * Null until a time is chosen. 0 is a real value, so test for null.
   */
  startMin: number | null;
  endMin: number | null;
  isAlternate: boolean;
  lockMode: number;
}

export interface PlayCourt {
  id: number;
  name: string;
}

type Courts = readonly PlayCourt[];

export const PLAY_CONFIRM_OPTIONS: readonly number[] = [0, 10, 30, 45, 60, 90, 120, 150];

/**
 * Whole and half hours from 60 up are given in hours: 90 reads 1.5小时, while 45 and 100 stay in
 * minutes.
 */
export function playConfirmLabel(minutes: number): string {
  if (minutes === 0) return '不提前确认';
  return minutes >= 60 && minutes % 30 === 0 ? `提前${minutes / 60}小时` : `提前${formatNumber(minutes)}分钟`;
}

/**
 * A value that is not among the options is added, so that a play saved with it still shows it: 20
 * lands between 10 and 30. The spread also keeps the sort away from the shared options.
 */
export const playConfirmChoices = (current: number) =>
  [...new Set([...PLAY_CONFIRM_OPTIONS, current])].sort((a, b) => a - b);

/**
 * Gives null for text that is not a valid amount, which is what the validation looks for. The
 * limit is set as high as whole numbers stay exact.
 */
export const centsOf = (text: string) => yuanToCents(text, { max: Number.MAX_SAFE_INTEGER });

/**
 * A limit of 0 becomes a blank field, which the validation then asks to be filled in.
 */
const limitText = (places: number) => (places ? String(places) : '');

/**
 * Forms built from this share its one array, so `spaceIds` has to be replaced and never changed in
 * place.
 */
const NO_PLACE = { spaceName: '', spaceIds: [] } satisfies Partial<PlayForm>;

export const emptyPlayForm = (stadiumId: number | null, date: string): PlayForm => ({
  stadiumId,
  typeId: null,
  name: '',
  ...NO_PLACE,
  minCount: '1',
  maxCount: '',
  confirmTime: 0,
  price: '',
  guidePrice: '',
  date,
  startMin: null,
  endMin: null,
  isAlternate: false,
  lockMode: PLAY_LOCK_NONE,
});

/**
 * Only the terms that plans and types name alike. Counts and price have different names in the
 * two, so each caller fills them in itself.
 */
const termsOf = (source: PlayPlan | PlayType) => ({
  name: source.name,
  confirmTime: source.confirmTime,
  guidePrice: centsToPlainInput(source.guidePrice),
  isAlternate: source.isAlternate,
  lockMode: source.spaceLockMode,
});

export const playFormFromPlan = (plan: PlayPlan): PlayForm => ({
  ...termsOf(plan),
  stadiumId: plan.stadiumId,
  typeId: plan.playTypeId,
  spaceName: plan.spaceName,
  spaceIds: plan.spaceIds,
  minCount: String(plan.minUseCount),
  maxCount: limitText(plan.totalCount),
  price: centsToPlainInput(plan.price),
  date: plan.date,
  startMin: plan.startMin,
  endMin: plan.endMin,
});

/** Another store has other types and courts, so the type, the courts and the lock are reset. */
export const movePlayForm = (form: PlayForm, stadiumId: number | null): PlayForm =>
  stadiumId === form.stadiumId
    ? form
    : { ...form, ...NO_PLACE, stadiumId, typeId: null, lockMode: PLAY_LOCK_NONE };

/**
 * The move comes first because it may reset the lock, which the type's terms then set. A type
 * bound to no store keeps the form's store and with it the chosen courts. The date and times are
 * not touched.
 */
export const applyPlayType = (form: PlayForm, type: PlayType): PlayForm => ({
  ...movePlayForm(form, type.stadiumId ?? form.stadiumId),
  ...termsOf(type),
  typeId: type.id,
  minCount: String(type.minCount),
  maxCount: limitText(type.maxCount),
  price: centsToPlainInput(type.playPrice),
});

export const isUsableType = ({ status }: PlayType) => status === 1;

export const playTypesFor = (types: readonly PlayType[], stadiumId: number | null) =>
  types.filter((type) => isUsableType(type) && (type.stadiumId === null || type.stadiumId === stadiumId));

export const playTypeLine = ({ minCount, maxCount, playPrice, isAlternate }: PlayType) =>
  `${formatNumber(minCount)} 人成团 · 名额 ${maxCount || '—'} · ${formatCents(playPrice)}/人${isAlternate ? ' · 开启候补' : ''}`;

export const courtsInService = <Court extends { status: number }>(courts: readonly Court[]) =>
  courts.filter(({ status }) => status === 1);

/**
 * The result follows the order of `courts`, not of the ids, and an id that is not among the courts
 * is dropped.
 */
const chosenCourts = (ids: readonly number[], courts: Courts) => courts.filter(({ id }) => ids.includes(id));

/**
 * Ids [9, 4] with the courts 4 "A" and 9 "B" give "A、B", whichever was chosen first.
 */
export const joinSpaceNames = (ids: readonly number[], courts: Courts) =>
  chosenCourts(ids, courts)
    .map(({ name }) => name)
    .join('、');

/**
 * The name is written anew from the ids, so text typed before is replaced, and unchoosing the last
 * court leaves it blank.
 */
export function togglePlaySpace(form: PlayForm, courtId: number, courts: Courts): PlayForm {
  const spaceIds = toggleValue(form.spaceIds, courtId);
  return { ...form, spaceIds, spaceName: joinSpaceNames(spaceIds, courts) };
}

/** Typing a court's exact name chooses it; any other change of the text drops the chosen courts. */
export function typePlaySpaceName(form: PlayForm, spaceName: string, courts: Courts): PlayForm {
  // The joined name of several courts matches no single court, so without this step unchanged text
  // would drop them all.
  if (form.spaceIds.length > 0 && spaceName === joinSpaceNames(form.spaceIds, courts)) {
    return { ...form, spaceName };
  }
  // Spaces around the name are ignored in the search, but the text is kept as typed. If two courts
  // have the same name, the first is chosen.
  const named = courts.find(({ name }) => name === spaceName.trim());
  return { ...form, spaceName, spaceIds: named ? [named.id] : [] };
}

export const locksCourts = ({ lockMode }: PlayForm) => lockMode !== PLAY_LOCK_NONE;

/**
 * Returns the first problem from the top of the form down, or null if it can be sent.
 */
export function validatePlayForm(form: PlayForm, { spacesReady }: { spacesReady: boolean }): string | null {
  const { minCount, maxCount, price, guidePrice, startMin, endMin } = form;
  const name = form.name.trim();
  if (!form.stadiumId) return '请选择门店';
  if (!form.typeId) return '请选择约球类型';
  if (!name) return '请输入约球名称';
  if (name.length < 2) return '约球名称至少两个字';
  if (!minCount.trim()) return '请输入成团人数';
  if (!isDigits(minCount)) return '请填写正确数值';
  if (!maxCount.trim()) return '请输入最大报名人数';
  if (!isDigits(maxCount) || Number(maxCount) === 0) return '请填写正确数值';
  // Compared as numbers, because as text "10" would come before "9".
  if (Number(minCount) > Number(maxCount)) return '成团人数不能大于名额限制';
  if (!price.trim()) return '请输入价格';
  // Tested against null because 0 is a valid price.
  if (centsOf(price) === null) return '销售价格须为非负数，最多两位小数';
  if (!guidePrice.trim()) return '请输入指导价格';
  if (centsOf(guidePrice) === null) return '指导价格须为非负数，最多两位小数';
  if (!/^\d{4}-\d{2}-\d{2}$/.test(form.date)) return '请选择开设日期';
  if (startMin === null || endMin === null) return '请输入开设时间';
  // Both times belong to one date, so a play from 23:00 to 01:00 (1380 to 60) is refused.
  if (endMin <= startMin) return '结束时间必须晚于开始时间';
  const hasCourts = form.spaceIds.length > 0;
  // Without the loaded courts, the chosen ids could not be turned into names and `spaceInfo` would
  // go out empty. A form with neither courts nor a lock need not wait for them.
  if (!spacesReady && (hasCourts || locksCourts(form))) return '场地还没加载完，请稍候或重试';
  return hasCourts || !locksCourts(form) ? null : '锁场需要先选择开设场地';
}

/**
 * The names of chosen courts win, and typed text is used only if there are none. Prices go out in
 * cents, so "12.5" becomes 1250, and the counts become numbers.
 */
export const buildPlayBody = (form: PlayForm, courts: Courts) => ({
  stadiumId: form.stadiumId,
  playTypeId: form.typeId ?? undefined,
  name: form.name.trim(),
  spaceName: joinSpaceNames(form.spaceIds, courts) || form.spaceName.trim(),
  spaceInfo: chosenCourts(form.spaceIds, courts).map(({ id, name }) => ({ id, name })),
  date: form.date,
  startMin: form.startMin,
  endMin: form.endMin,
  price: centsOf(form.price),
  guidePrice: centsOf(form.guidePrice),
  totalCount: Number(form.maxCount),
  minUseCount: Number(form.minCount),
  confirmTime: form.confirmTime,
  spaceLockMode: form.lockMode,
  isAlternate: form.isAlternate,
});

export type PlayBody = ReturnType<typeof buildPlayBody>;

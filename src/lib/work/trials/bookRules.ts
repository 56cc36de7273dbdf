/*
 * Holds the rules of the trial booking form, from its first values to the settlement that is sent.
 * `trialBookDefaults` fills the form, `trialBookPriceCents` turns the price into cents, and
 * `defaultSettleMode` proposes a way to pay from that fee and the user's rights.
 * `validateTrialBook` then gives the first objection or null, after which `trialSettlement` builds
 * the payload. Throughout, a null fee means unreadable text, while 0 is a valid free price. The
 * functions keep no state.
 */
import { centsToPlainInput, yuanToCents } from '@/lib/format/money';
import { isPhone } from '@/lib/session/passwordRules';
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { optionName } from '@/lib/work/kit/options';
import { runsStore } from '@/lib/work/plans/rights';
import type { TeachingPlan } from '@/lib/work/plans/types';
import type { Portal } from '@/lib/workSession/workspaces';

import { staffChoices } from './labels';
import type { SettleMode, StaffOption, TrialSettlement } from './types';

export const VOUCHER_PLATFORMS = ['抖音', '美团', '大众点评', '其他'] as const;

export type VoucherPlatform = (typeof VOUCHER_PLATFORMS)[number];

/**
 * Needs a key for each entry of `VOUCHER_PLATFORMS`, because `trialSettlement` looks the chosen
 * platform up here.
 */
const VERIFICATIONS = { 抖音: 'douyin', 美团: 'meituan', 大众点评: 'dianping', 其他: 'manual' } as const;

/**
 * Holding any one of these is enough; `canCollectTrialFee` does not ask for all of them.
 */
const COLLECTING_CODES = ['finance:order:pay', 'order:confirm', 'finance:access', 'order:access'];

type MaybePlan<Field extends keyof TeachingPlan> = Pick<TeachingPlan, Field> | null;

export const trialBookFields = (portal: Portal | null) => ({
  coach: portal !== 'coach',
  advisor: runsStore(portal),
  occupySeat: runsStore(portal),
});

/**
 * A missing plan gives an empty list, and ids of 0 or less are dropped: [0, 4] becomes [4], which
 * then counts as a single coach.
 */
const coachIdsOf = (plan: MaybePlan<'coachIds'>) => plan?.coachIds.filter((id) => id > 0) ?? [];

export function lessonCoachOptions(
  plan: MaybePlan<'coachIds' | 'coachName'>,
  coaches: readonly StaffOption[],
) {
  // A coach's name comes from the staff list first, then from the plan's joined names, and at last
  // from `staffChoices` as role and id.
  const names = plan?.coachName.split('、') ?? [];
  const own = coachIdsOf(plan).map((id, index) => ({
    id,
    name: optionName(coaches, id) || (names[index] ?? ''),
  }));
  // A plan without coaches offers the whole staff list, so that a coach can still be chosen.
  return staffChoices(own.length > 0 ? own : coaches, '教练');
}

export const yuanTextToCents = (text: string) => yuanToCents(text, { max: Number.MAX_SAFE_INTEGER });

interface Sellers {
  /** Whose customer it is. */
  ownerId?: number | null;
  /** Who books. */
  selfId?: number | null;
  advisorIds: readonly number[];
}

export function trialBookDefaults(
  plan: MaybePlan<'coachIds' | 'experiencePrice'>,
  { ownerId, selfId, advisorIds }: Sellers,
) {
  // Only a sole coach is preselected. With two or more the field starts empty, so the user has to
  // decide. The advisor is the customer's owner, else the person booking, and either counts only
  // when found in `advisorIds`.
  const [coachId = null, second] = coachIdsOf(plan);
  return {
    price: centsToPlainInput(plan?.experiencePrice),
    coachId: second ? null : coachId,
    advisorId: [ownerId, selfId].find((id) => id && advisorIds.includes(id)) ?? null,
    occupySeat: true,
    isSecond: false,
  };
}

interface Pricing {
  isSecond: boolean;
  priceText: string;
}

/** Null for a text that is no price. */
export const trialBookPriceCents = ({
  isSecond,
  priceText,
  schedule,
}: Pricing & { schedule: MaybePlan<'price'> }) =>
  isSecond ? Math.max(0, schedule?.price ?? 0) : yuanTextToCents(priceText);

/** Only the API codes count, also for a configured role. */
export const canCollectTrialFee = (access: MaybeAccess) =>
  !!access && (access.full || COLLECTING_CODES.some((code) => access.apiCodes.includes(code)));

/** Null while it depends on rights or payment options that have not arrived. */
export function defaultSettleMode(
  fee: number | null,
  access: MaybeAccess,
  wechatReady: boolean | undefined,
): SettleMode | null {
  // Comes before the rights check, so a zero or unreadable price gets an answer even while
  // `access` is still null.
  if (fee === null || fee <= 0) return 'free';
  // Someone who may collect gets the store mode at once, without waiting for `wechatReady`.
  if (canCollectTrialFee(access)) return 'store';
  if (!access || wechatReady === undefined) return null;
  return wechatReady ? 'wechat' : 'free';
}

export const coachTrialPhoneError = (phone: string) =>
  isPhone(phone.trim()) ? null : '请输入会员完整的 11 位手机号';

export interface TrialBookForm extends Pricing {
  memberChosen: boolean;
  advisorId: number | null;
  mode: SettleMode;
  paymentTypeId: number | null;
  externalCode: string;
}

export function validateTrialBook(
  form: TrialBookForm,
  context: { fields: { advisor: boolean }; advisorCount: number; schedule: MaybePlan<'price'> },
): string | null {
  // The checks run in a fixed order and only the first failure is shown. The fee is worked out up
  // front, but a missing member is still reported before a bad price.
  const { mode } = form;
  const fee = trialBookPriceCents({ ...form, schedule: context.schedule });
  if (!form.memberChosen) return '请选择会员';
  if (fee === null) return '请输入体验价格';
  // An empty advisor list lifts the requirement, since otherwise the form could never be
  // completed.
  if (context.fields.advisor && context.advisorCount > 0 && !form.advisorId) return '请选择销售顾问';
  if (takesMoney(mode) && fee === 0) {
    // A second booking takes its fee from the schedule, not from the typed text, so the message
    // sends the user to the teaching plan.
    if (form.isSecond) return '这节课还没设置单次原价，二次预约没法收款，请先到教学计划里补上价格';
    return mode === 'store' ? '门店收款要填大于 0 的体验价格' : '微信扫码收款要填大于 0 的体验价格';
  }
  if (mode === 'store' && !form.paymentTypeId) return '请选择收款方式';
  return mode === 'external' && !form.externalCode.trim() ? '请填写平台核对码' : null;
}

const takesMoney = (mode: SettleMode) => mode === 'store' || mode === 'wechat';

/**
 * Vouchers and free trials charge nothing here, whatever the price says: 1990 cents gives 1990 in
 * store mode but 0 in external mode.
 */
export const trialChargeCents = (mode: SettleMode, fee: number | null) => (takesMoney(mode) ? (fee ?? 0) : 0);

interface Settling {
  paymentTypeId: number | null;
  sellerId?: number;
  platform: VoucherPlatform;
  code: string;
}

export function trialSettlement(mode: SettleMode, settling: Settling): TrialSettlement {
  const { paymentTypeId, sellerId, platform, code } = settling;
  if (mode === 'store') {
    // Spreading an undefined or 0 `sellerId` adds no key, so the payload leaves the seller out
    // instead of sending an empty one.
    return { mode, paymentTypeId, ...(sellerId && { sellerId }), received: true };
  }
  if (mode !== 'external') return { mode };
  return {
    mode,
    externalPlatform: platform,
    externalCode: code.trim(),
    verified: platform === '其他',
    externalVerification: VERIFICATIONS[platform],
  };
}

/**
 * The mode is tested first because `verified` is set only on external settlements; its absence
 * elsewhere must not count as awaiting the platform.
 */
export const isVerifiedByPlatform = ({ mode, verified }: TrialSettlement) => mode === 'external' && !verified;

export interface TrialVoucherReadiness {
  stadiumId: number;
  douyinReady: boolean;
  meituanReady: boolean;
  error: boolean;
}

/** Dianping's vouchers go through Meituan. */
export function trialVoucherUnavailable(
  platform: VoucherPlatform,
  stadiumId: number,
  readiness: TrialVoucherReadiness | null,
): string | null {
  if (platform === '其他') return null;
  // Readiness loaded for another store is treated like none at all, so switching lessons cannot
  // show the previous store's answer. This also covers null.
  if (readiness?.stadiumId !== stadiumId) return '正在检查本课程门店的验券配置，请稍候';
  if (readiness.error) return '门店验券配置加载失败，请重试';
  const [family, ready] =
    platform === '抖音' ? ['抖音', readiness.douyinReady] : ['美团', readiness.meituanReady];
  return ready
    ? null
    : `本课程门店尚未开通${family}体验券验券，请管理员在该门店完成${family}授权，并将套餐用途设为体验预约`;
}

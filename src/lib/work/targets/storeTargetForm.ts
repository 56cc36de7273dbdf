// A store's three targets of a month, as they are typed in yuan.
import { centsToPlainInput, yuanToCents } from '@/lib/format/money';

export const STORE_TARGET_FIELDS = [
  { key: 'revenueTarget', label: '营收目标' },
  { key: 'consumeTarget', label: '确消目标' },
  { key: 'profitTarget', label: '门店利润目标' },
] as const;

type Targets<Value> = Record<(typeof STORE_TARGET_FIELDS)[number]['key'], Value>;

type StoreTargetDraft = Targets<string>;

const mapTargets = <From, To>(targets: Targets<From>, map: (value: From) => To): Targets<To> => ({
  revenueTarget: map(targets.revenueTarget),
  consumeTarget: map(targets.consumeTarget),
  profitTarget: map(targets.profitTarget),
});

/** An empty text is 0; null for a malformed one. */
function signedCents(typed: string): number | null {
  const [, minus, digits = ''] = /^(-(?=\d))?(.*)$/.exec(typed.trim() || '0') ?? [];
  const cents = yuanToCents(digits, { max: Infinity });
  return cents && minus ? -cents : cents;
}

export const storeTargetDraft = (saved: Targets<number>): StoreTargetDraft =>
  mapTargets(saved, (cents) => (cents ? centsToPlainInput(cents) : ''));

/** The first fault, as an alert shows it. Only a profit may be negative. */
export function validateStoreTarget(draft: StoreTargetDraft): { title: string; message?: string } | null {
  for (const { key, label } of STORE_TARGET_FIELDS) {
    const cents = signedCents(draft[key]);
    if (cents === null) return { title: `${label}格式不正确`, message: '请输入金额，最多两位小数' };
    if (cents < 0 && key !== 'profitTarget') return { title: `${label}不能为负` };
  }
  return null;
}

export const storeTargetBody = (draft: StoreTargetDraft) =>
  mapTargets(draft, (typed) => signedCents(typed) ?? 0);

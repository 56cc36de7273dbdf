// A card operation in rows: in full for its detail, and in short for its card. The two write amounts differently.
import { formatNumber } from '@/lib/format/number';
import { joined, yesOrNo } from '@/lib/format/text';
import { localClock, localDay } from '@/lib/format/time';
import { ITEM_TYPE } from '@/lib/work/cards/labels';
import { cardUnit } from '@/lib/work/cards/worth';
import { readMoment, type SentMoment } from '@/lib/work/kit/dates';
import { bareCents, centsWithUnit, formatCents } from '@/lib/work/kit/money';

import { type CardOperationRecord, type OperationPayload, type OperationSide } from './cardOperation';
import { statusPill } from './operations';

export interface OperationRow {
  label: string;
  value: string;
}

/** `false` for a row that does not apply. */
type Row = [label: string, value: string | number | null] | false;
/**
 * Null means not known. As money it is in cents; as a worth its meaning depends on the card's item
 * type.
 */
type Amount = number | null;
type Credit = keyof OperationSide['credit'];

/**
 * Shared by the detail and the card, so both name and order the limits alike.
 */
const LIMITS = [
  ['每日限制', 'daily'],
  ['每周限制', 'weekly'],
  ['每月限制', 'monthly'],
] as const;

/**
 * The order here is the order of the lines in the detail. The card has its own labels and its own
 * order below.
 */
const CREDIT_LABELS: [string, Credit][] = [
  ['门店', 'stadium'],
  ['业绩门店', 'statsStadium'],
  ['销售来源', 'salesOrigin'],
  ['销售', 'advisor'],
  ['业绩销售', 'statsAdvisor'],
  ['教练', 'coach'],
  ['业绩教练', 'statsCoach'],
];

const SHORT_CREDIT_LABELS: [string, Credit][] = [
  ['责任门店', 'stadium'],
  ['业绩门店', 'statsStadium'],
  ['责任销售', 'advisor'],
  ['业绩销售', 'statsAdvisor'],
  ['责任教练', 'coach'],
  ['业绩教练', 'statsCoach'],
  ['销售渠道', 'salesOrigin'],
];

/**
 * Leaves out the rows that are `false` and turns null into an empty text. Empty values stay in,
 * since the callers treat them differently: the detail drops them, the card writes a dash.
 */
const written = (rows: Row[]): OperationRow[] =>
  rows.flatMap((row) => (row ? { label: row[0], value: String(row[1] ?? '').trim() } : []));

const isPhoneChange = (record: CardOperationRecord) =>
  record._phoneOperation || record.type === 'change_phone';

/**
 * A moment that can't be read is shown as it was sent, so the viewer still sees something. An
 * empty one stays empty, which lets callers put their own words in its place.
 */
function momentText(moment: SentMoment, write: (date: Date) => string): string {
  const date = moment === '' ? null : readMoment(moment);
  return date ? write(date) : String(moment);
}

export const dateText = (moment: SentMoment, withTime = false) =>
  momentText(moment, (date) => joined([localDay(date), withTime && localClock(date)], ' '));

/**
 * Worth on an amount card is in cents, so 950 reads "9.50 元"; on other cards it is a count, so 3
 * reads "3 课时". Null gives an empty text rather than a zero.
 */
export function worthText(worth: Amount, itemType: number, category: number): string {
  if (worth === null) return '';
  const figure = itemType === ITEM_TYPE.amount ? bareCents(Math.round(worth)) : formatNumber(worth);
  return `${figure} ${cardUnit(itemType, category)}`;
}

const money = (cents: Amount) => (cents === null ? '' : centsWithUnit(cents));

/**
 * Null if either side is unknown, so that a missing figure is not taken for zero.
 */
const less = (whole: Amount, part: Amount) => (whole === null || part === null ? null : whole - part);

/**
 * Zero means no limit, just as null does.
 */
const limitText = (most: Amount) => (most !== null && most > 0 ? String(most) : '不限制');

/**
 * An empty list joins to an empty text, so it reads as all stores, the same as no list.
 */
const storesText = ({ stadiumNames }: OperationSide) => stadiumNames?.join('、') || '全部门店';

const extensionWay = ({ chargesCard }: OperationPayload) => (chargesCard ? '扣本卡储值' : '免费额度');

/**
 * The bank route is tested first, so it wins if the two fields disagree. Empty when neither names
 * a known route.
 */
function payoutPath({ refundPath, refundRoute }: OperationPayload): string {
  if (refundPath === 'bank' || refundRoute === 'company') return '对公 / 现金转账';
  return refundPath === 'original' || refundRoute === 'original' ? '原路退回' : '';
}

/**
 * Only a special refund names its route after its kind. Kinds without words of their own, such as
 * `actual`, show the route alone.
 */
function refundPathText(payload: OperationPayload): string {
  const byKind: Partial<Record<string, string>> = {
    none: '无需实际退款',
    transfer_stadium: '转店（店长审批即完成，不到财务）',
    transfer_project: '转项目（店长审批即完成，不到财务）',
    special: joined(['特殊退费（店长申请，直接到财务）', payoutPath(payload)]),
  };
  return byKind[payload.refundKind] ?? payoutPath(payload);
}

/** A line from the old value to the new one, if the two sides differ in `compared`. */
const changeLine =
  ({ before, after }: OperationPayload) =>
  (label: string, compared: (side: OperationSide) => unknown, write: (side: OperationSide) => string) =>
    compared(before) === compared(after) ? [] : [`${label}：${write(before)} -> ${write(after)}`];

/**
 * Parties are compared by id, with a missing id as 0, so a differing name alone makes no line. A
 * party without a name is written by its number: advisor 1 named 甲 replaced by 2 gives "销售：甲 -> 编号
 * 2".
 */
export function statisticsChanges(payload: OperationPayload): string[] {
  const line = changeLine(payload);
  return [
    ...CREDIT_LABELS.flatMap(([label, key]) =>
      line(
        label,
        ({ credit }) => credit[key].id ?? 0,
        ({ credit: { [key]: party } }) => party.name || (party.id ? `编号 ${party.id}` : '无'),
      ),
    ),
    ...line(
      '是否新客',
      ({ isNew }) => isNew ?? 0,
      ({ isNew }) => (isNew === 1 ? '是' : isNew ? '否' : '未知'),
    ),
  ];
}

/**
 * A missing limit and a limit of 0 compare as equal. Store ids are sorted before they are
 * compared, so [3, 1] and [1, 3] make no line; the sort works on a copy to leave the payload as it
 * is.
 */
export function limitChanges(payload: OperationPayload): string[] {
  const line = changeLine(payload);
  return [
    ...LIMITS.flatMap(([label, key]) =>
      line(
        label,
        (side) => side[key] ?? 0,
        (side) => limitText(side[key]),
      ),
    ),
    ...line('可用门店', ({ stadiumIds }) => [...stadiumIds].sort((a, b) => a - b).join(), storesText),
  ];
}

/**
 * The caller passes in how to write the time, because the detail and the card write it
 * differently.
 */
const managerRows = ({ managerReview }: OperationPayload, timeText: (at: SentMoment) => string): Row[] =>
  managerReview
    ? [
        ['主管审核人', managerReview.by],
        ['主管审核时间', timeText(managerReview.at)],
        ['主管审核意见', managerReview.remark],
      ]
    : [];

/**
 * Binds the item type and category of the source card, so the rows need only pass a worth. The
 * snapshot's category stands in when the payload has none.
 */
const worthOf = (payload: OperationPayload) => (worth: Amount) =>
  worthText(worth, payload.itemType, payload.sourceCardCategory ?? payload.snapshot.category);

/**
 * A transfer counts as going to someone else only when the recipient is known and is not the
 * holder; otherwise the recipient's row is left out. The quantity received is measured in the
 * target card's unit, or is a bare number when the target's item type is unknown.
 */
function transferRows({ payload: p, memberId, cardId, cardName }: CardOperationRecord): Row[] {
  const worth = worthOf(p);
  const toAnother = p.toMemberId !== null && p.toMemberId !== memberId;
  return [
    ['是否转给他人', yesOrNo(toAnother)],
    toAnother && ['转给会员', p.toMember],
    ['原会员卡', cardName],
    ['原会员卡ID', cardId],
    ['储量', worth(p.snapshot.worth)],
    ['剩余储值量', worth(p.snapshot.surplusWorth)],
    ['新会员卡', p.targetCardName],
    ['新会员卡ID', p.newCardId],
    ['转出数量', worth(p.originalWorth)],
    ['转出价值', money(p.originalAmount)],
    [
      '转入数量',
      p.targetItemType === null ? p.worth : worthText(p.worth, p.targetItemType, p.targetCategory),
    ],
    ['转入价值', money(p.amount)],
    ['过期时间', dateText(p.expiredAt)],
    ['手续费', money(p.handlingFee)],
  ];
}

function rowsOfType(type: string, p: OperationPayload): Row[] {
  const worth = worthOf(p);
  const expiries: Row[] = [
    ['原过期时间', dateText(p.originalExpiredAt) || '未设置'],
    ['新过期时间', dateText(p.expiredAt)],
  ];
  // What the member does not get back serves as the fee when none was sent: 500 less 300 gives 200
  // cents, "2.00元". A refund of 700 on 500 would give -200, so the row stops at zero.
  const kept = less(p.originalAmount, p.refundAmount);
  switch (type) {
    case 'extension':
      return expiries;
    case 'paid_extension':
      // The two charge rows apply only if the card itself pays for the extension; a free one
      // leaves them out.
      return [
        ...expiries,
        ['延期天数', p.extensionDays],
        ['延期方式', extensionWay(p)],
        p.chargesCard && ['扣减储值量', worth(p.paidWorth)],
        p.chargesCard && ['扣减价值', money(p.paidAmount)],
        ['有效期规则', p.periodRuleName],
      ];
    case 'statistics':
      return [['修改详情', statisticsChanges(p).join('\n') || '没有改动']];
    case 'limit':
      return [['修改详情', limitChanges(p).join('\n') || '没有改动']];
    case 'refund':
      return [
        ['退卡内容', worth(p.refundWorth)],
        ['退款金额', money(p.refundAmount)],
        ['剩余储值量', worth(less(p.snapshot.surplusWorth, p.refundWorth))],
        ['剩余价值', money(less(p.refundableBalance, p.originalAmount))],
        ['手续费', money(p.handlingFee ?? (kept === null ? null : Math.max(0, kept)))],
        p.extraRefundAmount !== 0 && ['超出剩余价值多退', money(p.extraRefundAmount)],
        ['退款路径', refundPathText(p)],
        ['收款信息', p.payee],
      ];
    case 'leveling':
      return [
        ['原购买量', worth(p.originalWorth)],
        ['调平后购买量', worth(p.worth)],
        ['原剩余量', worth(p.originalSurplusWorth)],
        ['调平后剩余量', worth(p.surplusWorth)],
        ['原剩余金额', money(p.originalSurplusAmount)],
        ['调平后剩余金额', money(p.surplusAmount)],
      ];
    // A transfer ends here too, as its rows are already put in by `cardRows`.
    default:
      return [];
  }
}

/**
 * A transfer swaps the usual card rows for its own, in the same place between the member and the
 * store.
 */
function cardRows(record: CardOperationRecord): Row[] {
  const { type, payload } = record;
  const card: Row[] = [
    ['会员卡ID', record.cardId],
    ['会员卡', record.cardName],
    type === 'refund' && ['储值量', worthOf(payload)(payload.snapshot.worth)],
    ['销售价格', money(payload.snapshot.salesAmount)],
  ];
  return [
    ['会员姓名', record.memberRealName || record.memberName],
    [type === 'transfer' ? '会员电话' : '会员手机', record.memberPhone],
    ...(type === 'transfer' ? transferRows(record) : card),
    ['门店', record.stadiumName],
    ...rowsOfType(type, payload),
    ...managerRows(payload, (at) => dateText(at, true)),
  ];
}

const phoneRows = (record: CardOperationRecord): Row[] => [
  ['会员姓名', record.memberName],
  ['会员ID', record.memberId],
  ['原手机号', record.oldPhone],
  ['新手机号', record.newPhone],
  ['门店', record.stadiumName],
];

/**
 * Rows without a value are dropped at the end. A zero survives this, since `written` has already
 * made it the text "0". A phone change takes rows of its own, and its payload is not read.
 */
export const recordDetailRows = (record: CardOperationRecord): OperationRow[] =>
  written([
    ...(isPhoneChange(record) ? phoneRows(record) : cardRows(record)),
    ['备注', record.remark],
    ['申请时间', dateText(record.createdAt, true)],
    ['申请人', record.appliedByName],
    ['审核人', record.reviewedByName],
    ['审核时间', dateText(record.reviewedAt, true)],
    ['审核备注', record.auditRemark],
    ['状态', statusPill(record)?.text ?? '未知'],
  ]).filter(({ value }) => value);

/**
 * A dash marks an empty side: no old quantity and a new one of 12 reads "— → 12课时".
 */
const change = (before: string, after: string) => `${before || '—'} → ${after || '—'}`;

/**
 * Both a text to show and a mark that `changeRows` compares with, so callers must pass this
 * constant for a value that was left alone.
 */
const UNCHANGED = '未修改';

/** A card has room for the first few rows only, so what changes comes first. */
function changeRows(changes: (readonly [label: string, before: string, after: string])[]): Row[] {
  // Compares the written texts, not the raw values. A daily limit going from 2 to 2 moves below a
  // change of stores, and the order within each group is kept.
  const stays = changes.filter(([, before, after]) => after === UNCHANGED || after === before);
  return [...changes.filter((row) => !stays.includes(row)), ...stays].map(([label, before, after]) => [
    label,
    change(before, after),
  ]);
}

/**
 * Follows the locale of the device, unlike the fixed form of `dateText`.
 */
const localeTime = (moment: SentMoment) => momentText(moment, (date) => date.toLocaleString());

/**
 * Unknown cents become empty here, and so end up as a dash. Plain `formatCents` would show them as
 * "¥0.00", as the refund fee does.
 */
const optionalCents = (cents: Amount) => formatCents(cents, { empty: '' });

/** A card shows the first three, so what is decided on comes first. */
function shortRowsOfType(type: string, p: OperationPayload): Row[] {
  const { before, after } = p;
  // The card's form of `worthText`: 950 cents read "¥9.50", and a count has no space before its
  // unit. A missing category falls back to 0, not to the snapshot's.
  const quantity = (worth: Amount) => {
    if (worth === null) return '';
    if (p.itemType === ITEM_TYPE.amount) return formatCents(worth);
    return formatNumber(worth) + cardUnit(p.itemType, p.sourceCardCategory ?? 0);
  };
  // For a new limit, null means it was left alone while 0 lifts it: a daily limit of 1 set to 0
  // reads "1 → 不限制".
  const limit = (most: Amount) => (most === null ? UNCHANGED : limitText(most));
  const newness = (isNew: Amount) => (isNew === null ? '' : isNew === 1 ? '新客' : '老客');
  // Empty only if there is neither name nor id, which for the new side then reads as unchanged.
  const party = ({ name, id }: OperationSide['credit'][Credit]) => name || String(id ?? '');
  const expiry: Row = ['到期时间', change(localeTime(p.originalExpiredAt), localeTime(p.expiredAt))];
  switch (type) {
    case 'extension':
      return [expiry];
    case 'paid_extension':
      return [
        expiry,
        ['延期方式', extensionWay(p)],
        ['扣减价值', optionalCents(p.paidAmount)],
        ['扣减储值量', quantity(p.paidWorth)],
        ['延期天数', p.extensionDays],
        ['有效期规则', p.periodRuleName],
      ];
    case 'leveling':
      return [
        ['总量', change(quantity(p.originalWorth), quantity(p.worth))],
        ['剩余量', change(quantity(p.originalSurplusWorth), quantity(p.surplusWorth))],
        ['剩余价值', change(optionalCents(p.originalSurplusAmount), optionalCents(p.surplusAmount))],
      ];
    case 'limit':
      // No list of new store names means the stores stay as they are. An empty list is still a
      // list, and reads as all stores.
      return changeRows([
        ...LIMITS.map(([label, key]) => [label, limit(before[key]), limit(after[key])] as const),
        ['可用门店', storesText(before), after.stadiumNames ? storesText(after) : UNCHANGED],
      ]);
    case 'statistics':
      return changeRows([
        ...SHORT_CREDIT_LABELS.map(
          ([label, key]) =>
            [label, party(before.credit[key]), party(after.credit[key]) || UNCHANGED] as const,
        ),
        ['新老客', newness(before.isNew), newness(after.isNew) || UNCHANGED],
      ]);
    case 'transfer':
      return [
        ['转入会员', p.toMember],
        ['转出储值量', quantity(p.originalWorth)],
        ['转出价值', optionalCents(p.originalAmount)],
        ['转入卡项', p.targetCardName],
        ['转入储值量', p.worth],
        ['转入价值', formatCents(p.amount)],
        ['转入到期日', localeTime(p.expiredAt)],
        ['手续费', formatCents(p.handlingFee)],
        ['新会员卡', p.newCardId],
      ];
    case 'refund':
      return [
        ['退卡内容', quantity(p.refundWorth)],
        ['退款金额', formatCents(p.refundAmount)],
        ['原剩余量', quantity(p.snapshot.surplusWorth)],
        ['原剩余价值', optionalCents(p.snapshot.surplusAmount)],
        ['手续费', formatCents(p.handlingFee)],
        ['退款路径', payoutPath(p)],
        ['收款信息', p.payee],
      ];
    default:
      return [type === 'cancellation' && ['操作内容', '注销会员卡']];
  }
}

export const phoneChangeText = ({ oldPhone, newPhone }: CardOperationRecord) => change(oldPhone, newPhone);

/**
 * Unlike the detail, this keeps rows without a value and gives them a dash, so the rows of a type
 * hold their places on the card.
 */
export const operationDetails = (record: CardOperationRecord): OperationRow[] =>
  written([
    isPhoneChange(record) && ['手机号', phoneChangeText(record)],
    ...shortRowsOfType(record.type, record.payload),
    ...managerRows(record.payload, localeTime),
  ]).map(({ label, value }) => ({ label, value: value || '—' }));

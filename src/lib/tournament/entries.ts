// An entry once it is filed: what it rests on, where it is listed, and how it is cancelled.

import { formatCents } from '@/lib/format/money';

import { EntryStatus, type EntryCancelResult, type EntrySnapshot, type TournamentEntry } from './types';

/**
 * Rejected and cancelled are the two end states. Taking just the status lets a caller without a
 * full entry ask too; pickActiveEntry uses this to drop entries that are over.
 */
export const hasEnded = ({ status }: Pick<TournamentEntry, 'status'>) =>
  status === EntryStatus.Rejected || status === EntryStatus.Cancelled;

/**
 * Covers both waits, for the payment and for the organiser's decision, so a pending entry may have
 * nothing left to pay.
 */
export const isPending = ({ status }: TournamentEntry) =>
  status === EntryStatus.PendingPay || status === EntryStatus.PendingReview;

/**
 * Approved says nothing about money: an approved entry may still be unpaid, which awaitsPayment
 * and payStateText look at separately.
 */
export const isApproved = ({ status }: TournamentEntry) => status === EntryStatus.Approved;

/** An organiser may approve an entry before it is paid. */
export const awaitsPayment = ({ status, orderId, paid, paymentMethod }: TournamentEntry) =>
  orderId > 0 &&
  (status === EntryStatus.PendingPay ||
    (status === EntryStatus.Approved && !paid && paymentMethod !== 'arrival'));

/**
 * A payment that has arrived outranks the method. Any unpaid method other than 'arrival', an empty
 * one included, reads as online.
 */
export const payStateText = ({ paid, paymentMethod }: TournamentEntry) =>
  paid ? '已支付' : paymentMethod === 'arrival' ? '到店待付款' : '在线待支付';

export const MY_ENTRY_TABS = [
  { key: 'active', label: '进行中' },
  { key: 'history', label: '已结束' },
] as const;

/** In the order in which each event first occurs. */
export function groupByEvent(entries: readonly TournamentEntry[]): [eventName: string, TournamentEntry[]][] {
  // A Map keeps its insertion order, so a group stays where its first entry put it, even when its
  // later entries come after those of other events.
  const groups = new Map<string, TournamentEntry[]>();
  for (const entry of entries) {
    // Entries without an event name share one group under this label.
    const name = entry.eventName || '未分组项目';
    // Builds a new array for each entry added, so the caller's list is left as it was.
    groups.set(name, [...(groups.get(name) ?? []), entry]);
  }
  return [...groups];
}

/** The member's entry in a tournament about which there is most to say: first one whose terms have changed. */
export function pickActiveEntry(entries: readonly TournamentEntry[]): TournamentEntry | null {
  // Ended entries go first, so somebody whose entries are all rejected or cancelled gets null.
  // Among the rest an entry with changed fields wins, then one with a snapshot, then the first in
  // the given order.
  const live = entries.filter((entry) => !hasEnded(entry));
  return (
    live.find(({ changedFields }) => changedFields.length > 0) ??
    live.find(({ snapshot }) => snapshot) ??
    live[0] ??
    null
  );
}

export interface SnapshotNotice {
  kind: 'changed' | 'same';
  title: string;
  text: string;
}

/**
 * An entry without a snapshot has nothing to compare and gets no notice. One changed field is
 * enough for the 'changed' kind.
 */
export function snapshotNotice({ snapshot }: TournamentEntry): SnapshotNotice | null {
  if (!snapshot) return null;
  const labels = snapshot.fields.filter(({ changed }) => changed).map(({ label }) => label);
  if (labels.length > 0) {
    const text = `更新了：${labels.join('、')}。页面显示的是最新内容，你报名时的版本仍可查看。`;
    return { kind: 'changed', title: '赛事信息在你报名后有更新', text };
  }
  // An empty takenAt makes this an empty string, and the sentence then starts with the tournament
  // itself.
  const since = snapshot.takenAt && `${snapshot.takenAt} 报名，`;
  return { kind: 'same', title: '我报名时的版本', text: `${since}赛事信息和规程之后没有变更` };
}

/**
 * Puts the changed fields on top; within both halves the snapshot's own order stays.
 */
export const snapshotRows = ({ fields }: EntrySnapshot) => [
  ...fields.filter(({ changed }) => changed),
  ...fields.filter(({ changed }) => !changed),
];

/** The backend decides about the deadline. */
export const canMemberCancelEntry = (status: number) =>
  status === EntryStatus.PendingPay ||
  status === EntryStatus.PendingReview ||
  status === EntryStatus.Approved;

export interface EntryCancelFacts {
  paid: boolean;
  feeCent: number;
  byStaff?: boolean;
}

/**
 * The wording follows the money. Unpaid, or paid with a fee of 0, means that the cancellation
 * takes effect at once; a paid fee means that a refund must succeed first and the entry stands
 * until then.
 */
export function entryCancelConfirmText({ paid, feeCent, byStaff }: EntryCancelFacts): string {
  if (!paid || feeCent <= 0) {
    return byStaff
      ? '取消后名额立即释放，选手需要重新报名才能参赛。'
      : '取消后名额立即释放，想参赛需要重新报名。';
  }
  const fee = formatCents(feeCent);
  return byStaff
    ? `这条报名已付款 ${fee}。确认后会提交报名费退款申请，退款成功后报名自动取消、名额释放；退款完成前报名仍然有效。`
    : `你已支付报名费 ${fee}。确认后会提交退款申请，退款到账后报名自动取消；退款完成前报名仍然有效。报名截止后不能自行取消，请联系主办方。`;
}

export interface EntryCancelMessage {
  title: string;
  message: string;
}

/**
 * refundPending is tested first: without a pending refund the entry is already cancelled, and
 * alreadyRequested is not looked at.
 */
export function entryCancelResultText(result: EntryCancelResult, byStaff = false): EntryCancelMessage {
  // The amount brings its own leading space, so an amount of 0 leaves no gap in the texts below.
  const amount = result.refundAmount > 0 ? ` ${formatCents(result.refundAmount)}` : '';
  if (!result.refundPending) {
    // With no amount the message is empty and the title stands alone.
    return { title: '已取消报名', message: amount && `报名费${amount} 已原路退回。` };
  }
  if (result.alreadyRequested) {
    const message = `这条报名的报名费${amount}退款申请之前已经提交，正在处理中，退款成功后报名自动取消。`;
    return { title: '退款正在处理', message };
  }
  const outlook = byStaff
    ? '的退款申请已提交，请到「退款办理」跟进；退款成功后这条报名自动取消、名额释放。'
    : '的退款申请已提交，退款到账后报名自动取消，可在「我的赛事」查看。';
  return { title: '已提交退款申请', message: `报名费${amount}${outlook}` };
}

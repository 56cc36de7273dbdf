import { hhmm, minutesOf } from '../../core/clock.ts';
import { amountDue } from '../../core/ledger.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { yuanWithUnit } from '../../core/money.ts';
import { stores } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';
import { orderOf } from '../signup/records.ts';
import { titleOf } from '../signup/signups.ts';
import { HALVES, isStanding, trialsOfPhone, type Trial } from './trials.ts';

export interface TrialApplication {
  id: number;
  memberId: number;
  storeId: number;
  /** 0 when the member asked for none in particular. */
  courseId: number;
  lessonId: number;
  /** Of whoever is to attend. */
  name: string;
  phone: string;
  preferredTime: string;
  level: string;
  remark: string;
  createdAt: number;
}

export const trialApplications = new Table<TrialApplication>('体验申请不存在');

const watchers: ((application: TrialApplication) => void)[] = [];

/** For the staff's side, to which an applicant is a lead. */
export const watchApplications = (watcher: (application: TrialApplication) => void) =>
  void watchers.push(watcher);

export function fileApplication(fields: Omit<TrialApplication, 'id'>): void {
  const application = trialApplications.add(fields);
  for (const watcher of watchers) watcher(application);
}

/** An application is arranged once its number has a trial at that store. */
export const trialFor = ({ phone, storeId }: TrialApplication) =>
  trialsOfPhone(phone).findLast((trial) => trial.seat.session.storeId === storeId && isStanding(trial));

/** Somebody who comes for the second half has to know when that begins. */
function halfTold({ session: { startsAt, endsAt }, trial }: Trial['seat']): string {
  const half = HALVES[trial?.segment ?? 'whole'];
  const middle = hhmm(minutesOf((startsAt + endsAt) / 2));
  return half && `${half}（${middle} ${trial?.segment === 'first' ? '结束' : '开始'}）`;
}

/** Tells whoever applied for it, or else whoever is to attend. */
export function announceTrial({ phone, seat }: Trial): void {
  const lesson = seat.session;
  const { id } = stores.need(lesson.storeId);
  const application = trialApplications.find((own) => own.phone === phone && own.storeId === id);
  const order = orderOf(seat);
  const orderLink = order ? `/orders/${order.id}` : undefined;
  // The desk may be about to collect what it booked itself.
  const isOwed = order?.state === 'unpaid' && order.createdBy === null;
  const due = isOwed ? `，请记得支付 ${yuanWithUnit(amountDue(order))}` : '';
  notifyMember(application?.memberId ?? seat.memberId, {
    title: '体验课已安排',
    content: `已为你安排 ${titleOf(lesson)}${halfTold(seat)}${due}。`,
    link: application ? `/trial/status?sid=${id}` : orderLink,
  });
}

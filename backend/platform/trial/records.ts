import { now } from '../../core/clock.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';
import type { Lesson } from '../course/records.ts';
import { clockOf, dayOfSession, type Enrollment } from '../signup/records.ts';
import { signUp } from '../signup/signups.ts';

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
  /** The seat that the store has arranged. */
  seat: Enrollment | null;
  createdAt: number;
}

export const trialApplications = new Table<TrialApplication>('体验申请不存在');

type TrialWatcher = Record<'onApplied' | 'onArranged', (application: TrialApplication) => void>;

const watchers: TrialWatcher[] = [];

/** For the staff's side, to which an applicant is a lead. */
export const watchTrials = (watcher: TrialWatcher) => void watchers.push(watcher);

export function fileApplication(fields: Omit<TrialApplication, 'id'>): void {
  const application = trialApplications.add(fields);
  for (const watcher of watchers) watcher.onApplied(application);
}

export const isArranged = ({ seat }: TrialApplication) => seat?.state === 'enrolled';

/** Seats the applicant at the lesson's trial price, to be paid by the time it starts. */
export function arrangeTrial(application: TrialApplication, lesson: Lesson): void {
  const { memberId, storeId } = application;
  if (isArranged(application)) refuse('该申请已安排体验课');
  if (lesson.storeId !== storeId || lesson.startsAt <= now()) refuse('请选择本门店尚未开始的课程');
  application.seat = signUp(lesson, {
    memberId,
    trial: { segment: 'whole' },
    order: { amount: lesson.trialPrice, payBy: lesson.startsAt },
  });
  for (const watcher of watchers) watcher.onArranged(application);
  notifyMember(memberId, {
    title: '体验课已安排',
    content: `已为你安排 ${dayOfSession(lesson)} ${clockOf(lesson)[0]} 的「${lesson.name}」。`,
    link: `/trial/status?sid=${storeId}&name=${encodeURIComponent(stores.need(storeId).name)}`,
  });
}

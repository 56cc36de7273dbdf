import { PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, isoText, now } from '../../core/clock.ts';
import { Table } from '../../core/table.ts';
import { optionalMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';

interface TrialApplication {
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
  arranged: boolean;
  createdAt: number;
}

const applications = new Table<TrialApplication>('体验申请不存在');

const applicationToWire = (application: TrialApplication) => ({
  id: application.id,
  status: application.arranged ? 2 : 1,
  trial_name: application.name,
  trial_phone: application.phone,
  preferred_time: application.preferredTime,
  level_text: application.level,
  created_at: isoText(application.createdAt),
});

export const trial: Subject = {
  seed() {
    const { id, name, phone } = PEOPLE.regular;
    applications.add({
      memberId: id,
      storeId: STORE.wangjing,
      courseId: 0,
      lessonId: 0,
      name,
      phone,
      preferredTime: '周末上午',
      level: '零基础',
      arranged: false,
      createdAt: now() - DAY,
    });
  },
  routes: {
    'GET /v1/platform/trial_application/get'(call) {
      const asker = optionalMember(call);
      const latest = applications
        .where(({ memberId, storeId }) => memberId === asker?.id && storeId === call.int('stadium_id'))
        .filter(({ courseId }) => [0, courseId].includes(call.int('course_id')))
        .findLast(({ lessonId }) => [0, lessonId].includes(call.int('schedule_id')));
      return { trial_application: latest && applicationToWire(latest) };
    },
  },
};

/*
 * Seeds two feedback templates, then the growth records and reviews of one completed lesson. The
 * students present are matched with the sample rows by position, so the order of the rows and of
 * the enrollments decides who gets what. Records and replies are written inside backdated so that
 * they carry times shortly after the lesson. The data covers each growth state and each handling
 * code, which gives lists and filters something to show.
 */
import { BUSINESS } from '../../core/cast.ts';
import { backdated, HOUR, MINUTE } from '../../core/clock.ts';
import { NOTE_PICTURE } from '../../core/pictures.ts';
import { COURSE } from '../../platform/course/cast.ts';
import { lessons, type Lesson } from '../../platform/course/records.ts';
import { lessonReviews } from '../../platform/course/reviews.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import type { Enrollment } from '../../platform/signup/records.ts';
import {
  growthRecords,
  growthTemplates,
  openGrowth,
  type GrowthField,
  type GrowthRecord,
} from '../../platform/training/records.ts';
import { STANDARD_FIELDS } from '../../platform/training/seed.ts';
import { PLAN, PLAN_COURSE } from '../plans/cast.ts';
import { REVIEW } from './cast.ts';
import { answerReview } from './reviewRoutes.ts';

// prettier-ignore
const PRIVATE_FIELDS: GrowthField[] = [
  { key: 'Skills', label: '本节内容', type: 'multiselect', options: ['正手', '反手', '发球', '截击', '步法', '战术'] },
  ...STANDARD_FIELDS.slice(0, 3),
  { key: 'Focus', label: '课堂状态', type: 'select', options: ['专注', '一般', '需要提醒'] },
  { key: 'Progress', label: '进步之处', type: 'text', topic: 'progress', help: '和上一节课相比；第一次上课可以不填' },
  { key: 'Rally', label: '最多连续对拉（拍）', type: 'number' },
  { key: 'Retest', label: '下次测评日期', type: 'date' },
  ...STANDARD_FIELDS.slice(3),
];

/**
 * Summary has no topic, so composeFrom would leave it empty. The template built on these fields
 * has withAi off.
 */
const JUNIOR_FIELDS: GrowthField[] = [
  { key: 'Content', label: '课堂表现', type: 'rating', required: true },
  { key: 'Summary', label: '给家长的话', type: 'textarea', required: true },
];

/**
 * Names five scores given by position. One that is left out becomes 0, which is below the lowest
 * score the PATCH route accepts.
 */
const ability = (...[forehand = 0, backhand = 0, serve = 0, footwork = 0, stamina = 0]: number[]) => ({
  forehand,
  backhand,
  serve,
  footwork,
  stamina,
});

/** In the order of `GROWTH`. */
// prettier-ignore
const GROWTH_OF_CAMP: [GrowthRecord['state'], GrowthRecord['values'], read?: true][] = [
  ['draft', {}],
  ['draft', { Summary: '绳梯步法节奏不错，折返跑后半程速度掉得比较快。' }],
  ['returned', { Content: 3, Summary: '还行。' }],
  ['submitted', { Content: 4, Summary: '交叉步启动比上周快了半拍，三组核心训练全部按标准完成。', Ability: ability(6, 5, 5, 7, 7), NextGoal: '侧向滑步时重心再低一些。' }],
  ['submitted', { Content: 4, Summary: '药球转体发力顺畅，能带到正手挥拍里；平板支撑后段腰部略塌。', NextGoal: '平板支撑每组坚持 60 秒。' }],
  ['published', { Content: 5, Summary: '六点跑用时 17.8 秒，是全班最快的；挥拍体能环节动作没有变形。', Ability: ability(7, 6, 6, 8, 9), NextGoal: '加入带球折返，把速度用到回位上。', Photos: [NOTE_PICTURE.tennisLesson.url] }, true],
  ['published', { Content: 3, Summary: '第一次参加晨训，前两组跟得上，第三组需要休息。热身很认真。', Ability: ability(4, 3, 3, 4, 4), NextGoal: '每周慢跑两次，先把心肺基础打好。' }],
];

const { nightRally, emptyCourtAtDusk } = NOTE_PICTURE;

// prettier-ignore
const REVIEWS: { stars: [number, number, number]; content: string; images?: string[]; anonymous?: true; handling?: number; reply?: string }[] = [
  { stars: [5, 5, 5], content: '强度刚刚好，练完去上班一整天都很精神。马教练会挨个纠正动作，很细心。', images: [nightRally.url] },
  { stars: [3, 4, 3], content: '人有点多，轮到自己的时间不长，希望能再多分一组。', handling: 3 },
  { stars: [5, 5, 4], content: '绳梯练了几次，打球时明显觉得脚下快了。', reply: '步法是练出来的，下周我们加上带球的部分！' },
  { stars: [2, 3, 2], content: '开始晚了十分钟，结束倒很准时，拉伸都没来得及做。', anonymous: true, handling: 4, reply: '很抱歉，器材摆放耽误了时间。以后教练会提前一刻钟到场，拉伸也会保证做完。' },
  { stars: [4, 5, 4], content: '' , handling: 2 },
  { stars: [5, 5, 5], content: '早上的球场很安静，跟大家一起练比自己跑步有意思多了。', images: [emptyCourtAtDusk.url] },
  { stars: [4, 4, 5], content: '内容很实用，就是淋浴间要排队。', reply: '谢谢提醒，早晨会多开放一间淋浴室。' },
  { stars: [5, 5, 5], content: '教练看了我的反馈还专门发来拉伸的方法，很负责。', reply: '应该的，记得练完一定拉伸。' },
  { stars: [5, 4, 5], content: '核心训练很扎实，第二天腹肌酸得很诚实。', anonymous: true },
];

export function seed(): void {
  const businessId = BUSINESS.chenguang;
  // The private template wraps the standard fields: the first three follow the skills, the rest
  // come last, so a change to their order moves fields here too.
  growthTemplates.add({
    businessId,
    name: '私教课反馈',
    courseIds: [PLAN_COURSE.private],
    withAi: true,
    fields: PRIVATE_FIELDS,
  });
  growthTemplates.add({
    businessId,
    name: '青少年课堂记录',
    courseIds: [COURSE.juniors],
    withAi: false,
    fields: JUNIOR_FIELDS,
  });

  const camp = lessons.need(PLAN.completed);
  // Rows are paired with this list by index. A change in who was present, or in what order, shifts
  // the samples to other students.
  const present = enrolledIn(camp).filter(
    ({ rollCall }) => rollCall?.answer === 'present',
  ) as Enrollment<Lesson>[];

  present.forEach((seat, index) => {
    // Students beyond the last row get an undefined state and therefore no record.
    const [state, values, read] = GROWTH_OF_CAMP[index] ?? [];
    // Nine minutes apart: the first record is written 20 minutes after the lesson, the sixth after
    // 65.
    const writtenAt = camp.endsAt + (20 + index * 9) * MINUTE;
    if (state) {
      // The record is opened first and then overwritten with its sample state. Setting the state
      // directly skips the required-field check, which the bare drafts and the short returned one
      // would not all pass.
      backdated(writtenAt, () =>
        growthRecords.update(openGrowth(seat), { state, values, readAt: read ? writtenAt + HOUR : null }),
      );
    }
  });

  present.forEach((seat, index) => {
    const seeded = REVIEWS[index];
    if (!seeded) return;
    const {
      stars: [collectivity, service, lesson],
      content,
      images = [],
      anonymous = false,
      handling = 1,
      reply,
    } = seeded;
    // Later rows are written earlier: the first comes 660 minutes after the lesson, the ninth 124.
    // A list sorted newest first therefore shows them in the order of REVIEWS.
    const writtenAt = camp.endsAt + (11 * 60 - index * 67) * MINUTE;
    const scores = { collectivity, service, lesson };
    // Ids run on from REVIEW.fiveStars, so the first row must remain a five-star review:
    // `guards.ts` has a coach answer that id.
    const review = lessonReviews.add({
      id: REVIEW.fiveStars + index,
      seat,
      scores,
      content,
      images,
      anonymous,
      writtenAt,
      handling,
      reply: null,
    });
    // Replies arrive 83 minutes after the review. A row with a reply but no handling starts unread
    // and ends as read; the one set to 4 stays at 4.
    if (reply) backdated(writtenAt + 83 * MINUTE, () => answerReview(review, reply));
  });
}

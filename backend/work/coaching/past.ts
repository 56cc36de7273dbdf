// After a lesson of the seeded past the coach wrote to each student, and some students wrote a review.

import { backdated, DAY, HOUR, MINUTE, now } from '../../core/clock.ts';
import { PRESENT, type Luck } from '../../history/day.ts';
import type { Lesson } from '../../platform/course/records.ts';
import { lessonReviews } from '../../platform/course/reviews.ts';
import type { Enrollment } from '../../platform/signup/records.ts';
import { openGrowth } from '../../platform/training/records.ts';
import { answerReview } from './reviewRoutes.ts';

/**
 * An entry is picked whole, so that the rating and the words fit each other.
 */
const GROWTH = [
  { Content: 4, Summary: '挥拍节奏比上次稳定，多球练习的成功率明显提高。' },
  { Content: 5, Summary: '今天状态很好，移动到位，对抗里敢于主动进攻。' },
  { Content: 4, Summary: '准备动作提前了，击球点还可以再靠前一些。' },
  { Content: 3, Summary: '后半节体能下降，动作有些变形，课后注意拉伸。' },
  { Content: 4, Summary: '分解动作做得标准，下一步是在移动中保持住。' },
  { Content: 5, Summary: '上节课的问题已经改过来了，回位也更积极。' },
];

const PRAISE = [
  '教练讲得很细，每个人的问题都会单独指出来。',
  '节奏安排得好，一节课下来出了不少汗。',
  '上了一个月，和朋友打球时明显稳多了。',
  '同学水平差不多，练起来很带劲。',
  '',
];

/**
 * Each complaint stands with the reply that answers it.
 */
const GRIEVANCES = [
  ['人有点多，自己练到的时间不够。', '抱歉让你久等了，之后满班时会分两组轮换。'],
  ['场地有点闷，中途休息也太短。', '谢谢提醒，已经调整了通风，课间也会多留几分钟。'],
] as const;

/**
 * These must stay equal to read and done in the HANDLING table of `reviewRoutes.ts`, which is not
 * exported.
 */
const READ = 2;
const DEALT_WITH = 4;

/** Newer reviews would still be unread, and the only unread ones are to be those in `cast.ts`. */
const SETTLED_AFTER = 3 * DAY;

function review(seat: Enrollment<Lesson>, luck: Luck): void {
  // Repeated values act as weights: nine of the fifteen are 5, four are 4, and 3 and 2 appear
  // once.
  const stars = luck.pick([5, 5, 5, 5, 5, 5, 5, 5, 5, 4, 4, 4, 4, 3, 2]);
  // Below four stars the review is a complaint with a reply; from four up, reply stays undefined.
  const [content, reply] = stars < 4 ? luck.pick(GRIEVANCES) : [luck.pick(PRAISE)];
  // The review is stored unanswered but already marked as dealt with. That mark survives the later
  // answer, because answerReview changes the handling of unread reviews only.
  const written = lessonReviews.add({
    seat,
    scores: { collectivity: stars, service: Math.min(5, stars + luck.count(0.5)), lesson: stars },
    content,
    images: [],
    anonymous: luck.chance(0.15),
    writtenAt: now(),
    handling: reply ? DEALT_WITH : READ,
    reply: null,
  });
  if (reply) backdated(now() + 14 * HOUR, () => answerReview(written, reply));
}

export function followUpLesson(lesson: Lesson, seats: Enrollment<Lesson>[], luck: Luck): void {
  backdated(lesson.endsAt + 25 * MINUTE, () => {
    for (const seat of seats) {
      // Only students marked present get a record, and so only they can write a review.
      if (seat.rollCall?.answer !== 'present') continue;
      const record = openGrowth(seat);
      record.state = 'published';
      // The copy keeps records that drew the same entry from sharing one object.
      record.values = { ...luck.pick(GROWTH) };
      record.readAt = luck.chance(0.8) ? now() + 10 * MINUTE : null;
      if (now() < PRESENT - SETTLED_AFTER && luck.chance(0.1)) {
        backdated(now() + luck.count(15 + luck.next() * 60) * MINUTE, () => review(seat, luck));
      }
    }
  });
}

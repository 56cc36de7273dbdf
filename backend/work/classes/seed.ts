/*
 * Fills the program with demo courses, students, classes and class days, mostly by calling the
 * functions that staff actions use. Courses and students come first, since each class refers to a
 * course and to students by file id. `addClass` stores a class and plans its days; `prepare` and
 * `holdPastDays` then work on the tasks that planning left behind. Dates count from today, and
 * past events run under a backdated clock, because opening a day that is over is refused.
 */
import { BUSINESS, CHANNEL, PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, HOUR, MINUTE, momentOf, now, today, weekdayOf } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { memberFiles } from '../../core/memberFiles.ts';
import { addMember } from '../../core/people.ts';
import { venuePicture } from '../../core/pictures.ts';
import { staffOf } from '../../core/staff.ts';
import { courtIdOf } from '../../platform/booking/cast.ts';
import { orderCard } from '../../platform/cards/buying.ts';
import { CARD_TYPE } from '../../platform/cards/cast.ts';
import { cardTypes, type CardItem } from '../../platform/cards/records.ts';
import { COURSE } from '../../platform/course/cast.ts';
import { completeLesson } from '../../platform/course/planning.ts';
import { courses, type Course } from '../../platform/course/records.ts';
import { enrolledIn } from '../../platform/signup/places.ts';
import { callRoll } from '../../platform/signup/signups.ts';
import { COACH } from '../../services/workSession/cast.ts';
import { changeProfile } from '../members/records.ts';
import { CATALOG_COURSE, CLASS, LAPSING } from './cast.ts';
import { classes, subscriptions, tasksOf, type ClassTask, type FixedClass, type Student } from './records.ts';
import { cancelTask, openTask, orderTask, planTasks, refusalOf } from './tasks.ts';
import { termsOf } from './terms.ts';

const { chaoyang, haidian } = STORE;
const { coach: ma, withPayslip: han } = PEOPLE;
const { gu, shen } = COACH;

/**
 * Order matters: classes pick their students by position in this list of twenty.
 */
const NAMES = `蔡思远 丁若曦 冯子昂 郭雨薇 洪天佑 姜晚晴 柯以诚 刘星禾 莫子谦 聂小满 彭书豪 秦沐阳
  阮清越 宋知行 田心怡 魏长风 夏语冰 徐立言 杨舒然 曾嘉木`.split(/\s+/);

/**
 * `day` counts from today, so `onDay(-3, 600, work)` runs `work` as of 10:00 three days ago.
 */
const onDay = <T>(day: number, minute: number, work: () => T) =>
  backdated(momentOf(today(day), minute), work);

const managerId = () => staffOf(PEOPLE.manager).id;

function seedCatalog(): void {
  // Starts from a copy of the beginners' course, which must exist already, and lets `course`
  // override it. Whatever an entry leaves out keeps the beginners' value.
  const add = (id: number, course: Partial<Course>) =>
    courses.add({
      ...courses.need(COURSE.beginners),
      id,
      sequence: 100 - id,
      images: [venuePicture(1, id), venuePicture(1, id + 1)],
      ...course,
    });
  add(CATALOG_COURSE.shared, {
    name: '体能与步法训练',
    storeIds: [chaoyang, haidian],
    minutes: 60,
    unitsPerSeat: 1,
    unitsPerCoach: 1,
    price: 12_000,
    trialPrice: 4900,
    places: 10,
    minPlaces: 3,
    introduction: '敏捷梯、启动与急停，让脚步先到位。',
    detail: '<h3>训练内容</h3><ul><li>敏捷梯与小碎步</li><li>分腿垫步与启动</li><li>核心与拉伸</li></ul>',
  });
  // Units follow the hours here: 60 minutes count 1 above, and 150 minutes count 2.5.
  add(CATALOG_COURSE.stopped, {
    name: '青少年网球夏令营',
    state: 'stopped',
    minutes: 150,
    unitsPerSeat: 2.5,
    unitsPerCoach: 2.5,
    price: 36_000,
    places: 12,
    introduction: '每年七、八月开营，半天训练加分组比赛。',
  });
  add(CATALOG_COURSE.deleted, {
    name: '亲子网球体验课',
    state: 'deleted',
    price: 16_000,
    introduction: '一位家长带一个孩子，一起学会颠球和对打。',
  });
}

/** With a card of lesson hours: the smallest is good for 180 days. */
function addStudent(index: number, name: string, daysBack: number, size: number): Student {
  const type = cardTypes.need(CARD_TYPE.lessons);
  // Spreads the joining times between 10:20 and 18:39: index 13 gives 620 + 533 % 500 = 653, or
  // 10:53.
  return onDay(-daysBack, 620 + ((index * 41) % 500), () => {
    // Index 0 gets `LAPSING.id` itself. Up to index 20 the sum in the phone number keeps eight
    // digits, so the numbers stay distinct and eleven digits long.
    const file = memberFiles.add({
      id: LAPSING.id + index,
      businessId: BUSINESS.chenguang,
      memberId: addMember({ phone: `159${10_527_384 + index * 2_140_617}` }).id,
      storeId: chaoyang,
      name,
      state: 'normal',
      channelId: CHANNEL.referral,
      advisorId: null,
      coachId: null,
      remark: '',
      createdAt: now(),
    });
    changeProfile(file, { realName: name });
    // `size` is a position in the type's items and must exist there, as the cast does not check
    // it.
    const { order, card } = orderCard(file.memberId, type, type.items[size] as CardItem, {
      opening: 'at-once',
    });
    payOrder(order, { method: 'wechat' });
    return { fileId: file.id, cardId: card.id };
  });
}

interface Series {
  courseId: number;
  coach: { phone: string };
  /** Its first and last day, counted from today. */
  days: [number, number];
  weekdays: number[];
  /**
   * In hours, with fractions: `[15, 16.5]` is stored as minutes 900 to 990.
   */
  hours: [number, number];
  /** A court by its number, or a place in words. */
  place: number | string;
}

/**
 * The store is settled before the class is built, because a court number means a different court
 * id in each store.
 */
function addClass(series: Series, more: Partial<FixedClass> & { name: string }): FixedClass {
  const { courseId, coach, days, weekdays, hours, place } = series;
  const course = courses.need(courseId);
  const storeId = more.storeId ?? chaoyang;
  // `more` is spread last, so its name replaces the course's name from `termsOf`, and its
  // students, label or places replace the defaults.
  const added = classes.add({
    ...termsOf(course),
    course,
    storeId,
    state: 'active',
    hidden: true,
    firstDay: today(days[0]),
    lastDay: today(days[1]),
    weekdays,
    startMin: hours[0] * 60,
    endMin: hours[1] * 60,
    courtIds: typeof place === 'number' ? [courtIdOf(storeId, place)] : [],
    typedPlace: typeof place === 'string' ? place : '',
    coachIds: [staffOf(coach).id],
    students: [],
    automatic: false,
    leadMinutes: 0,
    label: '',
    createdBy: managerId(),
    ...more,
  });
  // Planning covers only days from the current one on, so it runs three days before the first day,
  // or three days ago for a class yet to start. Without that, past days would have no tasks.
  onDay(Math.min(days[0], 0) - 3, 600, () => planTasks(added));
  return added;
}

/** Opens and enrolls the day, as of the day before it or of yesterday. */
function prepare(task: ClassTask, enrols = true): void {
  // 13 hours before midnight is 11:00 on the previous day; a future day counts from today's
  // midnight, so it is prepared yesterday at 11:00.
  backdated(Math.min(momentOf(task.day), momentOf(today())) - 13 * HOUR, () => {
    // An empty refusal means the day was opened, and only then are students enrolled.
    if (!refusalOf(() => openTask(task, managerId())) && enrols) orderTask(task, managerId());
  });
}

function holdPastDays({ id, coachIds: [coachId] }: FixedClass): void {
  for (const task of tasksOf(id).filter(({ day }) => day < today())) {
    prepare(task);
    // Read after `prepare`, since opening the day is what puts the lesson on the task.
    const { lesson } = task;
    if (!lesson) {
      cancelTask(task, managerId());
      continue;
    }
    // The roll is called at the start, before the lesson is completed five minutes after its end.
    backdated(lesson.startsAt, () =>
      enrolledIn(lesson).forEach((seat) => callRoll(seat, 'present', coachId)),
    );
    backdated(lesson.endsAt + 5 * MINUTE, () => completeLesson(lesson, coachId));
  }
}

/**
 * The day must be one that planning gave a task.
 */
const taskOn = ({ id }: FixedClass, day: number) =>
  tasksOf(id).find((task) => task.day === today(day)) as ClassTask;

const { beginners, improvers, doubles, juniors } = COURSE;
const fitness = CATALOG_COURSE.shared;
const EVERY_DAY = [1, 2, 3, 4, 5, 6, 7];

// prettier-ignore
const WEEKLY: [name: string, label: string, students: number, series: Series][] = [
  ['周一午后入门班', '零基础', 3, { courseId: beginners, coach: han, days: [-14, 70], weekdays: [1], hours: [15, 16.5], place: 5 }],
  ['周二四上午入门班', '零基础', 4, { courseId: beginners, coach: shen, days: [-7, 49], weekdays: [2, 4], hours: [10, 11.5], place: 5 }],
  ['周三午后进阶班', '2.5-3.0', 4, { courseId: improvers, coach: han, days: [-14, 70], weekdays: [3], hours: [15, 16.5], place: 5 }],
  ['周四双打配合班', '3.0 以上', 4, { courseId: doubles, coach: han, days: [-7, 77], weekdays: [4], hours: [16, 18], place: 7 }],
  ['周六上午进阶班', '3.0-3.5', 3, { courseId: improvers, coach: han, days: [-14, 70], weekdays: [6], hours: [10, 11.5], place: 5 }],
  ['周六少儿红球班', '5-7岁', 0, { courseId: juniors, coach: shen, days: [7, 91], weekdays: [6], hours: [15, 16], place: 6 }],
  ['周日少儿橙球班', '8-9岁', 0, { courseId: juniors, coach: shen, days: [7, 91], weekdays: [7], hours: [15, 16], place: 6 }],
  ['周日双打实战班', '3.5 以上', 4, { courseId: doubles, coach: han, days: [-7, 77], weekdays: [7], hours: [16, 18], place: 7 }],
];

/**
 * Takes six students: four fixed ones and two subscribers.
 */
function seedIntensive(students: Student[]): void {
  const [sure, unsure] = students.slice(4) as [Student, Student];
  const fixedClass = addClass(
    {
      courseId: improvers,
      coach: shen,
      days: [-3, 10],
      weekdays: EVERY_DAY,
      hours: [13, 14.5],
      place: '教学练习场',
    },
    { ...CLASS.intensive, places: 8, label: '2.5-3.5', students: students.slice(0, 4) },
  );
  // Both subscriptions must exist before any day is prepared, because enrolling reads them at that
  // moment.
  subscriptions.add({ ...sure, fixedClass, automatic: true });
  subscriptions.add({ fileId: unsure.fileId, cardId: null, fixedClass, automatic: false });
  holdPastDays(fixedClass);
  prepare(taskOn(fixedClass, 0));
  prepare(taskOn(fixedClass, 1));
  // Opened without enrolling, so that the days ahead show different stages: two enrolled, one only
  // opened, one cancelled.
  prepare(taskOn(fixedClass, 2), false);
  cancelTask(taskOn(fixedClass, 3), managerId());
}

export function seed(): void {
  seedCatalog();
  // Bought 179 days ago with 180 days to run, this card is about to lapse.
  const lapsing = addStudent(0, LAPSING.name, 179, 0);
  // They joined 125 to 163 days ago. Their index starts at 1 because 0 is taken above.
  const others = NAMES.map((name, index) => addStudent(index + 1, name, 125 + index * 2, 1));
  const some = (from: number, count: number) => others.slice(from, from + count);

  seedIntensive([lapsing, ...some(0, 5)]);

  // Sunday comes as 0 and is stored as 7. Using the weekday of the first day makes that day a
  // class day, which `taskOn` below relies on.
  const weekdays = [weekdayOf(today(2)) || 7];
  const clashing = addClass(
    { courseId: improvers, coach: ma, days: [2, 58], weekdays, hours: [18, 19.5], place: '教学练习场' },
    { ...CLASS.clashing, students: some(5, 2) },
  );
  prepare(taskOn(clashing, 2));

  // A lead of 1440 minutes makes each noon lesson due at noon the day before.
  holdPastDays(
    addClass(
      { courseId: fitness, coach: han, days: [-7, 56], weekdays: [2, 5], hours: [12, 13], place: '体能教室' },
      { ...CLASS.automatic, automatic: true, leadMinutes: 1440, students: some(7, 5) },
    ),
  );

  const stopped = addClass(
    {
      courseId: beginners,
      coach: shen,
      days: [-14, 42],
      weekdays: [5],
      hours: [18, 19.5],
      place: '教学练习场',
    },
    { ...CLASS.stopped, students: some(12, 2) },
  );
  // Past days are held while the class is still active; planning again after the stop removes the
  // days that have neither a lesson nor a cancellation.
  holdPastDays(stopped);
  planTasks(classes.update(stopped, { state: 'stopped' }));

  // Groups start at 5, 9, 13 and then 5 again, so classes share students, yet none reaches the
  // last three, who are used below.
  WEEKLY.forEach(([name, label, count, series], index) =>
    holdPastDays(addClass(series, { name, label, students: some(5 + ((index * 4) % 12), count) })),
  );
  addClass(
    { courseId: fitness, coach: gu, days: [1, 57], weekdays: [1, 3], hours: [9, 10], place: 3 },
    { name: '中关村晨间步法班', storeId: haidian, students: some(17, 3) },
  );
}

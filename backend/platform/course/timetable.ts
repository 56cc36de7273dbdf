// The courses that the stores teach, each at the same hours every day.

import { PEOPLE, STORE } from '../../core/cast.ts';
import { COACH } from '../../services/workSession/cast.ts';
import { COURSE } from './cast.ts';
import type { Lesson } from './records.ts';

/**
 * Short names keep each row of the table on one line. These come from the general cast and the
 * next ones from the coaches' own, but a row can mix them, since a slot asks only for a phone.
 */
const { coach: ma, withPayslip: han } = PEOPLE;
const { su, luo, gu, shen, fang, lu, du } = COACH;

/**
 * One row of the table, from which the seeding makes a course and all its lessons. The picked
 * fields keep the types of `Lesson`, so a change there shows up in the rows.
 */
export interface Slot extends Pick<Lesson, 'storeId' | 'sportId' | 'name' | 'places' | 'takesWaitlist'> {
  /**
   * Has to be unique in the table, as it becomes the course's id and a part of each lesson's id.
   * It also sets the sequence, 100 less the id: course 6 gets 94.
   */
  courseId: number;
  /**
   * Each must be on the staff of the business that runs the store, because the seeding looks them
   * up there.
   */
  coaches: { phone: string }[];
  /** By their numbers within the store. */
  courts: number[];
  /**
   * Hours of the day as decimals, so 18.5 is half past six in the evening. The end must be the
   * later one: the difference gives the length, and 18.5 to 20 makes 90 minutes.
   */
  hours: [from: number, to: number];
  /**
   * Whole yuan, multiplied by 100 for the price: 220 becomes 22000. Zero makes the course free,
   * its trial included.
   */
  yuan: number;
  /**
   * Kept on the course only; lessons reach it through their `course`.
   */
  introduction: string;
}

const { chaoyang, haidian, wangjing, xuhui, fengtai, tongzhou } = STORE;

// prettier-ignore
export const TIMETABLE: Slot[] = [
  { courseId: COURSE.beginners, storeId: chaoyang, sportId: 1, name: '成人网球入门班', coaches: [ma], courts: [6], hours: [10, 11.5], yuan: 220, places: 6, takesWaitlist: true, introduction: '从握拍和站位学起，八节课能连续对拉。' },
  { courseId: COURSE.improvers, storeId: chaoyang, sportId: 1, name: '正反手进阶小班', coaches: [ma], courts: [6], hours: [19, 20.5], yuan: 280, places: 4, takesWaitlist: true, introduction: '适合 2.5 至 3.5 水平，打磨上旋与落点控制。' },
  { courseId: COURSE.doubles, storeId: chaoyang, sportId: 1, name: '双打战术训练营', coaches: [han, gu], courts: [7], hours: [20, 22], yuan: 320, places: 8, takesWaitlist: true, introduction: '站位、抢网与发接发配合，半数时间用于实战。' },
  { courseId: COURSE.juniors, storeId: chaoyang, sportId: 1, name: '少儿网球启蒙班', coaches: [shen], courts: [6], hours: [16.5, 17.5], yuan: 180, places: 6, takesWaitlist: false, introduction: '5 至 9 岁，用游戏培养球感和协调性。' },
  { courseId: COURSE.taster, storeId: chaoyang, sportId: 24, name: '匹克球公开体验课', coaches: [gu], courts: [8, 9], hours: [14, 15], yuan: 0, places: 10, takesWaitlist: false, introduction: '零基础一小时上手，球拍由场馆提供。' },
  { courseId: 6, storeId: haidian, sportId: 1, name: '午间网球一小时', coaches: [gu], courts: [3], hours: [12, 13], yuan: 160, places: 4, takesWaitlist: true, introduction: '为上班族安排的多球训练，练完可淋浴。' },
  { courseId: 7, storeId: haidian, sportId: 1, name: '发球专项课', coaches: [gu], courts: [3], hours: [18, 19], yuan: 240, places: 4, takesWaitlist: true, introduction: '抛球、蹬转、击球点逐项拆解，配视频回放。' },
  { courseId: 8, storeId: wangjing, sportId: 2, name: '羽毛球步法基础班', coaches: [su], courts: [15, 16], hours: [18.5, 20], yuan: 150, places: 8, takesWaitlist: true, introduction: '前后场六点步法与高远球，打牢基本功。' },
  { courseId: 9, storeId: wangjing, sportId: 2, name: '羽毛球双打提高班', coaches: [su, fang], courts: [15, 16], hours: [20, 21.5], yuan: 180, places: 6, takesWaitlist: false, introduction: '平抽挡、轮转与封网，适合有一年以上球龄的球友。' },
  { courseId: 10, storeId: xuhui, sportId: 1, name: '滨江晨练网球课', coaches: [lu], courts: [4], hours: [8, 9], yuan: 200, places: 4, takesWaitlist: true, introduction: '迎着江风练底线对拉，唤醒一天的状态。' },
  { courseId: 11, storeId: fengtai, sportId: 2, name: '青少年羽毛球班', coaches: [luo], courts: [7, 8], hours: [17, 18.5], yuan: 130, places: 10, takesWaitlist: true, introduction: '8 至 15 岁分组教学，每月一次队内赛。' },
  { courseId: 12, storeId: tongzhou, sportId: 3, name: '篮球技巧训练课', coaches: [du], courts: [3], hours: [19, 20.5], yuan: 120, places: 12, takesWaitlist: false, introduction: '运球、投篮与挡拆配合，最后二十分钟分组对抗。' },
];

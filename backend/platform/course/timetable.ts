// The courses that the stores teach, each at the same hours every day.

import { PEOPLE, STORE } from '../../core/cast.ts';
import { avatarPicture } from '../../core/pictures.ts';
import { COURSE } from './cast.ts';
import type { Lesson, Teacher } from './records.ts';

const teacher = (name: string, avatar: number, intro: string): Teacher => ({
  name,
  avatar: avatarPicture(avatar),
  intro,
});

const ma = teacher(PEOPLE.coach.name, 20, '国家二级运动员，执教 8 年，擅长帮成人学员打好正反手基础。');
const shen = teacher('沈一诺', 5, '前省队队员，专注青少年启蒙，课堂节奏轻快。');
const han = teacher('韩磊', 8, '执教 12 年，主攻双打战术与网前技术。');
const gu = teacher('顾清', 11, '体育大学网球专项毕业，善用视频回放纠正动作。');
const luo = teacher('罗振宇', 14, '羽毛球国家一级运动员，步法教学细致。');
const fang = teacher('方晴', 17, '执教 6 年，带出多名区级比赛前三名。');
const du = teacher('杜明', 2, '前职业青年队后卫，注重基本功与比赛意识。');

export interface Slot extends Pick<
  Lesson,
  'storeId' | 'sportId' | 'name' | 'teachers' | 'places' | 'takesWaitlist'
> {
  courseId: number;
  hours: [from: number, to: number];
  yuan: number;
  introduction: string;
}

const { chaoyang, haidian, wangjing, xuhui, fengtai, tongzhou } = STORE;

// prettier-ignore
export const TIMETABLE: Slot[] = [
  { courseId: COURSE.beginners, storeId: chaoyang, sportId: 1, name: '成人网球入门班', teachers: [ma], hours: [10, 11.5], yuan: 220, places: 6, takesWaitlist: true, introduction: '从握拍和站位学起，八节课能连续对拉。' },
  { courseId: COURSE.improvers, storeId: chaoyang, sportId: 1, name: '正反手进阶小班', teachers: [ma], hours: [19, 20.5], yuan: 280, places: 4, takesWaitlist: true, introduction: '适合 2.5 至 3.5 水平，打磨上旋与落点控制。' },
  { courseId: COURSE.doubles, storeId: chaoyang, sportId: 1, name: '双打战术训练营', teachers: [han, gu], hours: [20, 22], yuan: 320, places: 8, takesWaitlist: true, introduction: '站位、抢网与发接发配合，半数时间用于实战。' },
  { courseId: COURSE.juniors, storeId: chaoyang, sportId: 1, name: '少儿网球启蒙班', teachers: [shen], hours: [16.5, 17.5], yuan: 180, places: 6, takesWaitlist: false, introduction: '5 至 9 岁，用游戏培养球感和协调性。' },
  { courseId: COURSE.taster, storeId: chaoyang, sportId: 24, name: '匹克球公开体验课', teachers: [gu], hours: [14, 15], yuan: 0, places: 10, takesWaitlist: false, introduction: '零基础一小时上手，球拍由场馆提供。' },
  { courseId: 6, storeId: haidian, sportId: 1, name: '午间网球一小时', teachers: [gu], hours: [12, 13], yuan: 160, places: 4, takesWaitlist: true, introduction: '为上班族安排的多球训练，练完可淋浴。' },
  { courseId: 7, storeId: haidian, sportId: 1, name: '发球专项课', teachers: [han], hours: [18, 19], yuan: 240, places: 4, takesWaitlist: true, introduction: '抛球、蹬转、击球点逐项拆解，配视频回放。' },
  { courseId: 8, storeId: wangjing, sportId: 2, name: '羽毛球步法基础班', teachers: [luo], hours: [18.5, 20], yuan: 150, places: 8, takesWaitlist: true, introduction: '前后场六点步法与高远球，打牢基本功。' },
  { courseId: 9, storeId: wangjing, sportId: 2, name: '羽毛球双打提高班', teachers: [luo, fang], hours: [20, 21.5], yuan: 180, places: 6, takesWaitlist: false, introduction: '平抽挡、轮转与封网，适合有一年以上球龄的球友。' },
  { courseId: 10, storeId: xuhui, sportId: 1, name: '滨江晨练网球课', teachers: [shen], hours: [8, 9], yuan: 200, places: 4, takesWaitlist: true, introduction: '迎着江风练底线对拉，唤醒一天的状态。' },
  { courseId: 11, storeId: fengtai, sportId: 2, name: '青少年羽毛球班', teachers: [fang], hours: [17, 18.5], yuan: 130, places: 10, takesWaitlist: true, introduction: '8 至 15 岁分组教学，每月一次队内赛。' },
  { courseId: 12, storeId: tongzhou, sportId: 3, name: '篮球技巧训练课', teachers: [du], hours: [19, 20.5], yuan: 120, places: 12, takesWaitlist: false, introduction: '运球、投篮与挡拆配合，最后二十分钟分组对抗。' },
];

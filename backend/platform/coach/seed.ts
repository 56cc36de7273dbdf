/*
 * Fills the coach tables with sample data: six coaches, lessons booked with them, and three
 * reviews. The lessons go through bookCoach and payOrder with the clock set back, so they pass the
 * same checks as a member's own booking. Coaches are added first because a booking needs the
 * stored record. The reviews and the final booking name coaches by id, which counts from 1 in the
 * order of the list.
 */
import { CROWD, PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, DAY, HOUR, MINUTE, momentOf, now, today } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { NOTE_PICTURE, unusedAvatar } from '../../core/pictures.ts';
import { coaches, coachReviews, type Coach } from './records.ts';
import { bookCoach } from './slots.ts';

const { chaoyang, haidian, xuhui } = STORE;
/**
 * Hours of the day at which a one-hour slot starts. slotsOf keeps the order given here, so a
 * coach's hours must ascend; that is why DAYTIME is spread before EVENINGS.
 */
const DAYTIME = [9, 10, 11, 14, 15, 16];
const EVENINGS = [17, 18, 19, 20];

// prettier-ignore
const COACHES: Omit<Coach, 'id' | 'avatar'>[] = [
  { name: '江屿', gender: 1, age: 29, heightCm: 183, playYears: 18, level: 50, rating: 49, ratingCount: 126, servedBefore: 412, pricePerHour: 38_000, storeId: chaoyang, hours: [...DAYTIME, ...EVENINGS], skills: ['正手', '发球', '战术', '视频纠错'], styles: ['技术分析', '严格高效'], intro: '前省队队员，每节课都有视频回放，帮你看清自己的动作。学费已含场地。' },
  { name: '苏禾', gender: 2, age: 26, heightCm: 170, playYears: 14, level: 45, rating: 50, ratingCount: 88, servedBefore: 265, pricePerHour: 28_000, storeId: chaoyang, hours: DAYTIME, skills: ['成人入门', '正手', '反手', '步伐'], styles: ['耐心细致', '善于鼓励'], intro: '带过两百多位零基础学员，第一节课就让你打上来回球。场地我来订，费用另付。' },
  { name: '老魏', gender: 1, age: 46, heightCm: 176, playYears: 30, level: 45, rating: 48, ratingCount: 203, servedBefore: 980, pricePerHour: 32_000, storeId: haidian, hours: EVENINGS, skills: ['双打', '截击', '高压球', '战术'], styles: ['基础扎实', '应赛导向'], intro: '执教二十年，专治双打站位乱、网前不敢抢。场地我来订，费用另付。' },
  { name: '叶知秋', gender: 2, age: 33, heightCm: 166, playYears: 20, level: 40, rating: 47, ratingCount: 64, servedBefore: 190, pricePerHour: 24_000, storeId: haidian, hours: [10, 11, 16, 17], skills: ['青少年培训', '步伐', '体能'], styles: ['趣味教学', '耐心细致'], intro: '两个孩子的妈妈，懂得怎样让小朋友爱上网球。场地我来订，费用另付。' },
  { name: '小柯', gender: 1, age: 22, heightCm: 179, playYears: 9, level: 35, rating: 46, ratingCount: 21, servedBefore: 57, pricePerHour: 15_000, storeId: haidian, hours: [7, 8, ...EVENINGS], skills: ['正手', '反手', '体能'], styles: ['陪练对抗'], intro: '校队在读，喂球稳定，适合想多打回合的球友。场地请自己订好。' },
  { name: '陆遥', gender: 2, age: 31, heightCm: 174, playYears: 22, level: 55, rating: 49, ratingCount: 97, servedBefore: 338, pricePerHour: 52_000, storeId: xuhui, hours: DAYTIME, skills: ['应赛备战', '发球', '心理', '挑高球'], styles: ['应赛导向', '技术分析'], intro: '退役职业球员，为准备比赛的学员制定完整的训练计划。学费已含场地。' },
];

// prettier-ignore
const REVIEWS = [
  { coachId: 1, memberId: 105, anonymous: false, score: 50, daysAgo: 2, photo: NOTE_PICTURE.serveAtDusk, content: '跟江教练上了六节课，每次都录下来一帧一帧地看，发球总算不靠运气了。' },
  { coachId: 2, memberId: 112, anonymous: true, score: 50, daysAgo: 5, photo: NOTE_PICTURE.tennisLesson, content: '三十多岁才第一次拿拍，本来很怕丢人。苏禾教练特别有耐心，第一节课就打上了来回球。' },
  { coachId: 3, memberId: 115, anonymous: false, score: 45, daysAgo: 9, photo: NOTE_PICTURE.doublesPartners, content: '和搭档一起找老魏练双打，站位讲得明明白白。就是晚上的课太抢手，得早点约。' },
];

/**
 * Books and pays one hour as if it had happened in the past. The hour must be one of the coach's
 * own, or bookCoach refuses it.
 */
function bookedEarlier(coach: Coach, memberId: number, daysAhead: number, hour: number) {
  const startsAt = momentOf(today(daysAhead), hour * 60);
  // A coming lesson is booked a day before now, a past one a day before it began. Without the
  // minimum, a past lesson would be booked after its start, when slotsOf no longer offers it.
  const bookedAt = Math.min(now(), startsAt) - DAY;
  const [order] = backdated(bookedAt, () => bookCoach(coach, memberId, [startsAt / HOUR]));
  // Twenty minutes falls after the coach's ten-second answer, before which beforePay refuses, and
  // within the two hours allowed for payment.
  if (order) backdated(bookedAt + 20 * MINUTE, () => payOrder(order, { method: 'wechat' }));
}

export function seedCoaches(): void {
  // Each coach takes three members, starting one place further along the crowd. The member at
  // index 2 meets the first coach in three days, the second in two and the third tomorrow, so
  // nobody has two of these lessons on one day.
  COACHES.forEach((fields, index) => {
    const coach = coaches.add({ ...fields, avatar: unusedAvatar(fields.gender) });
    // Every coach's last hour is taken on the next few days.
    CROWD.slice(index, index + 3).forEach(({ id }, day) =>
      bookedEarlier(coach, id, day + 1, Math.max(...coach.hours)),
    );
  });
  // daysAgo and photo are taken out here, so that the stored review holds only the time and
  // picture list made from them.
  for (const { daysAgo, photo, ...review } of REVIEWS) {
    coachReviews.add({ ...review, images: [photo.url], writtenAt: now() - daysAgo * DAY });
  }
  // A lesson that is already over, two weeks back at 10:00, which is among the first coach's
  // hours.
  bookedEarlier(coaches.need(1), PEOPLE.regular.id, -14, 10);
}

/*
 * Seeds the coach follow-ups that the demo member sees. Two businesses get the same general
 * template, then the written notes are paired with the lessons that `PEOPLE.regular` has a roll
 * call for at one store, each pair becoming one feedback and one published growth record. Rows go
 * straight into the tables, so neither the checks of `writeFeedback` and `openGrowth` nor their
 * notices run. Lesson seats therefore have to be seeded before this.
 */
import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { HOUR } from '../../core/clock.ts';
import { NOTE_PICTURE } from '../../core/pictures.ts';
import { lessonSeatsOf } from '../course/records.ts';
import { feedbacks, growthRecords, growthTemplates, type GrowthField } from './records.ts';

/**
 * These keys serve twice, as the dimension keys of the radar field and as the keys of each
 * `Ability` score below. A dimension whose key has no score is dropped on the wire, so the two
 * have to agree.
 */
const SKILLS = { forehand: '正手', backhand: '反手', serve: '发球', footwork: '步法', stamina: '体能' };

export const STANDARD_FIELDS: GrowthField[] = [
  { key: 'Content', label: '整体表现', type: 'rating', required: true },
  {
    key: 'Summary',
    label: '训练总结',
    type: 'textarea',
    required: true,
    topic: 'lesson',
    placeholder: '练了什么，完成得怎样',
  },
  {
    key: 'Ability',
    label: '能力评估',
    type: 'radar',
    dimensions: Object.entries(SKILLS).map(([key, label]) => ({ key, label, max: 10 })),
  },
  { key: 'NextGoal', label: '下次目标', type: 'textarea', topic: 'next' },
  { key: 'Photos', label: '训练照片', type: 'image' },
];

const { tennisLesson, nightRally, forehandOnClay, ballOnTheLine } = NOTE_PICTURE;

/** One for each lesson that `PEOPLE.regular` attended, the earliest first. */
// prettier-ignore
const FOLLOW_UPS = [
  {
    feedback: { content: '第一次来进阶班，底子不错。正手引拍偏晚，来球过网时就要完成转肩；回家可以对着镜子空挥，每天三组。', images: [], reply: { content: '谢谢教练，已经开始每天空挥了！', images: [] } },
    growth: { Content: 3, Summary: '正手平击稳定，上旋不足；反手多以切削过渡。', Ability: { forehand: 6, backhand: 4, serve: 5, footwork: 5, stamina: 6 }, NextGoal: '提前转肩，正手连续对拉 15 拍。', Photos: [tennisLesson.url] },
  },
  {
    feedback: { content: '双反今天有突破，左手主导的感觉找到了。击球后记得立刻回位，别站在原地看球。', images: [nightRally.url], reply: null },
    growth: { Content: 4, Summary: '正手对拉最多 19 拍，目标达成。双反开始主动发力。', Ability: { forehand: 7, backhand: 5, serve: 5, footwork: 6, stamina: 6 }, NextGoal: '每一拍都带上分腿垫步，反手斜线 10 球进 6。', Photos: [nightRally.url] },
  },
  {
    feedback: { content: '今天的斜线落点明显变深，十个球有七个过了发球线。跑动中击球时重心还是偏高，下节课重点练开放式站位。', images: [forehandOnClay.url, tennisLesson.url], reply: { content: '收到！膝盖有点酸，下次我早点来热身。', images: [] } },
    growth: { Content: 5, Summary: '上旋质量提升明显，反手斜线 10 球进 7。分腿垫步已成习惯。', Ability: { forehand: 8, backhand: 6, serve: 6, footwork: 7, stamina: 7 }, NextGoal: '跑动中用开放式站位击球，二发开始加旋转。', Photos: [forehandOnClay.url, ballOnTheLine.url, tennisLesson.url] },
  },
];

/**
 * The number of notes and of attended lessons are tied: fewer lessons than notes stops the seed
 * with an error, while surplus lessons simply stay without a follow-up.
 */
export function seedTraining(): void {
  // An empty `courseIds` makes this the fallback that `templateOf` takes when no template of the
  // business lists the course.
  const standardOf = (businessId: number) =>
    growthTemplates.add({
      businessId,
      name: '标准成长档案',
      courseIds: [],
      withAi: true,
      fields: STANDARD_FIELDS,
    });
  const template = standardOf(BUSINESS.chenguang);
  standardOf(BUSINESS.feiyu);

  const attended = lessonSeatsOf(PEOPLE.regular.id, STORE.chaoyang).filter((seat) => seat.rollCall);
  for (const { feedback, growth } of FOLLOW_UPS) {
    // Taking from the end gives the earliest lesson to the first note only while `lessonSeatsOf`
    // lists the latest lesson first.
    const seat = attended.pop();
    const coachId = seat?.session.coachIds[0];
    if (!seat || !coachId) throw new Error('A seeded follow-up has no attended lesson');
    const followUp = { seat, coachId, writtenAt: seat.session.endsAt + HOUR };
    feedbacks.add({ ...followUp, ...feedback });
    // Being published with no read time, the record is visible to the member at once and still
    // counts as unread.
    growthRecords.add({ ...followUp, template, state: 'published', values: growth, readAt: null });
  }
}

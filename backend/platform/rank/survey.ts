/*
 * Offers a short self-assessment and turns the answers into a suggested level. Everyone gets the
 * suggestion back, but it is stored only while nothing firmer than a self-assessment stands behind
 * the member's level.
 */
import { refuse } from '../../core/refusal.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Routes } from '../../http/subject.ts';
import { assessLevel, LEVEL_STAGE, levelText } from './levels.ts';
import { standingOf } from './standing.ts';

// An option is worth its position: 0, 1 or 2 points.
// prettier-ignore
const QUESTIONS = [
  { title: '你打网球多久了？', options: ['不到一年', '一到三年', '三年以上'] },
  { title: '正手对拉能连续多少拍？', options: ['五拍以内', '十拍左右', '二十拍以上，能控制落点'] },
  { title: '反手的情况是？', options: ['尽量躲开反手', '中速来球能稳定回过去', '能变线，也会切削'] },
  { title: '发球的情况是？', options: ['经常双误', '二发能稳定发进', '一发有威胁，二发带旋转'] },
  { title: '网前的情况是？', options: ['很少上网', '能处理简单的截击', '会主动上网，高压球有把握'] },
  { title: '打过什么比赛？', options: ['没有打过计分赛', '常和球友打计分赛', '参加过正式的业余比赛'] },
];

/**
 * In tenths like all levels, so suggestions run from 1.5 to 4.5 in halves.
 */
const LOWEST = 15;
const HIGHEST = 45;
const STEP = 5;

export const surveyRoutes: Routes = {
  'GET /v1/platform/tournament/level/survey': () => ({
    tip: '请按最近三个月的真实水平作答，约一分钟完成。',
    questions: QUESTIONS,
    notes: ['自测结果用于推荐参赛级别，最高推荐到 4.5 级。', '经裁判评估或比赛校准的级别，不会被自测改变。'],
    confirmText: '我承诺自评真实，并接受裁判现场评估',
  }),

  'POST /v1/platform/tournament/level/survey'(call) {
    const { id } = requireMember(call);
    const answers = call.ints('answers');
    if (answers.length !== QUESTIONS.length || answers.some((answer) => answer < 0 || answer > 2)) {
      refuse('请回答全部题目');
    }
    const rawScore = answers.reduce((sum, answer) => sum + answer, 0);
    const share = rawScore / (QUESTIONS.length * 2);
    // Rounds down to a whole step: 7 of 12 points are 17.5 of the 30 tenths, which is 3 full
    // steps, so 15 + 15 = 30, or "3.0".
    const level = LOWEST + Math.floor((share * (HIGHEST - LOWEST)) / STEP) * STEP;
    // Asks standingOf and not the stored stage, because a self-assessed level that enough matches
    // have confirmed is protected too.
    const isVouchedFor = standingOf(id).stage > LEVEL_STAGE.selfAssessed;
    if (!isVouchedFor) assessLevel(id, level, LEVEL_STAGE.selfAssessed);
    return { rawScore, score: Math.round(share * 100), level: levelText(level) };
  },
};

import { sumOf } from '@/lib/format/number';

import type { LevelSurveyResult } from './types';

/** The position of the chosen option, which also gives the points for it. */
export const UNANSWERED = -1;

export function surveyProgress(answers: readonly number[]) {
  const given = answers.filter((answer) => answer !== UNANSWERED);
  const score = sumOf(given, (points) => points);
  return {
    complete: answers.length > 0 && given.length === answers.length,
    line: `已答 ${given.length}/${answers.length} · 当前 ${score} 分`,
  };
}

export const optionText = (option: string, position: number) =>
  `${'ABC'.charAt(position)}（${position} 分）：${option}`;

export const resultText = ({ rawScore, score, level }: LevelSurveyResult) =>
  `本次自评 ${rawScore} 分（折 ${score} 分）\n系统推荐参赛级别：${level} 级\n\n` +
  '最终级别以裁判现场评估为准，前 3 场比赛后系统还会自动校准一次。';

export interface ExamQuestion {
  title: string;
  options: readonly [string, string, string];
  /** The position of the right option. */
  answer: number;
}

/** For each question, the position that was chosen. */
export type ExamAnswers = readonly (number | null)[];

export interface ExamResult {
  score: number;
  passed: boolean;
}

export const EXAM_PASS_SCORE = 80;

export const EXAM_QUESTIONS: readonly ExamQuestion[] = [
  {
    title: '客户对服务安排不满意时，你应该怎么做？',
    options: ['坚持原有安排，不必解释', '保持冷静、耐心沟通，必要时请平台协助', '立即结束服务并离开'],
    answer: 1,
  },
  {
    title: '客户提出私下付款并取消平台订单，你应该？',
    options: ['婉拒，并按平台订单完成服务', '是熟客就可以答应', '答应，并给对方一些折扣'],
    answer: 0,
  },
  {
    title: '服务开始前，需要与客户确认哪些内容？',
    options: ['只确认费用', '不用确认，到场再说', '时间、地点、项目、费用与安全注意事项'],
    answer: 2,
  },
  {
    title: '遇到辱骂或挑衅时，正确的做法是？',
    options: ['当场回击', '停止争执，保留证据并联系平台', '把对方的信息发到网上'],
    answer: 1,
  },
  {
    title: '以下哪种行为是平台禁止的？',
    options: ['提前到场做准备', '课后给出训练建议', '在平台之外收款或私下约单'],
    answer: 2,
  },
];

export function scoreExam(answers: ExamAnswers): ExamResult {
  const right = EXAM_QUESTIONS.filter(({ answer }, index) => answers[index] === answer).length;
  const score = Math.round((right * 100) / EXAM_QUESTIONS.length);
  return { score, passed: score >= EXAM_PASS_SCORE };
}

export const isExamComplete = (answers: ExamAnswers) =>
  EXAM_QUESTIONS.every((_, index) => answers[index] != null);

// One follow-up of a candidate: a note, an interview or an offer, perhaps with a move to the next stage.
import { toCents } from '@/lib/format/money';
import { chinaDateTime } from '@/lib/work/core/workflow';
import { hrOptions, type LabeledOption } from '@/lib/work/kit/options';

import { CANDIDATE_STAGES } from './labels';
import { typedNumber } from './typedNumber';

export const FOLLOW_UP_KINDS = {
  note: '沟通记录',
  interview: '面试预约 / 评价',
  offer: 'Offer 凭证',
} as const;

const NEXT_STAGES: Record<string, string[]> = {
  applied: ['screening', 'rejected', 'withdrawn'],
  screening: ['interview', 'rejected', 'withdrawn'],
  interview: ['offer', 'rejected', 'withdrawn'],
  offer: ['accepted', 'rejected', 'withdrawn'],
  accepted: ['hired', 'withdrawn'],
};

export const stageOptions = (stage: string): LabeledOption[] => [
  { value: '', label: '仅追加记录' },
  ...hrOptions(CANDIDATE_STAGES).filter(({ value }) => NEXT_STAGES[stage]?.includes(value)),
];

export type RecruitmentDetails = ReturnType<typeof newRecruitmentDetails>;

export const newRecruitmentDetails = () => ({
  /** "true" scores four dimensions in place of one total. */
  detailed: 'false',
  dimensions: ['专业能力', '沟通协作', '岗位匹配', '发展潜力'].map((dimension) => ({ dimension, score: '' })),
  position: '',
  monthlySalary: '',
  expectedStart: '',
  sentAt: '',
  terms: '',
  attended: '',
  cost: '',
});

const cents = (yuan: string, name: string) => toCents(typedNumber(yuan, name));

function evaluationOf({ dimensions }: RecruitmentDetails) {
  if (dimensions.some(({ dimension, score }) => !dimension.trim() || !score.trim())) {
    throw new Error('请完整填写四个评分维度及分数');
  }
  return dimensions.map(({ dimension, score }) => ({ dimension, score: typedNumber(score, '分数') }));
}

function offerOf({ position, monthlySalary, expectedStart, sentAt, terms }: RecruitmentDetails) {
  if (!position.trim() || !monthlySalary || !expectedStart || !sentAt) {
    throw new Error('请完整填写 Offer 岗位、月薪、入职日期及发送时间');
  }
  return {
    position,
    monthlySalary: cents(monthlySalary, '税前月薪'),
    expectedStart,
    sentAt: chinaDateTime(sentAt, '请检查 Offer 时间'),
    terms,
  };
}

/** Throws words for the user. */
export function recruitmentDetailsPayload(kind: string, details: RecruitmentDetails) {
  const interview = kind === 'interview';
  return {
    cost: details.cost ? cents(details.cost, '招聘费用') : undefined,
    attended: interview && details.attended ? details.attended === 'true' : undefined,
    evaluation: interview && details.detailed === 'true' ? evaluationOf(details) : undefined,
    offer: kind === 'offer' ? offerOf(details) : undefined,
  };
}

export type FollowUpDraft = ReturnType<typeof newFollowUp>;

export const newFollowUp = () => ({
  stage: '',
  staffId: '',
  kind: 'note',
  time: '',
  result: '',
  interviewerId: '',
  score: '',
  details: newRecruitmentDetails(),
});

export const asksTotalScore = ({ kind, details }: FollowUpDraft) =>
  kind === 'interview' && details.detailed !== 'true';

function recruitmentOf(draft: FollowUpDraft) {
  const { kind, result, details, time, interviewerId, score } = draft;
  return {
    kind,
    result,
    ...recruitmentDetailsPayload(kind, details),
    scheduledAt: time ? chinaDateTime(time, '时间格式应为 YYYY-MM-DD HH:mm') : undefined,
    interviewerId: kind === 'interview' && interviewerId ? Number(interviewerId) : undefined,
    score: asksTotalScore(draft) && score.trim() ? typedNumber(score, '评分') : undefined,
  };
}

export type FollowUpBody = ReturnType<typeof followUpBody>;

/** Only what the form shows is sent. Throws words for the user. */
export function followUpBody(draft: FollowUpDraft, note: string) {
  const hired = draft.stage === 'hired';
  if (hired && !draft.staffId) throw new Error('请选择关联的已开通员工');
  return {
    note,
    stage: draft.stage || undefined,
    staffId: hired ? Number(draft.staffId) : undefined,
    recruitment: draft.kind === 'note' ? undefined : recruitmentOf(draft),
  };
}

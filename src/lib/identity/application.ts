import { toCents } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { num } from '@/lib/read/fields';

import { EXAM_PASS_SCORE, EXAM_QUESTIONS, isExamComplete, scoreExam, type ExamAnswers } from './exam';
import { ROLE_CONFIG, ROLE_TYPE, TALENT_MIN_FOLLOWERS, type RoleKey } from './roles';

export const MAX_CERTS = 6;

export const BLANK_APPLICATION = {
  realName: '',
  idNumber: '',
  sportIds: [1],
  skills: [] as string[],
  teachingStyles: [] as string[],
  ntrp: 3,
  playYears: '',
  /** Yuan an hour. */
  price: '',
  intro: '',
  platform: '',
  followers: '',
  link: '',
  video: '',
  certs: [] as string[],
  answers: EXAM_QUESTIONS.map(() => null) as ExamAnswers,
  pledged: false,
};

export type ApplicationDraft = typeof BLANK_APPLICATION;
export type RoleApplication = ReturnType<typeof applicationBody>;

const centsOf = (price: string) => toCents(num(price));

function formFault(role: RoleKey, draft: ApplicationDraft): string | null {
  const config = ROLE_CONFIG[role];
  if (!draft.realName.trim()) return '请填写真实姓名';
  if (!/^(\d{15}|\d{17}[\dX])$/i.test(draft.idNumber.trim())) return '请填写正确的身份证号';
  if (draft.sportIds.length === 0) return '请至少选择一个运动项目';
  if (config.videoLabel && !draft.video) return `请上传${config.videoLabel}`;
  if (config.needTeachingStyles && draft.teachingStyles.length === 0) return '请选择教学风格';
  if (config.certRequired && draft.certs.length === 0) return `请上传${config.certLabel}`;
  if (config.isTalent && !draft.platform.trim()) return '请填写主要平台';
  if (config.isTalent && num(draft.followers) < TALENT_MIN_FOLLOWERS) {
    return `达人入驻需至少 ${TALENT_MIN_FOLLOWERS / 10_000} 万粉丝`;
  }
  if (!/^\d*$/.test(draft.playYears)) return '球龄请填写整数';
  if (centsOf(draft.price) <= 0) return `请填写${config.priceLabel}`;
  return isExamComplete(draft.answers) ? null : '请完成全部考核题目';
}

/** The first fault, as its alert. */
export function validateApplication(
  role: RoleKey,
  draft: ApplicationDraft,
): [title: string, message: string] | null {
  const fault = formFault(role, draft);
  if (fault) return ['提示', fault];
  const { score, passed } = scoreExam(draft.answers);
  if (!passed) return ['考核未通过', `当前 ${score} 分，需达到 ${EXAM_PASS_SCORE} 分才能提交，请重新作答。`];
  return draft.pledged ? null : ['提示', '请先阅读并承诺遵守平台从业规范'];
}

/** The platform has no fields for these, and reads them at the start of the introduction. */
const talentDetails = ({ platform, followers, link }: ApplicationDraft) =>
  `达人资料：主要平台 ${platform.trim()}，粉丝 ${followers.trim()}。${link.trim() && `主页链接：${link.trim()}。`}`;

export function applicationBody(role: RoleKey, draft: ApplicationDraft, avatar = '') {
  const config = ROLE_CONFIG[role];
  const { score, passed } = scoreExam(draft.answers);
  return {
    role_type: ROLE_TYPE[role],
    avatar,
    real_name: draft.realName.trim(),
    id_card_no: draft.idNumber.trim(),
    play_years: num(draft.playYears),
    ntrp_level: config.needNtrp ? Math.round(draft.ntrp * 10) : 0,
    sport_type_ids: draft.sportIds.join(','),
    skill_tags: draft.skills.length > 0 ? JSON.stringify(draft.skills) : '',
    teaching_styles: config.needTeachingStyles ? JSON.stringify(draft.teachingStyles) : '',
    cert_media: JSON.stringify(draft.certs),
    cover_video: draft.video,
    self_intro: joined([config.isTalent && talentDetails(draft), draft.intro.trim()], ''),
    price_per_hour: centsOf(draft.price),
    training_signed: true,
    exam_score: score,
    exam_passed: passed,
    exam_answers: JSON.stringify(draft.answers),
  };
}

export const ROLE_TYPE = { coach: 1, caddie: 2, talent: 3 } as const;

export type RoleKey = keyof typeof ROLE_TYPE;

/** What the form asks of a role. */
export interface RoleConfig {
  title: string;
  /** Empty for a role that uploads no video. */
  videoLabel: string;
  certLabel: string;
  certRequired: boolean;
  priceLabel: string;
  needNtrp: boolean;
  needTeachingStyles: boolean;
  isTalent: boolean;
  skillTitle: string;
  skillOptions: readonly string[];
}

export const ROLE_CONFIG: Record<RoleKey, RoleConfig> = {
  coach: {
    title: '认证教练',
    videoLabel: '打球视频',
    certLabel: '资质证书',
    certRequired: true,
    priceLabel: '课时费',
    needNtrp: true,
    needTeachingStyles: true,
    isTalent: false,
    skillTitle: '擅长技能',
    skillOptions: ['正手', '反手', '发球', '截击', '步法', '战术', '体能', '心理'],
  },
  caddie: {
    title: '认证球童',
    videoLabel: '服务视频',
    certLabel: '补充证明',
    certRequired: false,
    priceLabel: '服务费',
    needNtrp: false,
    needTeachingStyles: false,
    isTalent: false,
    skillTitle: '服务标签',
    skillOptions: ['捡球补球', '场地整理', '赛事计分', '装备协助', '儿童协助', '沟通主动'],
  },
  talent: {
    title: '认证达人',
    videoLabel: '',
    certLabel: '粉丝证明',
    certRequired: true,
    priceLabel: '合作报价',
    needNtrp: false,
    needTeachingStyles: false,
    isTalent: true,
    skillTitle: '内容方向',
    skillOptions: ['运动探店', '训练分享', '装备测评', '赛事记录', '短视频', '直播互动'],
  },
};

export const TEACHING_STYLES = ['耐心细致', '严格高效', '善于鼓励', '循序渐进', '幽默风趣', '实战导向'];
export const NTRP_LEVELS = [2, 2.5, 3, 3.5, 4, 4.5, 5, 5.5, 6];
export const TALENT_MIN_FOLLOWERS = 10_000;

export const roleOf = (key?: string): RoleKey => (key === 'caddie' || key === 'talent' ? key : 'coach');

type AuditState = 'none' | 'review' | 'passed' | 'rejected';

const AUDIT_STATES: Record<number, AuditState> = { 1: 'review', 2: 'review', 3: 'passed', 4: 'rejected' };
const AUDIT_LABELS = { none: '未申请', review: '审核中', passed: '已通过', rejected: '已驳回' };

export const auditState = (auditStatus = 0): AuditState => AUDIT_STATES[auditStatus] ?? 'none';

export const auditLabel = (auditStatus: number) => AUDIT_LABELS[auditState(auditStatus)];

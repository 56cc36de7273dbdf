// Members who ask to be certified as coach, caddie or talent. The platform decides, not a store.

import { now } from '../../core/clock.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { onAccountClosed } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';
import type { Input } from '../../http/Input.ts';
import { certify, type Role } from '../community/identities.ts';

/**
 * The lowest score that passes: 80 is accepted, 79 refused.
 */
const PASS_SCORE = 80;

const ROLES: Record<number, { role: Role; name: string }> = {
  1: { role: 'coach', name: '认证教练' },
  2: { role: 'caddie', name: '认证球童' },
  3: { role: 'talent', name: '认证达人' },
};

export interface RoleApplication {
  id: number;
  memberId: number;
  roleType: number;
  state: 'pending' | 'passed' | 'rejected';
  rejectReason: string;
  /** As it was sent. */
  form: Record<string, unknown>;
  createdAt: number;
}

const applications = new Table<RoleApplication>('申请不存在');
/**
 * Keeps a member's applications together, decided ones included, for the lookups below.
 */
const applicationsOf = applications.index(({ memberId }) => memberId);

// The forms hold a real name and an identity number, so they go when the account does.
onAccountClosed((memberId) => applicationsOf(memberId).forEach(({ id }) => applications.remove(id)));

/**
 * The last one added counts as current; undefined for a member who never applied.
 */
export const latestApplicationOf = (memberId: number) => applicationsOf(memberId).at(-1);

const roleOf = (roleType: number) => ROLES[roleType] ?? refuse('请选择要申请的身份');

export function applyForRole(memberId: number, form: Input): RoleApplication {
  const roleType = form.int('role_type');
  // Called only for its refusal. An unknown type is never stored, so `decideApplication` can count
  // on finding the role.
  roleOf(roleType);
  // Only a pending application blocks another, which keeps at most one open per member, and that
  // one the latest. After a pass or a rejection a new one is added beside the old.
  if (latestApplicationOf(memberId)?.state === 'pending') refuse('你有一个正在审核中的申请，请勿重复提交');
  if (!form.text('real_name').trim()) refuse('请填写真实姓名');
  // Fifteen digits, or seventeen followed by a digit or an X in either case.
  if (!/^(\d{15}|\d{17}[\dX])$/i.test(form.text('id_card_no'))) refuse('请填写正确的身份证号');
  if (form.int('price_per_hour') <= 0) refuse('请填写每小时的价格');
  if (form.int('exam_score') < PASS_SCORE) refuse('考核未通过');
  if (!form.flag('training_signed')) refuse('请先承诺遵守平台从业规范');
  return applications.add({
    memberId,
    roleType,
    state: 'pending',
    rejectReason: '',
    form: form.values,
    createdAt: now(),
  });
}

/** Without a reason to reject it, the application passes. */
export function decideApplication(memberId: number, rejectReason: string): void {
  const application = latestApplicationOf(memberId);
  // The optional chaining also refuses a member without any application. Once decided, the state
  // is no longer pending, so a second decision stops here and neither certifies nor notifies
  // again.
  if (application?.state !== 'pending') refuse('该会员没有待审核的申请');
  const { role, name } = roleOf(application.roleType);
  applications.update(application, { state: rejectReason ? 'rejected' : 'passed', rejectReason });
  if (!rejectReason) certify(memberId, role);
  notifyMember(memberId, {
    title: rejectReason ? '入驻申请未通过' : '入驻申请已通过',
    content: rejectReason ? `你的${name}申请未通过：${rejectReason}` : `恭喜，你已成为平台${name}。`,
    link: '/identity',
  });
}

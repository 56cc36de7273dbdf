/*
 * Lets members apply for a platform role and venues apply to join. The role routes take the member
 * from the sign-in, pass the call on as the form, and translate the stored application into status
 * codes. Submitting and resubmitting both end in `applyForRole`; its result waits as pending until
 * the lever calls `decideApplication`. The merchant route asks for no sign-in.
 */
import { PEOPLE } from '../../core/cast.ts';
import { daysAgo } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { Input } from '../../http/Input.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { applyAsMerchant, merchantApplications } from './merchants.ts';
import { applyForRole, decideApplication, latestApplicationOf, type RoleApplication } from './roles.ts';

/**
 * Code 0 is not listed here: the status route sends it for a member who has never applied.
 */
const AUDIT_STATUS = { pending: 1, passed: 3, rejected: 4 } as const;

const statusToWire = ({ state, roleType, rejectReason }: RoleApplication) => ({
  audit_status: AUDIT_STATUS[state],
  role_type: roleType,
  reject_reason: rejectReason,
});

export const identity: Subject = {
  seed() {
    const form = new Input({
      role_type: 2,
      real_name: PEOPLE.rival.name,
      id_card_no: '110105199901010000',
      price_per_hour: 8000,
      exam_score: 100,
      training_signed: true,
    });
    // Runs the same checks as a real submission, so the form above has to satisfy them all. It is
    // left pending, which gives the decision lever's example something to decide.
    daysAgo(1, () => applyForRole(PEOPLE.rival.id, form));
  },
  routes: {
    'GET /v1/platform/coach_apply/status'(call) {
      const latest = latestApplicationOf(requireMember(call).id);
      return latest ? statusToWire(latest) : { audit_status: 0 };
    },
    'POST /v1/platform/coach_apply/submit': (call) =>
      statusToWire(applyForRole(requireMember(call).id, call)),
    'POST /v1/platform/coach_apply/resubmit'(call) {
      const memberId = requireMember(call).id;
      // A member without an application is refused here too, as is one whose latest is pending or
      // passed. `applyForRole` then adds a new application and keeps the rejected one.
      if (latestApplicationOf(memberId)?.state !== 'rejected') refuse('没有可重新提交的申请');
      return statusToWire(applyForRole(memberId, call));
    },
    'POST /v1/platform/merchant_apply/submit': applyAsMerchant,
  },
  levers: {
    'role-application-is-decided': {
      about: 'The platform grants the role that `memberId` applied for; with a `rejectReason` it says no.',
      example: { memberId: PEOPLE.rival.id },
      pull: (input) => decideApplication(input.int('memberId'), input.text('rejectReason')),
    },
    'merchant-applications': {
      about: 'Shows the venues that have asked to join.',
      pull: () => merchantApplications.all().map(({ venueName, storeNames }) => ({ venueName, storeNames })),
    },
  },
};

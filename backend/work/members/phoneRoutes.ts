/*
 * Changes a member's number, merges two members, and keeps the requests that wait for a decision.
 * A change by an advisor is stored as pending, while one by other editors goes straight to
 * changePhone. Approving a request later ends in that same function. Both ways check reach through
 * requireChangeable first, and the moving of records is left to moving.ts.
 */
import { now } from '../../core/clock.ts';
import { memberFiles } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { logChange } from './editing.ts';
import { isAmong, isOthers, requireChangeable, requireEditor, requireViewer } from './finding.ts';
import { changePhone, checkPhoneIsFree, mergeFiles } from './moving.ts';
import { checkNoPhoneChange, phoneChanges, phoneChangesOf, phoneOf } from './records.ts';
import { PHONE_CHANGE_STATUS, phoneChangeRow } from './wire.ts';

/**
 * A request has no reach of its own: it is seen by whoever may see the file that it names, in the
 * stores now acted for.
 */
export const phoneChangesSeenBy = (acting: Acting) =>
  phoneChangesOf(acting.business.id).filter(({ fileId }) => {
    const file = memberFiles.need(fileId);
    return isAmong(acting.storeIds, file) && !isOthers(acting, file);
  });

function decide(call: Call, state: 'approved' | 'refused'): void {
  const acting = requireRight(call, 'card_operations.card_operation_review', 'card:operation:review');
  if (acting.portal === 'sales' || acting.portal === 'coach') refuse('没有操作权限', 403);
  const change = phoneChanges.need(call.int('id'), ({ businessId }) => businessId === acting.business.id);
  // Keeps a request from being decided twice, which would move the records again.
  if (change.state !== 'pending') refuse('该申请已处理', 409);
  const file = requireChangeable(acting, change.fileId);
  // This comes before the update on purpose. If the number was taken since the request was made,
  // changePhone refuses and the request stays pending.
  if (state === 'approved') changePhone(file, change.newPhone, acting.staff.id, change.remark);
  phoneChanges.update(change, {
    state,
    review: { by: acting.staff.id, at: now(), remark: call.text('auditRemark') },
  });
}

export const phoneRoutes: Routes = {
  'POST /api/members/:id/change-phone'(call) {
    const acting = requireEditor(call);
    const file = requireChangeable(acting, call.int('id'));
    const newPhone = call.text('newPhone');
    // Cut to 255 characters; a remark of blanks counts as none.
    const remark = call.text('remark').trim().slice(0, 255) || refuse('请输入备注');
    if (newPhone === phoneOf(file)) refuse('新手机号码不能和原手机号码相同');
    // changePhone checks this again, but a request that only waits doesn't get there, so a taken
    // number must be refused here.
    checkPhoneIsFree(file.businessId, newPhone);
    // A file has at most one waiting request, and a direct change is held back by it too.
    checkNoPhoneChange(file);

    // The cards go to whoever has the new number, so an advisor alone does not decide it.
    if (acting.portal !== 'sales') {
      changePhone(file, newPhone, acting.staff.id, remark);
      return { pendingReview: false };
    }
    phoneChanges.add({
      businessId: file.businessId,
      fileId: file.id,
      oldPhone: phoneOf(file),
      newPhone,
      remark,
      state: 'pending',
      appliedBy: acting.staff.id,
      createdAt: now(),
      review: null,
    });
    logChange(file, acting.staff.id, `申请修改手机号：${remark}`);
    return { pendingReview: true };
  },

  'POST /api/crm/members/merge'(call) {
    const acting = requireEditor(call);
    const named = (name: string) => requireChangeable(acting, call.int(name));
    mergeFiles(named('fromId'), named('toId'), acting.staff.id);
  },

  'GET /api/members/phone-operations'(call) {
    return phoneChangesSeenBy(requireViewer(call))
      .filter(({ state }) => !call.has('status') || PHONE_CHANGE_STATUS[state] === call.int('status'))
      .sort((a, b) => b.createdAt - a.createdAt)
      .map(phoneChangeRow);
  },

  'POST /api/members/phone-operations/:id/approve': (call) => decide(call, 'approved'),
  'POST /api/members/phone-operations/:id/refuse': (call) => decide(call, 'refused'),
};

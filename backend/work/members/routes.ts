/*
 * Serves the members area: finding and reading members, and creating, editing, tagging, assigning
 * and deleting them. Each handler first settles who is acting and which file they may reach, then
 * checks the input, and writes last, so a refusal leaves the records as they were. Reads go
 * through requireReadable or the searches, while changes to an existing file go through
 * requireChangeable, which also asks for the right store. Most changes end with a line in the
 * member's log.
 */
import { now } from '../../core/clock.ts';
import { ordersOfMember } from '../../core/ledger.ts';
import { memberFiles, openMemberFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { listPage } from '../../http/paging.ts';
import { requireRight, requireStaff, requireStore } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { holdsWorth } from '../../platform/cards/standing.ts';
import { isUnfinished } from '../../platform/orders/wire.ts';
import { mayAssign } from '../leads/finding.ts';
import { assignAdvisor, cardsOfFile, checkNotColleagues, fileByPhone } from '../leads/following.ts';
import { FOLLOW_TYPE, followUps, followUpsOfFile, liveLeadOf, tags } from '../leads/records.ts';
import { editFile, logChange, requireColleague } from './editing.ts';
import {
  isAmong,
  listFiles,
  requireChangeable,
  requireEditor,
  requireReadable,
  requireViewer,
  searchFiles,
} from './finding.ts';
import { freeAccountOf } from './moving.ts';
import { changeProfile, checkNoPhoneChange, profileOf } from './records.ts';
import { MEMBER_TYPE, memberTypeOf } from './standing.ts';
import { memberDetail, memberFollow, memberLog, memberOption, memberRow } from './wire.ts';

/**
 * Applied after sorting and filtering, so a picker shows the newest 20 matches.
 */
const MOST_OPTIONS = 20;

const BUSINESS_NAME: Record<number, string> = { 1: '培训', 2: '场地', 3: '约球', 4: '通用' };

/**
 * For the reading routes under one member. It lets a desk open a member of another store, but no
 * one opens a file that isOthers denies them.
 */
const readFile = (call: Call) => requireReadable(requireViewer(call), call.int('id'));

/**
 * Leaves out deleted files but keeps disabled and blacklisted ones. With anyStore the store no
 * longer matters, though advisors and coaches still find only their own members.
 */
function pickerRows(call: Call, { anyStore = false } = {}) {
  const acting = requireViewer(call);
  return searchFiles(acting, call)
    .filter((file) => file.state !== 'deleted' && (anyStore || isAmong(acting.storeIds, file)))
    .slice(0, MOST_OPTIONS)
    .map((file) => memberOption(acting, file));
}

function create(call: Call) {
  // Needs a right to sell cards or edit profiles, not requireEditor, since a new member has no
  // file to be checked yet.
  const acting = requireRight(call, 'card_sales.card_sell', 'card:sell', 'member:profile:edit');
  const store = requireStore(acting, call.int('stadiumId'));
  const phone = call.text('phone');
  const name = call.text('nickname').trim().slice(0, 50);
  const known = fileByPhone(store.businessId, phone);
  // A number that already has a member is no error: that member comes back marked as reused, and
  // the name sent along is not saved.
  if (known) return { ...memberOption(acting, known), reused: true };

  // Whoever creates a member from the sales portal becomes their advisor. From other portals the
  // member starts without one.
  const advisorId = acting.portal === 'sales' ? acting.staff.id : null;
  // Has to come before the next line, which may add an account or retire a deleted file. A refusal
  // here leaves neither behind.
  if (advisorId) checkNotColleagues(liveLeadOf(store.businessId, phone), advisorId);
  const file = openMemberFile(freeAccountOf(store.businessId, phone), store.id, { name, advisorId });
  changeProfile(file, { realName: call.text('realName').trim().slice(0, 50) });
  return memberOption(acting, file);
}

function remove(call: Call): void {
  const acting = requireRight(call, 'members.member_delete', 'member:delete');
  if (acting.portal === 'sales' || acting.portal === 'coach') refuse('没有操作权限', 403);
  const file = requireChangeable(acting, call.int('id'));
  if (cardsOfFile(file).some(holdsWorth)) refuse('该会员名下还有有效会员卡，不能删除');
  // The account may hold orders at other businesses. Those don't stand in the way, as only this
  // business loses the member.
  if (ordersOfMember(file.memberId).some((own) => own.businessId === file.businessId && isUnfinished(own))) {
    refuse('该会员还有未完成的订单、报名或退款，处理完才能删除');
  }
  // Otherwise a request could later be approved for a file that is already deleted.
  checkNoPhoneChange(file);
  // Only the state changes. The file stays tied to its account until freeAccountOf needs that
  // account for a new file.
  memberFiles.update(file, { state: 'deleted' });
  logChange(file, acting.staff.id, '删除会员');
}

function follow(call: Call): void {
  const acting = requireRight(call, 'members.crm_follow_create', 'crm:follow:create');
  const file = requireChangeable(acting, call.int('id'));
  const content = call.text('content').trim() || refuse('请输入跟进内容');
  // Measured after trimming, so blanks around the text don't count. Unlike the names above, a text
  // that is too long is refused and not cut.
  if (content.length > 500) refuse('跟进内容最多 500 个字');
  // It comes as a local time without a zone.
  const nextFollowAt = call.has('nextFollowAt') ? Date.parse(`${call.text('nextFollowAt')}+08:00`) : null;
  // A text that is no date gives NaN and is refused, while null, for no date at all, passes. For
  // example, 2030-01-02T09:00 is read as 01:00 UTC that day.
  if (Number.isNaN(nextFollowAt)) refuse('下次跟进时间不正确');
  followUps.add({
    leadId: null,
    fileId: file.id,
    staffId: acting.staff.id,
    followType:
      Object.values(FOLLOW_TYPE).find((type) => type === call.int('followType')) ?? refuse('请选择跟进方式'),
    content,
    nextFollowAt,
    rating: null,
    call: null,
    at: now(),
  });
}

export const memberRoutes: Routes = {
  'GET /api/members': (call) =>
    call.text('view') === 'options'
      ? pickerRows(call)
      : listPage(call, listFiles(requireViewer(call), call), memberRow),

  'GET /api/members/transaction-search': (call) => pickerRows(call, { anyStore: true }),

  'GET /api/members/lookup-by-phone'(call) {
    const acting = requireViewer(call);
    const file = fileByPhone(acting.business.id, call.text('phone'));
    // An unknown number answers null and not an error, so the caller can go on to create the
    // member.
    return file ? memberOption(acting, file) : null;
  },

  'GET /api/members/:id': (call) => memberDetail(readFile(call)),
  'GET /api/members/:id/logs': (call) => memberLog(readFile(call)),
  'GET /api/crm/members/:id/follows': (call) => followUpsOfFile(readFile(call).id).map(memberFollow),
  'GET /api/crm/members/:id/tags': (call) =>
    profileOf(readFile(call)).tagIds.map((id) => ({ id, name: tags.need(id).name })),

  'POST /api/members': create,
  'DELETE /api/members/:id': remove,
  'POST /api/crm/members/:id/follows': follow,

  'PATCH /api/members/:id'(call) {
    const acting = requireEditor(call);
    return editFile(acting, requireChangeable(acting, call.int('id')), call.body);
  },

  'POST /api/crm/members/:id/tags'(call) {
    const acting = requireEditor(call);
    const file = requireChangeable(acting, call.int('id'));
    // Repeated ids are dropped, and each tag must belong to the file's business. All are looked up
    // before anything is saved.
    const chosen = [...new Set(call.ints('tagIds'))].map((id) =>
      tags.need(id, (tag) => tag.businessId === file.businessId),
    );
    // Replaces the whole set: tags that aren't sent are removed, and an empty list clears them.
    changeProfile(file, { tagIds: chosen.map(({ id }) => id) });
    logChange(file, acting.staff.id, `设置标签：${chosen.map(({ name }) => name).join('、') || '无'}`);
  },

  'POST /api/members/:id/invalid'(call) {
    const acting = requireEditor(call);
    const file = requireChangeable(acting, call.int('id'));
    const businessType = call.int('businessType');
    // The type is worked out per business type, so a member can be expired in one and active in
    // another.
    const type = memberTypeOf(file, businessType);
    if (type !== MEMBER_TYPE.expired && type !== MEMBER_TYPE.toRenew) {
      refuse('只有过期或待续的会员可以转为不续');
    }
    // The spread keeps the times noted for other business types. Without it, giving up on type 2
    // would wipe what was noted for type 1.
    changeProfile(file, { givenUpAt: { ...profileOf(file).givenUpAt, [businessType]: now() } });
    logChange(file, acting.staff.id, `${BUSINESS_NAME[businessType]}业务转为不续会员`);
  },

  'POST /api/members/batch-assign'(call) {
    const acting = requireStaff(call);
    if (!mayAssign(acting)) refuse('没有操作权限', 403);
    // Every file is checked before the first is assigned, so one member out of reach stops the
    // whole batch with nothing changed.
    const files = call.ints('memberIds').map((id) => requireChangeable(acting, id));
    if (files.length === 0) refuse('请选择会员');
    // Also ahead of the loop, so an unsuitable advisor is refused before any member is handed
    // over.
    const advisor = requireColleague(acting, call.int('advisorId'), 'advisor');
    for (const file of files) {
      assignAdvisor(file, advisor.id);
      logChange(file, acting.staff.id, `分配给销售 ${advisor.name}`);
    }
  },
};

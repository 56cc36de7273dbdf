/*
 * Answers the staff requests about leads: listing and looking them up, entering, editing and
 * following them, correcting a channel, preparing a card sale, and passing leads between advisors.
 * A handler starts with a rights check, whose `Acting` then bounds the stores, colleagues and
 * leads that the request may name. Input is read and checked next, and the functions of
 * following.ts and channels.ts do the changing. `refuse` never comes back to its caller, so the
 * code after it can rely on the condition that was tested. Handlers that touch several leads check
 * the whole batch before they move the first.
 */
import { filesOfBusiness, type MemberFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers, staffName, storeIdsOf } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';
import type { Input } from '../../http/Input.ts';
import { listPage } from '../../http/paging.ts';
import { requireRight, requireStore, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { isLocked, mayCorrectChannel, moveLeadToChannel, requireChannel } from './channels.ts';
import { dueLeadsOf, findLeads, mayAssign, oversees, requireLead } from './finding.ts';
import {
  advisorOf,
  assignAdvisor,
  changeLead,
  checkNotColleagues,
  dropLead,
  enterLead,
  fileByPhone,
  fileOfLead,
  followLead,
  handOver,
  openFileOfLead,
  otherAdvisorOf,
} from './following.ts';
import {
  FOLLOW_STATUS,
  FOLLOW_TYPE,
  followUpsOfLead,
  isConverted,
  isInPool,
  LEAD_TYPE,
  leads,
  liveLeadOf,
  type Lead,
} from './records.ts';
import { isAmong } from '../members/finding.ts';
import { dueLeadToWire, followUpToWire, leadToWire } from './wire.ts';

const MOST_PICKED = 20;
/**
 * Counts leads alone. The member files that go along in a transfer by filter are not held to it.
 */
const MOST_BY_FILTER = 200;
const MOST_OPTIONS = 20;
/**
 * Measured after trimming. The refusal spells out the 4 by itself, so the two have to change
 * together.
 */
const SHORTEST_REASON = 4;

/** The status of a member in good standing, which a picker asks of each of its rows. */
const NORMAL = 1;

const GRADES = [1, 2, 3, 4, 5];
const GENDERS = [0, 1, 2];

const { toBook, booked, tried, trialCancelled, expiring, expired, runningLow, idle, other, usedUp } =
  FOLLOW_STATUS;

/** What staff may set by hand: a lead is won by a paid card, and dropped by a follow-up. */
const statusesOf = (leadType: number) =>
  leadType === LEAD_TYPE.renewal
    ? [expiring, expired, runningLow, idle, other, usedUp]
    : [toBook, booked, tried, trialCancelled];

const requireViewer = (call: Call) => requireRight(call, '/customers', 'crm:customer:view');
const requireCreator = (call: Call) =>
  requireRight(call, 'customers.crm_customer_create', 'crm:customer:create');
const requireEditor = (call: Call) => requireRight(call, 'customers.crm_customer_edit', 'crm:customer:edit');
export const requireFollower = (call: Call) =>
  requireRight(call, 'customers.crm_follow_create', 'crm:follow:create');

/** Selling cards does not by itself open the leads and their numbers. */
function requireSeller(call: Call): Acting {
  // Called only for its refusal; the `Acting` that the handlers get is that of the selling right.
  requireViewer(call);
  return requireRight(call, 'card_sales.card_sell', 'card:sell');
}

function requireOverseer(call: Call): Acting {
  const acting = requireViewer(call);
  return oversees(acting) ? acting : refuse('当前工作台不能分配客资', 403);
}

/**
 * The gate for work that only makes sense on a lead in somebody's care: editing, following,
 * preparing a card and distributing. Conversion is tested first, so a converted lead is reported
 * as such whether or not it also counts as being in the pool. Correcting a channel and
 * transferring go through `requireLead` instead and skip both tests.
 */
function requireFollowed(acting: Acting, id: number): Lead {
  const lead = requireLead(acting, id);
  if (isConverted(lead)) refuse('该客资已转为会员');
  return isInPool(lead) ? refuse('该客资在公海，请先认领') : lead;
}

/**
 * Looks only within the acting business, so an id from another business is not accepted. Whoever
 * is found but no longer active gets a refusal of their own.
 */
function requireColleague({ business }: Acting, id: number): number {
  const staff = staffMembers.need(id, ({ businessId }) => businessId === business.id);
  return isActive(staff) ? staff.id : refuse('该员工已离职或停用');
}

/** The code that the body names, or the present one when it names none. */
function codeIn<Present>(body: Input, name: string, allowed: readonly number[], present: Present) {
  // The present value passes even when it is not in `allowed`. A form may thus send back a status
  // that staff cannot choose, such as that of a dropped lead, as long as it is unchanged. With
  // `GRADES` and a present 3, no value gives 3, a 5 gives 5, and a 7 is refused.
  if (!body.has(name) || body.int(name) === present) return present;
  return allowed.includes(body.int(name)) ? body.int(name) : refuse(`参数 ${name} 不正确`);
}

/**
 * Spread into the fields of a new lead, where an unnamed grade becomes null, and into the changes
 * of an existing one, where it stays as it is.
 */
const gradesIn = (body: Input, present?: Lead) => ({
  category: codeIn(body, 'category', GRADES, present?.category ?? null),
  intention: codeIn(body, 'intention', GRADES, present?.intention ?? null),
});

function pickedIn(call: Call): number[] {
  // Repeated ids are folded before counting: 21 ids with one of them twice make 20 and pass. It
  // also keeps a lead from being handed over, and counted in the reply, twice.
  const ids = [...new Set(call.ints('ids'))];
  if (ids.length === 0) refuse('请选择客资');
  return ids.length > MOST_PICKED ? refuse(`一次最多选择 ${MOST_PICKED} 条客资`) : ids;
}

function create(call: Call) {
  const acting = requireCreator(call);
  const { body } = call;
  const { staff, business } = acting;
  const storeId = requireStore(acting, body.int('stadiumId')).id;
  const named = (name: string) => (body.has(name) ? requireColleague(acting, body.int(name)) : null);
  const content = body.text('initialFollowContent').trim() || refuse('请填写咨询内容');
  // In the sales portal a new lead belongs to whoever enters it, whatever advisor the body names.
  // Elsewhere it goes to the named colleague, or to nobody.
  const advisorId = acting.portal === 'sales' ? staff.id : named('advisorId');
  // Those who may assign leads are spared this check. For the others, a number that already has a
  // member file is compared with the advisor before anything is entered.
  if (advisorId && !mayAssign(acting)) {
    checkNotColleagues(fileByPhone(business.id, body.text('phone')), advisorId);
  }
  const leadType = codeIn(body, 'leadType', Object.values(LEAD_TYPE), LEAD_TYPE.new);
  // Depends on the lead type just read, and its first entry is the default: `toBook` for a new
  // lead, `expiring` for a renewal.
  const statuses = statusesOf(leadType);
  // The refusals among these fields fire while the argument is being built, so a bad phone or an
  // empty name stops the request before `enterLead` runs.
  const lead = enterLead({
    businessId: business.id,
    storeId,
    phone: /^1\d{10}$/.test(body.text('phone')) ? body.text('phone') : refuse('手机号格式不正确'),
    name: body.text('name').trim() || refuse('请输入姓名'),
    gender: codeIn(body, 'gender', GENDERS, 0),
    ...gradesIn(body),
    leadType,
    followStatus: codeIn(body, 'followStatus', statuses, statuses[0] ?? toBook),
    channelId: requireChannel(business.id, body.int('channel')).id,
    advisorId,
    inviterId: named('inviterId'),
    remark: body.text('remark'),
  });
  // A member whom somebody else looked after goes along. Otherwise each card stays with whom it is.
  if (lead.advisorId && lead.advisorId !== fileOfLead(lead)?.advisorId) handOver(lead, lead.advisorId);
  // Has to come before the reply is built, because `leadToWire` counts the follow-ups and shows
  // the latest. A missing or zero time is passed on as null, meaning that no next contact is
  // planned.
  followLead(lead, { staffId: staff.id, content, nextFollowAt: body.int('nextFollowAt') || null });
  return leadToWire(lead);
}

function edit(call: Call) {
  const acting = requireEditor(call);
  const lead = requireFollowed(acting, call.int('id'));
  const { body } = call;
  // Collected in full before anything is written, so a wrong code leaves the lead as it was. A
  // blank name keeps the old one, whereas a remark that is sent empty is not replaced in this way.
  const changes = {
    name: body.text('name').trim() || lead.name,
    remark: body.text('remark', lead.remark),
    gender: codeIn(body, 'gender', GENDERS, lead.gender),
    followStatus: codeIn(body, 'followStatus', statusesOf(lead.leadType), lead.followStatus),
    ...gradesIn(body, lead),
  };
  // Naming the channel that the lead already has is no move, so an unchanged form goes through
  // even when that channel is locked.
  const moves = body.has('channel') && body.int('channel') !== lead.channelId;
  // Holds here for everybody, also for those who may correct channels: they have the route
  // `correct-channel`, which asks for a reason.
  if (moves && isLocked(lead.channelId)) refuse('当前来源渠道已锁定，需要企业管理员、店长或运营负责人来纠错');
  const channel = moves ? requireChannel(lead.businessId, body.int('channel')) : undefined;
  changeLead(lead, changes);
  return { channelCascade: channel && moveLeadToChannel(lead, channel.id) };
}

function follow(call: Call): void {
  const acting = requireFollower(call);
  const lead = requireFollowed(acting, call.int('id'));
  const { body } = call;
  const staffId = acting.staff.id;
  const closes = body.flag('close');
  // Closing takes its text from `closeReason` and needs no next date. An ordinary follow-up takes
  // `content` and must name the next contact. Either text is refused when blank.
  const content = body.text(closes ? 'closeReason' : 'content').trim() || refuse('请填写咨询内容');
  const nextFollowAt = closes ? null : body.int('nextFollowAt') || refuse('请选择下次跟进');
  const followType = codeIn(body, 'followType', Object.values(FOLLOW_TYPE), FOLLOW_TYPE.other);
  // The grades are saved on both paths, and only after the text, date and type have been accepted.
  changeLead(lead, gradesIn(body, lead));
  if (closes) dropLead(lead, staffId, content);
  else followLead(lead, { staffId, content, followType, nextFollowAt });
}

function handAllOver(acting: Acting, found: Lead[], call: Call) {
  // Checked ahead of the loop, so that an advisor who cannot take leads is refused before the
  // first one moves.
  const advisorId = requireColleague(acting, call.int('advisorId'));
  for (const lead of found) handOver(lead, advisorId);
  // One notice covers the whole batch: a single lead is named, three are announced as a number.
  // Nobody is told of leads they gave themselves, and an empty batch, possible in a transfer by
  // filter, sends nothing.
  const [first] = found;
  if (first && advisorId !== acting.staff.id) {
    const what = found.length === 1 ? `客资「${first.name}」` : ` ${found.length} 条客资`;
    const content = `${acting.staff.name}把${what}分配给了你，请及时跟进。`;
    notifyStaff(staffMembers.need(advisorId), { title: '有客资分配给你', content });
  }
  return { transferred: found.length };
}

/** Whoever has left leaves members, too, who never were a lead: nobody else would see them again. */
function membersLeftBy({ staff, business, storeIds }: Acting, filters: Input): MemberFile[] {
  const asked = filters.has('stadiumId') ? filters.ints('stadiumId') : storeIds;
  // Cuts the stores asked for down to those of the staff member: asking for 1 and 2 while having 2
  // and 3 leaves 2.
  const reached = asked.filter((id) => storeIdsOf(staff).includes(id));
  // The file still carries the id from the filter, but `advisorOf` finds nobody for it. The
  // members of an advisor whom `advisorOf` still recognises are therefore left out.
  return filesOfBusiness(business.id).filter(
    (file) => file.advisorId === filters.int('advisorId') && !advisorOf(file) && isAmong(reached, file),
  );
}

export const leadRoutes: Routes = {
  'GET /api/crm/customers'(call) {
    const { list, ...page } = listPage(call, findLeads(requireViewer(call), call.query), leadToWire);
    return { items: list, ...page };
  },

  'GET /api/crm/customers/todo'(call) {
    const { staff } = requireViewer(call);
    return dueLeadsOf(staff).slice(0, call.int('limit', 200)).map(dueLeadToWire);
  },

  // It looks across all stores, and so tells no more than that the number is taken.
  'GET /api/crm/customers/lookup'(call) {
    const { business } = requireCreator(call);
    const phone = call.text('phone');
    const lead = liveLeadOf(business.id, phone);
    const file = fileByPhone(business.id, phone);
    return {
      activeCustomer: lead ? { id: lead.id, phone, advisorId: lead.advisorId } : null,
      member: file ? { id: file.id } : null,
    };
  },

  'GET /api/crm/customers/inviters'(call) {
    const { business } = requireCreator(call);
    return staffMembers
      .where((staff) => staff.businessId === business.id && isActive(staff) && staff.name)
      .map(({ id, name }) => ({ id, name }));
  },

  'GET /api/crm/customers/card-options': (call) =>
    findLeads(requireSeller(call), call.query)
      .filter((lead) => !isInPool(lead) && !isConverted(lead))
      .slice(0, MOST_OPTIONS)
      .map(({ id, phone, name, fileId }) => ({
        phone,
        nickname: name,
        status: NORMAL,
        customerId: id,
        memberId: fileId,
      })),

  'GET /api/crm/customers/:id': (call) => leadToWire(requireLead(requireViewer(call), call.int('id'))),

  'GET /api/crm/customers/:id/follows': (call) =>
    followUpsOfLead(requireLead(requireViewer(call), call.int('id')).id).map(followUpToWire),

  'POST /api/crm/customers': create,
  'PATCH /api/crm/customers/:id': edit,
  'POST /api/crm/customers/:id/follows': follow,

  'POST /api/crm/customers/:id/correct-channel'(call) {
    const acting = requireEditor(call);
    if (!mayCorrectChannel(acting)) refuse('当前来源渠道已锁定，需要企业管理员、店长或运营负责人来纠错', 403);
    const lead = requireLead(acting, call.int('id'));
    const channel = requireChannel(lead.businessId, call.int('channel'));
    if (call.text('reason').trim().length < SHORTEST_REASON) refuse('请填写至少 4 个字的纠错原因');
    // Null means that the channel was right already and nothing was moved.
    return { channelCascade: channel.id === lead.channelId ? null : moveLeadToChannel(lead, channel.id) };
  },

  'POST /api/crm/customers/:id/prepare-card'(call) {
    const acting = requireSeller(call);
    const lead = requireFollowed(acting, call.int('id'));
    // The lead's own store comes first, then the one the staff member is working in, then the
    // first of their stores. Only when all three are missing is the request refused.
    const storeId = lead.storeId ?? acting.store?.id ?? storeIdsOf(acting.staff)[0] ?? refuse('请先选择门店');
    const file = openFileOfLead(lead, storeId);
    if (file.state !== 'normal') refuse('该会员已停用或在黑名单中');
    return { id: file.id, phone: lead.phone, nickname: file.name, status: NORMAL, stadiumId: file.storeId };
  },

  'POST /api/crm/customers/claim'(call) {
    const acting = requireRight(call, 'public_customers.crm_pool_claim', 'crm:pool:claim');
    // Leads that have left the pool meanwhile are passed over in silence: of five picked with two
    // already taken, three are claimed, and the reply says 3. Only when none is left does the
    // claim fail.
    const free = pickedIn(call)
      .map((id) => leads.need(id, ({ businessId }) => businessId === acting.business.id))
      .filter(isInPool);
    if (free.length === 0) refuse('客资已被认领，不在公海了', 409);
    // A colleague's member with cards stays theirs, though their renewal was given up.
    for (const lead of free) checkNotColleagues(fileOfLead(lead), acting.staff.id);
    // A loop of its own, after the one that checks. Joined into one, a refusal at the third lead
    // would come when two had already changed hands.
    for (const lead of free) handOver(lead, acting.staff.id);
    return { claimed: free.length };
  },

  'POST /api/crm/customers/:id/distribute'(call) {
    const acting = requireOverseer(call);
    return handAllOver(acting, [requireFollowed(acting, call.int('id'))], call);
  },

  'POST /api/crm/customers/transfer'(call) {
    const acting = requireOverseer(call);
    const picked = pickedIn(call).map((id) => requireLead(acting, id));
    // All at once, so that whoever picked twenty is not refused time and again.
    const others = picked.flatMap((lead) => {
      // The advisor who would stand in the way of the new one; without such a person the lead adds
      // nothing to the list.
      const advisorId = otherAdvisorOf(lead, call.int('advisorId'));
      return advisorId ? [`「${lead.name}」是${staffName(advisorId)}的会员`] : [];
    });
    if (others.length > 0) refuse(`${others.join('，')}。请取消勾选，或先在会员资料里更换销售顾问`, 409);
    // Looked up before the hand-over, so that a store out of reach is refused while the leads are
    // still untouched.
    const store = call.has('stadiumId') ? requireStore(acting, call.int('stadiumId')) : null;
    const reply = handAllOver(acting, picked, call);
    if (store) for (const lead of picked) changeLead(lead, { storeId: store.id });
    return reply;
  },

  'POST /api/crm/customers/transfer-filter'(call) {
    const acting = requireOverseer(call);
    // Two advisors are in play: the one in `filters` says whose leads are meant, the one in the
    // call itself is who receives them.
    const filters = call.record('filters');
    if (!filters.has('advisorId')) refuse('请先选择要分配的客资范围');
    // Members whom somebody else looks after by now, or whose renewal alone was given up, stay with their advisor.
    const found = findLeads(acting, filters).filter((lead) => !otherAdvisorOf(lead, call.int('advisorId')));
    // Too many are refused outright instead of being cut to the first 200, so no part of the range
    // is left behind unnoticed.
    if (found.length > MOST_BY_FILTER) refuse(`一次最多分配 ${MOST_BY_FILTER} 条，请先选门店缩小范围`);
    const files = membersLeftBy(acting, filters);
    if (found.length + files.length === 0) refuse('没有可分配的客资，已归其他销售的会员不会转走');
    // Also vets the new advisor, even when `found` is empty, which is why the loop over the files
    // can use the id as it comes. The number in the reply counts leads, not those files.
    const reply = handAllOver(acting, found, call);
    for (const file of files) assignAdvisor(file, call.int('advisorId'));
    return reply;
  },
};

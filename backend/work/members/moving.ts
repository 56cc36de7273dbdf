// A phone number is an account. Changing it, or merging two members, hands what one business keeps of a person to
// another account. What other businesses and the platform keep stays where it is.

import { orders, ordersOfMember } from '../../core/ledger.ts';
import { fileOf, memberFiles, trainees, traineesOf, type MemberFile } from '../../core/memberFiles.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { addMember, maskedPhone, memberByPhone, members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { businesses, stores } from '../../core/stores.ts';
import type { Table } from '../../core/table.ts';
import { heldCards } from '../../platform/cards/records.ts';
import { contracts, contractsOf } from '../../platform/esign/contracts.ts';
import { redemptions } from '../../platform/mall/records.ts';
import { grants } from '../../platform/points/changes.ts';
import { signIns } from '../../platform/points/signIns.ts';
import { enrollments, enrollmentsOfMember } from '../../platform/signup/records.ts';
import { complaints } from '../../platform/support/complaints.ts';
import { entries } from '../../platform/tournament/records.ts';
import { trialApplications } from '../../platform/trial/records.ts';
import { holdsMoney } from '../../platform/wallet/rules.ts';
import { phoneCalls } from '../calls/records.ts';
import { moveStudent } from '../classes/records.ts';
import { assignAdvisor, changeLead, fileByPhone, liveLeadOfFile } from '../leads/following.ts';
import {
  followUps,
  followUpsOfFile,
  followUpsOfLead,
  leads,
  leadsOf,
  liveLeadOf,
  type Lead,
} from '../leads/records.ts';
import { logChange } from './editing.ts';
import { changeProfile, checkNoPhoneChange, phoneOf, profileOf } from './records.ts';

interface AtStore {
  id: number;
  memberId: number;
  storeId: number;
}

const AT_STORES: Pick<Table<AtStore>, 'where' | 'update'>[] = [
  heldCards,
  // Points are the sum of these three.
  grants,
  signIns,
  redemptions,
  complaints,
  trialApplications,
];

/** Otherwise members would find the old account empty and the new one full, without an explanation. */
function tellOfMove(businessId: number, from: number, to: number): void {
  const club = businesses.need(businessId).name;
  const phoneOfAccount = (memberId: number) => maskedPhone(members.need(memberId).phone);
  const hasMoney = holdsMoney(from);
  const money = hasMoney ? '钱包里还有钱，请在停用原手机号前提现。' : '';
  notifyMember(from, {
    title: '会员卡和记录已转到新手机号',
    content: `${money}你在${club}的会员卡、积分、课程和订场已转到 ${phoneOfAccount(to)}，请用这个手机号登录查看。钱包、笔记和自己发起的球局留在本账号。`,
    link: hasMoney ? '/wallet' : undefined,
  });
  notifyMember(to, {
    title: '会员卡和记录已转到本账号',
    content: `${club}已把 ${phoneOfAccount(from)} 的会员卡、积分、课程和订场转到本账号。`,
  });
}

function moveRecords({ businessId, memberId: from }: MemberFile, memberId: number): void {
  tellOfMove(businessId, from, memberId);
  const isOurs = (storeId: number | null) => stores.get(storeId ?? 0)?.businessId === businessId;
  for (const order of ordersOfMember(from).filter((own) => own.businessId === businessId)) {
    orders.update(order, { memberId });
    for (const contract of contractsOf(order)) {
      contracts.update(contract, { signer: { kind: 'member', memberId, orderId: order.id } });
    }
  }
  for (const seat of enrollmentsOfMember(from)) {
    if (isOurs(seat.session.storeId)) enrollments.update(seat, { memberId });
  }
  // An entry goes with its fee. Its results stay with the athlete, whom the platform keeps.
  for (const entry of entries.where((own) => own.memberId === from)) {
    if (isOurs(entry.event.tournament.storeId)) entries.update(entry, { memberId });
  }
  for (const table of AT_STORES) {
    for (const row of table.where((own) => own.memberId === from && isOurs(own.storeId))) {
      table.update(row, { memberId });
    }
  }
}

/** A customer has one open lead, under their present number and with their advisor. A second goes up in it. */
function joinLeads(file: MemberFile, ...found: (Lead | undefined)[]): void {
  const open = [...new Set(found)].filter((lead) => lead !== undefined);
  const lead = open.find(({ advisorId }) => advisorId) ?? open[0];
  if (!lead) return;
  const { id: leadId } = lead;
  const due = open.flatMap(({ nextFollowAt }) => nextFollowAt ?? []);
  for (const { id } of open.filter((other) => other !== lead)) {
    for (const followUp of followUpsOfLead(id)) followUps.update(followUp, { leadId });
    for (const call of phoneCalls.where((own) => own.leadId === id)) phoneCalls.update(call, { leadId });
    leads.remove(id);
  }
  const nextFollowAt = due.length > 0 ? Math.min(...due) : null;
  changeLead(lead, { phone: phoneOf(file), fileId: file.id, nextFollowAt });
  if (lead.advisorId && lead.advisorId !== file.advisorId) {
    assignAdvisor(file, file.advisorId ?? lead.advisorId);
  }
}

/** Parts a file from its account for good, so that the account can have another. */
function retire(file: MemberFile): void {
  const nobody = addMember({ phone: '', nickname: file.name, closed: true });
  memberFiles.update(file, { state: 'deleted', memberId: nobody.id });
}

export function checkPhoneIsFree(businessId: number, phone: string): void {
  if (!/^1\d{10}$/.test(phone)) refuse('手机号格式不正确');
  if (fileByPhone(businessId, phone)) refuse('该手机号已是其他会员的号码', 409);
}

/** The account of a number that no member of the business has, without the deleted file that it may hold. */
export function freeAccountOf(businessId: number, phone: string): number {
  checkPhoneIsFree(businessId, phone);
  const { id } = memberByPhone(phone) ?? addMember({ phone });
  const deleted = fileOf(id, businessId);
  if (deleted) retire(deleted);
  return id;
}

export function changePhone(file: MemberFile, phone: string, staffId: number, remark: string): void {
  const memberId = freeAccountOf(file.businessId, phone);
  logChange(file, staffId, `手机号由 ${maskedPhone(phoneOf(file))} 改为 ${maskedPhone(phone)}：${remark}`);
  // Until it is first saved, a profile reads the account.
  changeProfile(file, {});
  const lead = liveLeadOfFile(file);
  moveRecords(file, memberId);
  memberFiles.update(file, { memberId });
  joinLeads(file, lead, liveLeadOf(file.businessId, phone));
}

export function mergeFiles(from: MemberFile, to: MemberFile, staffId: number): void {
  if (from === to) refuse('不能和自己合并');
  if (from.state === 'blacklisted' || to.state === 'blacklisted') refuse('黑名单会员不能合并');
  checkNoPhoneChange(from);
  logChange(to, staffId, `并入会员 ${from.name}（${maskedPhone(phoneOf(from))}）的卡和记录`);
  moveRecords(from, to.memberId);
  joinLeads(to, liveLeadOfFile(to), liveLeadOfFile(from));

  const fileId = to.id;
  for (const trainee of traineesOf(from.id)) trainees.update(trainee, { fileId });
  moveStudent(from.id, fileId);
  for (const call of phoneCalls.where((own) => own.fileId === from.id)) phoneCalls.update(call, { fileId });
  for (const followUp of followUpsOfFile(from.id)) followUps.update(followUp, { fileId });
  for (const lead of leadsOf(from.businessId)) if (lead.fileId === from.id) leads.update(lead, { fileId });
  changeProfile(to, { tagIds: [...new Set([...profileOf(to).tagIds, ...profileOf(from).tagIds])] });
  retire(from);
}

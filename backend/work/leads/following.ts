// A lead's life: entered, followed, handed on or dropped into the pool, and at last converted.

import { now } from '../../core/clock.ts';
import type { Order } from '../../core/ledger.ts';
import { fileOf, memberFiles, openFileByPhone, type MemberFile } from '../../core/memberFiles.ts';
import { memberByPhone, members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { isActive, staffMembers, staffName } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { cardSoldBy } from '../../platform/cards/buying.ts';
import { cardsOfMember, heldCards } from '../../platform/cards/records.ts';
import {
  FOLLOW_STATUS,
  FOLLOW_TYPE,
  followUps,
  isConverted,
  LEAD_TYPE,
  leads,
  leadsOf,
  liveLeadOf,
  type FollowUp,
  type Lead,
} from './records.ts';

export const changeLead = (lead: Lead, changes: Partial<Lead>) =>
  leads.update(lead, { ...changes, updatedAt: now() });

export function fileByPhone(businessId: number, phone: string): MemberFile | undefined {
  const member = memberByPhone(phone);
  const file = member && fileOf(member.id, businessId);
  return file?.state === 'deleted' ? undefined : file;
}

export const fileOfLead = (lead: Lead) => memberFiles.get(lead.fileId ?? 0);

/** The cards that the file's member holds at its business. */
export const cardsOfFile = ({ memberId, businessId }: MemberFile) =>
  cardsOfMember(memberId).filter((card) => stores.need(card.storeId).businessId === businessId);

/** Who looks after a customer, be that a lead or a member: nobody any more once their advisor has left. */
export function advisorOf(customer: Pick<Lead | MemberFile, 'advisorId'> | undefined): number | null {
  const advisor = staffMembers.get(customer?.advisorId ?? 0);
  return advisor && isActive(advisor) ? advisor.id : null;
}

/** Refuses to give `nextId` the customer whom a colleague looks after. */
export function checkNotColleagues(
  customer: Pick<Lead | MemberFile, 'advisorId'> | undefined,
  nextId: number,
): void {
  const advisorId = advisorOf(customer);
  if (advisorId && advisorId !== nextId) {
    refuse(`该客户由${staffName(advisorId)}跟进。要换人，请联系负责人改派`, 409);
  }
}

/** A member who has an advisor does not lie in the pool. */
export function enterLead(fields: Pick<Lead, 'businessId' | 'name' | 'phone'> & Partial<Lead>): Lead {
  const { businessId, phone } = fields;
  if (liveLeadOf(businessId, phone)) refuse('该手机号已有客资，不能重复录入', 409);
  const file = fileByPhone(businessId, phone);
  return leads.add({
    storeId: null,
    otherPhones: [],
    gender: 0,
    inviterId: null,
    leadType: LEAD_TYPE.new,
    followStatus: FOLLOW_STATUS.toBook,
    category: null,
    intention: null,
    channelId: null,
    source: '',
    poolReason: null,
    nextFollowAt: null,
    beforeDrop: null,
    remark: '',
    fileId: file?.id ?? null,
    createdAt: now(),
    updatedAt: now(),
    ...fields,
    advisorId: fields.advisorId ?? advisorOf(file),
  });
}

type Contact = Pick<FollowUp, 'staffId' | 'content' | 'nextFollowAt'> &
  Partial<Pick<FollowUp, 'followType' | 'call'>>;

export function followLead(lead: Lead, contact: Contact): void {
  const { leadType, followStatus, category, intention } = lead;
  followUps.add({
    followType: FOLLOW_TYPE.other,
    call: null,
    ...contact,
    leadId: lead.id,
    fileId: null,
    rating: { leadType, followStatus, category, intention },
    at: now(),
  });
  changeLead(lead, { nextFollowAt: contact.nextFollowAt });
}

/** Puts the lead back into the pool, for anybody to claim. The reason stays in its history. */
export function dropLead(lead: Lead, staffId: number, reason: string): void {
  const file = fileOfLead(lead);
  if (file && cardsOfFile(file).length === 0) memberFiles.update(file, { advisorId: null });
  const { advisorId, followStatus, nextFollowAt } = lead;
  changeLead(lead, {
    advisorId: null,
    followStatus: FOLLOW_STATUS.dropped,
    poolReason: 'no_follow',
    beforeDrop: { advisorId, followStatus, nextFollowAt },
  });
  followLead(lead, { staffId, content: reason, nextFollowAt: null });
}

/** A dropped lead starts afresh, unless its last advisor takes it back: dropping it may have been a slip. */
export function claimLead(lead: Lead, advisorId: number): void {
  const { leadType, followStatus, beforeDrop } = lead;
  changeLead(lead, { advisorId, poolReason: null });
  if (followStatus !== FOLLOW_STATUS.dropped) return;
  const fresh = leadType === LEAD_TYPE.renewal ? FOLLOW_STATUS.runningLow : FOLLOW_STATUS.toBook;
  changeLead(lead, beforeDrop?.advisorId === advisorId ? beforeDrop : { followStatus: fresh });
}

/** A customer's lead that is not won yet: made for their file, or entered under their number. */
export const liveLeadOfFile = ({ id, businessId, memberId }: MemberFile) =>
  leadsOf(businessId).find((lead) => lead.fileId === id && !isConverted(lead)) ??
  liveLeadOf(businessId, members.need(memberId).phone);

/** The customer's cards and open lead go to the new advisor too. Earlier sales still count for those who made them. */
export function assignAdvisor(file: MemberFile, advisorId: number | null): void {
  memberFiles.update(file, { advisorId });
  for (const card of cardsOfFile(file)) heldCards.update(card, { advisorId });
  const lead = liveLeadOfFile(file);
  if (lead && advisorId) claimLead(lead, advisorId);
  else if (lead) changeLead(lead, { advisorId });
}

/** Who looks after the lead's customer as a member, where that is neither who follows the lead nor who is to. */
export function otherAdvisorOf(lead: Lead, nextId: number): number | null {
  const advisorId = advisorOf(fileOfLead(lead));
  return advisorId === lead.advisorId || advisorId === nextId ? null : advisorId;
}

/** The lead's member file goes to the new advisor too. */
export function handOver(lead: Lead, advisorId: number): void {
  claimLead(lead, advisorId);
  const file = fileOfLead(lead);
  if (file) assignAdvisor(file, advisorId);
}

/** The advisor who followed them as a lead goes on looking after them, however the file was made. */
export function linkFile(file: MemberFile): void {
  const lead = liveLeadOf(file.businessId, members.need(file.memberId).phone);
  if (!lead) return;
  if (file.advisorId && !advisorOf(lead)) claimLead(lead, file.advisorId);
  leads.update(lead, { fileId: file.id });
  memberFiles.update(file, {
    advisorId: lead.advisorId,
    channelId: lead.channelId ?? file.channelId,
  });
}

/** The member file that a card is sold to. The lead stays open until the card is paid. */
export function openFileOfLead(lead: Lead, storeId: number): MemberFile {
  if (isConverted(lead)) refuse('该客资已转为会员');
  const { name, advisorId, channelId } = lead;
  const file = openFileByPhone(lead.phone, storeId, { name, advisorId, channelId });
  changeLead(lead, { fileId: file.id });
  return memberFiles.update(file, {
    advisorId: file.advisorId ?? advisorId,
    channelId: file.channelId ?? channelId,
  });
}

/** The lead is won, whoever sold the card, and also when the member bought it in the app. */
export function convertBuyer(order: Order): void {
  const card = cardSoldBy(order.id);
  const lead = card && liveLeadOf(order.businessId, members.need(card.memberId).phone);
  if (!card || !lead) return;
  openFileOfLead(lead, order.storeId);
  heldCards.update(card, { advisorId: card.advisorId ?? lead.advisorId });
  changeLead(lead, {
    followStatus: FOLLOW_STATUS.won,
    storeId: lead.storeId ?? order.storeId,
    advisorId: lead.advisorId ?? card.advisorId,
    poolReason: null,
    nextFollowAt: null,
  });
}

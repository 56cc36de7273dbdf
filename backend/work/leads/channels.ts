// A customer's source channel, and what follows it when it changes.

import { channels } from '../../core/channels.ts';
import { dayOf } from '../../core/clock.ts';
import { orders, type Order } from '../../core/ledger.ts';
import { memberFiles, type MemberFile } from '../../core/memberFiles.ts';
import type { Post } from '../../http/rights.ts';
import { saleOf } from '../../platform/cards/standing.ts';
import { isConfirmed, payslipOf } from '../payroll/payslips.ts';
import { cardsOfFile, changeLead, fileOfLead } from './following.ts';
import type { Lead } from './records.ts';
import { trialsOf } from './trials.ts';

/**
 * What a change of channel touched: ids of the cards moved, ids of the lead's trials, and the
 * cards left alone with the month whose payslip holds them.
 */
export interface ChannelCascade {
  cards: number[];
  trials: number[];
  lockedCards: { name: string; period: string }[];
}

export const requireChannel = (businessId: number, channelId: number) =>
  channels.need(channelId, (channel) => channel.businessId === businessId);

/**
 * A null or unknown channel counts as not locked.
 */
export const isLocked = (channelId: number | null) => channels.get(channelId ?? 0)?.locked === true;

export const mayCorrectChannel = ({ role, staff }: Post) =>
  role === 'owner' || role === 'manager' || (role === 'operations' && staff.isLead);

const periodOf = (sale: Order) => dayOf(sale.createdAt).slice(0, 7);

function isPaidOut(sale: Order): boolean {
  // Only a confirmed payslip of the advisor for the month of the sale holds a card; an unconfirmed
  // one doesn't.
  const payslip = payslipOf(sale.credit.advisorId ?? 0, periodOf(sale));
  return !!payslip && isConfirmed(payslip);
}

/** Moves the cards that were sold through `from` or through no channel, but none that a salary rests on. */
export function moveFileToChannel(file: MemberFile, from: number | null, to: number): ChannelCascade {
  const cascade: ChannelCascade = { cards: [], trials: [], lockedCards: [] };
  const follows = (channelId: number | null) => channelId === null || channelId === from;
  if (follows(file.channelId)) memberFiles.update(file, { channelId: to });
  for (const card of cardsOfFile(file)) {
    const sale = saleOf(card);
    // Cards without a sale, or credited to some third channel, are passed over without being
    // reported.
    if (!sale || !follows(sale.credit.channelId)) continue;
    if (isPaidOut(sale)) {
      cascade.lockedCards.push({ name: card.terms.name, period: periodOf(sale) });
    } else {
      // Copying the credit keeps its other fields, such as the advisor.
      orders.update(sale, { credit: { ...sale.credit, channelId: to } });
      cascade.cards.push(card.id);
    }
  }
  return cascade;
}

export function moveLeadToChannel(lead: Lead, to: number): ChannelCascade {
  const file = fileOfLead(lead);
  const cascade = file
    ? moveFileToChannel(file, lead.channelId, to)
    : { cards: [], trials: [], lockedCards: [] };
  // Must come after the cascade, which needs the lead's old channel as `from`; otherwise cards
  // sold through the old channel would no longer match.
  changeLead(lead, { channelId: to });
  // Trials are only reported here, not written to.
  return { ...cascade, trials: trialsOf(lead).map(({ id }) => id) };
}

/*
 * Answers which of a member's cards could pay at a given store, for a group play or for a
 * scheduled lesson. The caller's right to view, the member's file and the store are settled in
 * that order before cards are looked for.
 */
import { requireFile } from '../../core/memberFiles.ts';
import { requireStore } from '../../http/rights.ts';
import type { Routes } from '../../http/subject.ts';
import { cardsUsableFor } from '../../platform/cards/paying.ts';
import { CATEGORY } from '../../platform/cards/records.ts';
import { balanceOf } from '../../platform/cards/standing.ts';
import { paysOneSeatOnly } from '../../platform/signup/signups.ts';
import { requireViewer } from '../members/finding.ts';

export const paymentCandidateRoutes: Routes = {
  /** The cards with which a member can pay for a lesson or a play in that store. */
  'GET /api/cards/payment-candidates'(call) {
    const acting = requireViewer(call);
    // The `memberId` of the query is a file's id; the member's own id is taken from that file.
    const { memberId } = requireFile(call.int('memberId'), acting.business.id);
    const storeId = requireStore(acting, call.int('stadiumId')).id;
    const kind = call.int('requiredCategory') === CATEGORY.play ? 'group_play' : 'schedule';
    // With an amount of 0 the question is not tied to a price, so each row carries the balance for
    // comparison.
    return cardsUsableFor({ kind, memberId, storeId, amount: 0, coupon: null, period: null }).map((card) => ({
      id: card.id,
      name: card.terms.name,
      category: card.terms.category,
      itemType: card.terms.itemType,
      surplusWorth: balanceOf(card),
      effectiveSurplusWorth: balanceOf(card),
      singleSeatPerSchedule: paysOneSeatOnly(card),
    }));
  },
};

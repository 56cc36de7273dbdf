// What the channels really brought: leads, trials and cards. Dashboard, targets and seeded reports all count here.

import { dayOf } from '../../core/clock.ts';
import { storesOf } from '../../core/stores.ts';
import { isStanding, trialsAtStore } from '../../platform/trial/trials.ts';
import { LEAD_TYPE, leadsOf } from '../leads/records.ts';
import { credited, paidBack, receipts, type Figure } from '../reports/figures.ts';
import { isCardSale } from '../reports/sales.ts';
import { channelIdOfTrial } from '../trials/finding.ts';
import { isOnChannel, isOnDay, type Question } from './access.ts';

/** One that has no store yet belongs to none of them. */
export const leadsEntered = (asked: Question) =>
  leadsOf(asked.businessId).filter(
    ({ leadType, storeId, channelId, createdAt }) =>
      leadType === LEAD_TYPE.new &&
      asked.storeIds.includes(storeId ?? 0) &&
      isOnChannel(asked, channelId) &&
      isOnDay(asked, dayOf(createdAt)),
  );

/** Those that were not cancelled, by the day of their booking or of their lesson. */
export const trialsBy = (basis: 'booking' | 'lesson', asked: Question) =>
  asked.storeIds
    .flatMap(trialsAtStore)
    .filter(
      (trial) =>
        isOnDay(asked, dayOf(basis === 'booking' ? trial.createdAt : trial.seat.session.startsAt)) &&
        isStanding(trial) &&
        isOnChannel(asked, channelIdOfTrial(trial)),
    );

const isCardOf = (asked: Question) => (figure: Figure) =>
  isCardSale(figure) && figure.amount > 0 && isOnChannel(asked, figure.order.credit.channelId);

/** The latest first. A card that was given away is none. */
export const cardsSold = (asked: Question) =>
  credited(receipts, asked)
    .filter(isCardOf(asked))
    .sort((a, b) => b.payment.paidAt - a.payment.paidAt);

export const cardsRefunded = (asked: Question) => credited(paidBack, asked).filter(isCardOf(asked));

export const buyersIn = (sales: Figure[]) => new Set(sales.map(({ order }) => order.memberId)).size;

/** Cards that were bought after a trial. After two trials it is still one. */
export function conversions(asked: Question) {
  const trials = storesOf(asked.businessId).flatMap(({ id }) => trialsAtStore(id));
  const trialBefore = new Map(trials.map((trial) => [trial.sale, trial]));
  return cardsSold(asked).flatMap((sale) => {
    const trial = trialBefore.get(sale.order);
    return trial ? { ...sale, trial } : [];
  });
}

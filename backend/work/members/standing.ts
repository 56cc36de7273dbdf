// What a member is to each business of a club, read from their cards.

import type { MemberFile } from '../../core/memberFiles.ts';
import { CATEGORY } from '../../platform/cards/records.ts';
import { CARD_STATUS, holdsWorth, statusOf } from '../../platform/cards/standing.ts';
import { cardsOfFile } from '../leads/following.ts';
import { profileOf } from './records.ts';

export const MEMBER_TYPE = { none: 1, current: 10, expired: 11, toRenew: 12, givenUp: 15 } as const;

export const BUSINESS_TYPE = { edu: 1, space: 2, play: 3, common: 4 } as const;

const CATEGORY_OF: Record<number, number> = {
  [BUSINESS_TYPE.edu]: CATEGORY.training,
  [BUSINESS_TYPE.space]: CATEGORY.court,
  [BUSINESS_TYPE.play]: CATEGORY.play,
  [BUSINESS_TYPE.common]: CATEGORY.general,
};

export const hasBoughtCard = (file: MemberFile) => cardsOfFile(file).some((card) => card.state !== 'pending');

/** Staff may have given up on a member's renewal. That counts only for the cards that the member had by then. */
export function memberTypeOf(file: MemberFile, businessType: number): number {
  const cards = cardsOfFile(file).filter(
    ({ terms, state }) => terms.category === CATEGORY_OF[businessType] && state !== 'pending',
  );
  if (cards.some(holdsWorth)) return MEMBER_TYPE.current;
  const last = cards.findLast(({ state }) => state !== 'closed');
  if (!last) return MEMBER_TYPE.none;
  if (last.createdAt <= (profileOf(file).givenUpAt[businessType] ?? 0)) return MEMBER_TYPE.givenUp;
  return statusOf(last) === CARD_STATUS.expired ? MEMBER_TYPE.expired : MEMBER_TYPE.toRenew;
}

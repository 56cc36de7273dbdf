import type { Person } from '../../core/cast.ts';

/** The advisor's member at 朝阳公园店, who holds the cards of `HELD`. */
export const HOLDER: Person = {
  id: 645,
  name: '骆听澜',
  gender: 2,
  phone: '13811506372',
  about: 'member with a card of each kind',
};

/** Her husband: the advisor's too, with one stopped card. */
export const PARTNER: Person = {
  id: 646,
  name: '贺云帆',
  gender: 1,
  phone: '13811506918',
  about: 'member with a stopped card',
};

/** Unless it says otherwise: paid by WeChat, and in use. */
export const HELD = {
  /** ¥5,400 for ¥5,000; has paid for courts, one of which was refunded. Was extended once. */
  stored: 2601,
  /** 24 lessons for ¥4,080, none used. */
  lessons: 2602,
  /** Ten uses, paid in cash and never used: it can be voided. */
  cash: 2603,
  /** A time card with 60 of its 90 days left. */
  season: 2604,
  /** `PARTNER`'s time card, stopped a week ago with 20 days left. */
  stopped: 2605,
} as const;

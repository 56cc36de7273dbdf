import { now } from '../../core/clock.ts';
import type { Credit } from '../../core/ledger.ts';
import { Table } from '../../core/table.ts';
import type { ContractTemplate } from '../esign/templates.ts';

export const CATEGORY = { training: 1, court: 2, play: 3, general: 10 } as const;

/** What a card's worth counts: uses or lesson hours, cents, days. */
export const ITEM_TYPE = { count: 1, value: 2, days: 3 } as const;

export type Scene = 'space' | 'edu' | 'play' | 'shop';

/** What a stored-value card takes off the price of what it pays for: a percentage to pay, or a price at most. */
export type Privilege = Partial<Record<Scene, { discount: number } | { fixedPrice: number }>>;

/** One size in which a card type is sold. */
export interface CardItem {
  id: number;
  name: string;
  worth: number;
  price: number;
  listPrice: number;
  /** 0: it never runs out. */
  validDays: number;
}

/** What a card pays for, where and how often. */
export interface CardTerms {
  name: string;
  category: number;
  itemType: number;
  /** Where it pays; null for every store of the business. */
  storeIds: number[] | null;
  /** Uses a day, a week and a month; 0 for no limit. */
  dailyLimit: number;
  weeklyLimit: number;
  monthlyLimit: number;
  /** The cents that one use covers; 0 when one use covers any order. */
  useCovers: number;
  privilege: Privilege | null;
}

export interface CardType extends CardTerms {
  id: number;
  /** The store that sells it. */
  storeId: number;
  image: string;
  onSale: boolean;
  items: CardItem[];
  contracts: ContractTemplate[];
}

/** When a card's days begin to run. One that opens at a later moment pays nothing before. */
export type Opening = 'at-once' | 'first-use' | { at: number };

/** A card exists from its order on. What it has left is read from its movements and the ledger. */
export interface HeldCard {
  id: number;
  /** Null for a card that came by a transfer. */
  orderId: number | null;
  memberId: number;
  storeId: number;
  typeId: number;
  itemId: number;
  /** Its own copy. A time card is valid for as many days as it is worth. */
  terms: CardTerms & Pick<CardItem, 'validDays'>;
  /** `pending` until its money is certain; `closed` once it is refunded or voided. */
  state: 'pending' | 'active' | 'suspended' | 'closed';
  /** Who looks after the card. Its order tells whose sale it was. */
  advisorId: number | null;
  coachId: number | null;
  createdAt: number;
  opening: Opening;
  openedAt: number | null;
  /** The order whose payment opened it. */
  openedBy?: number;
  /** Since when its days stand still. */
  pausedAt: number | null;
  /** How much later its pauses have moved its end. */
  shiftDays: number;
  /** How many of its own days staff have cut off, and may give back. */
  cutDays: number;
  /** A request to hand it back waits for approval, and has not reached the ledger yet. */
  heldForRefund: boolean;
  /** Whose sale a card without an order counts as. */
  credit?: Credit;
}

/** Worth that came onto a card or, when negative, left it other than by paying. */
export interface Movement {
  id: number;
  cardId: number;
  kind: 'sale' | 'gift' | 'top-up' | 'refund' | 'transfer' | 'leveling' | 'extension-fee' | 'void';
  /** In the card's unit. */
  worth: number;
  /** What it changes of all that the card is said to hold: as a rule, its `worth`. */
  total: number;
  /** In cents. */
  value: number;
  orderId: number | null;
  /** The other end of a transfer. */
  otherCardId: number | null;
  by: number | null;
  at: number;
}

export const EXTENSION_STATUS = { unsigned: 1, granted: 2, refused: 3 } as const;
export const PAID_TYPE = { free: 1, fromValue: 2, extra: 3 } as const;

export interface Extension {
  id: number;
  cardId: number;
  /** When the card ran out before it. */
  from: number;
  days: number;
  paidType: number;
  paidAmount: number;
  /** What it takes off a card that counts uses or days; off stored value it takes `paidAmount`. */
  paidWorth?: number;
  /** The movement that took it off. */
  feeId?: number;
  /** Nobody asked for it: the card had run out. */
  automatic?: boolean;
  status: number;
  remark: string;
}

export const cardTypes = new Table<CardType>('该卡种已下架');
export const heldCards = new Table<HeldCard>('会员卡不存在或已失效', 801);
export const extensions = new Table<Extension>('续期记录不存在');
export const movements = new Table<Movement>('变动记录不存在');

export const cardsOfMember = heldCards.index((card) => card.memberId);
export const extensionsOf = extensions.index((extension) => extension.cardId);
export const movementsOf = movements.index((movement) => movement.cardId);

export const moveCard = (
  card: HeldCard,
  kind: Movement['kind'],
  worth: number,
  value: number,
  source: Partial<Pick<Movement, 'total' | 'orderId' | 'otherCardId' | 'by'>>,
) =>
  movements.add({
    cardId: card.id,
    kind,
    worth,
    total: worth,
    value,
    orderId: null,
    otherCardId: null,
    by: null,
    at: now(),
    ...source,
  });

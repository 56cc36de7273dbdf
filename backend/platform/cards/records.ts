import { Table } from '../../core/table.ts';
import type { ContractTemplate } from '../esign/contracts.ts';

export const CATEGORY = { training: 1, court: 2, play: 3, general: 4 } as const;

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

export interface CardType {
  id: number;
  /** The store that sells it. */
  storeId: number;
  name: string;
  category: number;
  itemType: number;
  image: string;
  onSale: boolean;
  items: CardItem[];
  contracts: ContractTemplate[];
  /** Where it pays; null for every store of the business. */
  storeIds: number[] | null;
  /** Uses a day and a week; 0 for no limit. */
  dailyLimit: number;
  weeklyLimit: number;
  /** The cents that one use covers; 0 when one use covers any order. */
  useCovers: number;
  privilege: Privilege | null;
}

/** A card exists from its order on. Its state and what it has left are read from the ledger. */
export interface HeldCard {
  id: number;
  orderId: number;
  memberId: number;
  type: CardType;
  item: CardItem;
  openedAt: number | null;
  suspended: boolean;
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
  status: number;
  remark: string;
}

export const cardTypes = new Table<CardType>('该卡种已下架');
export const heldCards = new Table<HeldCard>('会员卡不存在或已失效', 801);
export const extensions = new Table<Extension>('续期记录不存在');

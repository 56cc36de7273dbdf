// The seeded goods of 朝阳公园店 by name, for walks.

export const GOODS = {
  /** Points only, in one variant. */
  balls: 1,
  /** Points only, in four sizes, of which the last is sold out. */
  shirt: 2,
  /** Points and cash. */
  racket: 3,
  /** Virtual. */
  voucher: 4,
  /** Sold out. */
  backpack: 5,
} as const;

/** The id of a goods' first variant, or of a later one. */
export const skuId = (goodsId: number, position = 0) => goodsId * 100 + position + 1;

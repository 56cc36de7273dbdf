// Monthly targets of advisors and stores. Money is in cents, a month is "YYYY-MM", and a rate is the percentage
// reached: null without a target.
import {
  isRecord,
  num,
  numberOrNull,
  record,
  records,
  strictFlag,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';

export interface SalesTargetSave {
  stadiumId: number;
  advisorId: number;
  month: string;
  targetAmount: number;
}

export interface StoreTargetSave {
  stadiumId: number;
  month: string;
  revenueTarget: number;
  consumeTarget: number;
  /** The only one that may be negative. */
  profitTarget: number;
}

export type SalesTargetRow = ReturnType<typeof parseSalesTargetRow>;

export const parseSalesTargetRow = (raw: Raw) => ({
  advisorId: num(raw.advisorId),
  name: text(raw.name),
  /** Null until the manager sets one. */
  targetAmount: numberOrNull(raw.targetAmount),
  actualAmount: num(raw.actualAmount),
  rate: numberOrNull(raw.rate),
});

/** A target of 0 is not set. */
function parseFigures(raw: Raw) {
  const cost = record(raw.cost);
  return {
    revenue: num(raw.revenue),
    revenueTarget: num(raw.revenueTarget),
    revenueRate: numberOrNull(raw.revenueRate),
    consume: num(raw.consume),
    consumeTarget: num(raw.consumeTarget),
    consumeRate: numberOrNull(raw.consumeRate),
    profit: num(raw.profit),
    profitTarget: num(raw.profitTarget),
    profitRate: numberOrNull(raw.profitRate),
    cost: {
      total: num(cost.total),
      labor: num(cost.labor),
      rent: num(cost.rent),
      operation: num(cost.operation),
      other: num(cost.other),
    },
    salesActual: num(raw.salesActual),
    salesTarget: num(raw.salesTarget),
    salesRate: numberOrNull(raw.salesRate),
    salesPeople: num(raw.salesPeople),
  };
}

export type TargetFigures = ReturnType<typeof parseFigures>;

const parseCompany = (raw: Raw) => ({
  storesWithTarget: num(raw.storesWithTarget),
  storeCount: num(raw.storeCount),
  ...parseFigures(raw),
});

export type StoreTargetBoard = ReturnType<typeof parseStoreTargetBoard>;

export type StoreTargetRow = StoreTargetBoard['stores'][number];

export const parseStoreTargetBoard = (raw: Raw) => ({
  month: text(raw.month),
  /** Percent of the month gone by. */
  timeProgress: num(raw.timeProgress),
  elapsedDays: num(raw.elapsedDays),
  totalDays: num(raw.totalDays),
  company: isRecord(raw.company) ? parseCompany(raw.company) : null,
  stores: records(raw.stores).map((store) => ({
    stadiumId: num(store.stadiumId),
    name: text(store.name),
    hasTarget: strictFlag(store.hasTarget),
    ...parseFigures(store),
  })),
  notes: texts(raw.notes),
});

export interface ShopConfig {
  signEnabled: boolean;
}

export interface SignInfo {
  todaySign: boolean;
  continueDays: number;
  dateSigns: { date: string; isSign: boolean }[];
}

export interface SignReward {
  integral: number;
  /** Days in a row, this one included. */
  days: number;
}

export interface IntegralRecord {
  id: number;
  /** Negative for a spending. */
  change: number;
  remark: string;
  balance: number;
  timeText: string;
}

/** Null stands for a part that could not be read. */
export interface StorePoints extends ShopConfig {
  points: number | null;
  signInfo: SignInfo | null;
  history: IntegralRecord[] | null;
}

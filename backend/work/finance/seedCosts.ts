import { STORE } from '../../core/cast.ts';
import { thisMonth } from '../../core/clock.ts';
import { bookCosts, type CostKind } from './costs.ts';

/** Yuan a month. */
export const RENT: Record<number, number> = {
  [STORE.chaoyang]: 42_000,
  [STORE.haidian]: 26_000,
  [STORE.wangjing]: 6000,
  [STORE.xuhui]: 11_000,
  [STORE.fengtai]: 4500,
  [STORE.tongzhou]: 3500,
};

/** This month, and as far back as the books of daily business go. */
const MONTHS = 5;

/** Rent is due ahead. The bills of a month come after its end, and vary with the season. */
export function seedCosts(): void {
  for (const [id, rent] of Object.entries(RENT)) {
    const storeId = Number(id);
    for (let back = 0; back < MONTHS; back++) {
      const period = thisMonth(-back);
      const line = (kind: CostKind, yuan: number) => ({
        storeId,
        period,
        kind,
        amount: Math.round(yuan * 100),
      });
      const swing = 0.8 + ((storeId * 7 + back * 13) % 41) / 97;
      const bills = [
        line('operation', rent * 0.14 * swing),
        line('marketing', Math.round((rent * 0.0007) / swing) * 100),
      ];
      bookCosts(`books ${storeId} ${period}`, [line('rent', rent), ...(back > 0 ? bills : [])]);
    }
  }
}

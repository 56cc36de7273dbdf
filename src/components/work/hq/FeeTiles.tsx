/*
 * Shows the sum, the number and the cards of the membership fees in three tiles.
 */
import { colors } from '@/components/ui';
import { MoneyTile, StatRow, StatTile } from '@/components/work/kit';
import type { MembershipFeePage } from '@/lib/work/finance/figures';

export function FeeTiles({ fees }: { fees: MembershipFeePage | null }) {
  // Undefined while there are no fees or the page has no summary; the tiles are drawn even then,
  // without values.
  const summary = fees?.summary;
  return (
    <StatRow>
      <MoneyTile wide label="扣除金额" cents={summary?.amount} tint={colors.violet} />
      <StatTile label="扣费笔数" value={summary?.count} unit="笔" tint={colors.inkSecondary} />
      <StatTile label="涉及会员卡" value={summary?.cards} unit="张" tint={colors.inkSecondary} />
    </StatRow>
  );
}

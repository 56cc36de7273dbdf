import { colors } from '@/components/ui';
import { MoneyTile, StatRow } from '@/components/work/kit';
import type { BusinessSales } from '@/lib/work/home/advisor/types';

interface BusinessTilesProps {
  centsOf: (business: keyof BusinessSales) => number | null;
  /** Under the businesses for which cards are sold. */
  hint?: string;
}

/** Someone's sales in the four businesses. Two a line: three would leave the fourth alone. */
export function BusinessTiles({ centsOf, hint }: BusinessTilesProps) {
  return (
    <>
      <StatRow>
        <MoneyTile compact label="课程" cents={centsOf('schedule')} hint={hint} />
        <MoneyTile compact label="场地" cents={centsOf('space')} hint={hint} />
      </StatRow>
      <StatRow>
        <MoneyTile compact label="约球" cents={centsOf('play')} hint={hint} tint={colors.amber} />
        <MoneyTile compact label="赛事" cents={centsOf('tournament')} tint={colors.inkSecondary} />
      </StatRow>
    </>
  );
}

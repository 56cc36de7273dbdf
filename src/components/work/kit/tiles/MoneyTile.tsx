import { bareCents } from '@/lib/work/kit/money';

import { StatTile, type StatTileProps } from './StatTile';

interface MoneyTileProps extends Omit<StatTileProps, 'value' | 'unit'> {
  cents?: number | null;
}

export function MoneyTile({ cents, ...tile }: MoneyTileProps) {
  return <StatTile {...tile} value={cents == null ? null : bareCents(cents)} unit="元" />;
}

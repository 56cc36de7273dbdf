import { formatNumber } from '@/lib/format/number';
import { formatCents } from '@/lib/work/kit/money';

/** The unit of a value depends on its key. */
export function rankingValueText({ key, value }: { key: string; value: number | null }): string {
  if (value === null) return '—';
  if (key.endsWith('Rate')) return `${value}%`;
  if (key === 'rating') return `${value} 星`;
  return key === 'netSales' || key === 'revenue' ? formatCents(value) : formatNumber(value);
}

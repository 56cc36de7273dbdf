// How staff read amounts of money, and members what staff forward to them. All but `formatYuan` take cents.
import { formatCents, formatYuan } from '@/lib/format/money';
import type { Numeric } from '@/lib/format/number';

/** "-¥1,234.50" */
export { formatCents, formatYuan };

/** "1,234.50" */
export const bareCents = (cents: Numeric) => formatCents(cents, { symbol: false });

/** "1,234.50元" */
export const centsWithUnit = (cents: Numeric) => `${bareCents(cents)}元`;

/** "¥-1,234.50" */
export const symbolFirst = (cents: Numeric) => `¥${bareCents(cents)}`;

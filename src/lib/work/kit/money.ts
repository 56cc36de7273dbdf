// Amounts in the workbench carry no currency sign.
import { formatCents, formatYuan } from '@/lib/format/money';
import type { Numeric } from '@/lib/format/number';

/** Takes yuan: 1234.5 is "1,234.50". */
export const money = (yuan: Numeric) => formatYuan(yuan, { symbol: false });

/** Takes cents: 100000 is "1,000.00". */
export const shortYuan = (cents: Numeric) => formatCents(cents, { symbol: false });

export const compactYuan = (cents: Numeric) => ({ value: shortYuan(cents), unit: '元' });

/** Takes cents: 100000 is "1,000.00元". */
export const yuanWithUnit = (cents: Numeric) => `${shortYuan(cents)}元`;

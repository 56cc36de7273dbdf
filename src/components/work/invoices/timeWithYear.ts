/*
 * Formats times for invoice texts, passing `true` to `humanDateTime`.
 */
import { humanDateTime } from '@/components/work/kit';
import type { TimeText } from '@/lib/work/invoices/rules';

export const timeWithYear: TimeText = (time) => humanDateTime(time, true);

/*
 * Draws a finance badge's text in the tone supplied with it.
 */
import { HrBadge } from '@/components/work/kit';
import type { FinanceBadge } from '@/lib/work/documents/labels';

export function StateBadge({ text, tone }: FinanceBadge) {
  return <HrBadge tone={tone}>{text}</HrBadge>;
}

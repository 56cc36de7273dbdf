import { useLastAnswer } from '@/lib/load/useLastAnswer';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';

import type { InvoiceQuery } from './filters';
import { visibleTitleSuggestions } from './rules';

/** Titles used before that fit the keyword. The last reply is narrowed down while the next is on its way. */
export function useTitleSuggestions(query: Partial<InvoiceQuery> & { keyword: string }, enabled: boolean) {
  const asks = enabled && query.keyword.trim() !== '';
  const held = useLastAnswer(asks ? query : null, financeReportsApi.titleSuggestions);
  return enabled ? visibleTitleSuggestions(query.keyword, held) : [];
}

import { useEffect, useState } from 'react';

import { workQs } from '@/lib/http/workClient';
import { useLatest } from '@/lib/load/useLatest';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';

import type { InvoiceQuery } from './filters';
import { visibleTitleSuggestions } from './rules';
import type { InvoiceTitleSuggestion } from './types';

const TYPING_PAUSE_MS = 300;

/** Titles used before that fit the keyword. The last reply is narrowed down while the next is on its way. */
export function useTitleSuggestions(query: Partial<InvoiceQuery> & { keyword: string }, enabled: boolean) {
  const [held, setHeld] = useState<InvoiceTitleSuggestion[]>([]);
  const ask = useLatest(() => financeReportsApi.titleSuggestions(query).catch(() => []));
  const asked = enabled && query.keyword.trim() ? workQs(query) : '';

  useEffect(() => {
    if (!asked) return undefined;
    let isLatest = true;
    const timer = setTimeout(async () => {
      const found = await ask();
      if (isLatest) setHeld(found);
    }, TYPING_PAUSE_MS);
    return () => {
      isLatest = false;
      clearTimeout(timer);
    };
  }, [asked, ask]);

  return enabled ? visibleTitleSuggestions(query.keyword, held) : [];
}

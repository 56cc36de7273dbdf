import { useState } from 'react';

import { useDebounced } from '@/lib/load/useDebounced';

const TYPING_PAUSE_MS = 350;

/** What is searched for once the typing pauses, and the search box's own props. */
export function useKeyword() {
  const [query, onChange] = useState('');
  return [useDebounced(query, TYPING_PAUSE_MS).trim(), { query, onChange }] as const;
}

import { useRef } from 'react';

import { requestId } from '@/lib/work/core/workflow';

/** One request key for each thing asked: asking the same again repeats it, and anything else is a new request. */
export function useRequestKeys(): (asked: unknown) => string {
  const keys = useRef(new Map<string, string>());
  return (asked) => {
    const slot = JSON.stringify(asked);
    const key = keys.current.get(slot) ?? requestId();
    keys.current.set(slot, key);
    return key;
  };
}

import { useId, useState } from 'react';

const CONTROLS = 'a[href], button, input, textarea, [tabindex="0"]';

/** A scroll view that holds nothing to press takes the focus itself: not every browser's keys reach it otherwise. */
export function useKeyScroll() {
  const id = useId();
  const [isBare, setBare] = useState(false);
  return {
    id,
    tabIndex: isBare ? (0 as const) : undefined,
    onContentSizeChange: () => setBare(!document.getElementById(id)?.querySelector(CONTROLS)),
  };
}

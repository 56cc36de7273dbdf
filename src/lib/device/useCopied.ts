import { useEffect, useState } from 'react';

import { copyText } from './clipboard';

/** Copies a text, and tells for a moment that it was copied: after each copy anew. */
export function useCopied(shownMs: number) {
  const [copiedAt, setCopiedAt] = useState(0);

  useEffect(() => {
    if (!copiedAt) return;
    const timer = setTimeout(() => setCopiedAt(0), shownMs);
    return () => clearTimeout(timer);
  }, [copiedAt, shownMs]);

  async function copy(text: string) {
    if (await copyText(text)) setCopiedAt(Date.now());
  }

  return { copied: copiedAt > 0, copy };
}

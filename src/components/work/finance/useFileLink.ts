import { useState } from 'react';

import { openLink } from '@/lib/device/openLink';
import type { EvidenceFile } from '@/lib/work/finance/evidence';

/** Hands a file's link to the system. `error` holds until the next attempt. */
export function useFileLink() {
  const [error, setError] = useState('');
  async function open({ url }: EvidenceFile) {
    setError('');
    if (!(await openLink(url))) setError('无法打开原件链接');
  }
  return { open, error, setError };
}

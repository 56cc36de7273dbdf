import { useCallback } from 'react';

import { showTitle } from '@/lib/device/pageTitle';
import { useShownEffect } from '@/lib/load/useShownEffect';

/** What a browser calls the page while its screen is shown. */
export function PageTitle({ text }: { text: string }) {
  useShownEffect(useCallback(() => showTitle(text), [text]));
  return null;
}

import { useCallback } from 'react';

import { showTitle } from '@/lib/device/pageTitle';
import { useShownEffect } from '@/lib/load/useShownEffect';
import { usePaneBack } from '@/lib/navigation/pane';

/** What a browser calls the page while its screen is shown. A pane leaves that to the list beside it. */
export function PageTitle({ text }: { text: string }) {
  const { inPane } = usePaneBack();
  useShownEffect(useCallback(() => (inPane ? undefined : showTitle(text)), [inPane, text]));
  return null;
}

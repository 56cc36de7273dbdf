import { useWorkStore } from '@/lib/workSession/workStore';

import { visibleMenu } from './menu';

/** The functions of the workspace in use. */
export const useMenu = () =>
  visibleMenu(
    useWorkStore((s) => s.workspace),
    useWorkStore((s) => s.access),
  );

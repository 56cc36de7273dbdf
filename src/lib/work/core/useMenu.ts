import { useWorkStore } from '@/lib/workSession/workStore';

import { visibleMenu } from './menu';

/** The functions of the workspace in use. */
export const useMenu = () =>
  visibleMenu(
    useWorkStore((s) => s.workspace),
    useWorkStore((s) => s.access),
  );

/** A board is open to those whose menu offers it; in the store portal, once a store is chosen. */
export function useBoardAllowed(menuKey: string): boolean {
  const isPlaced = useWorkStore((s) => !!s.access && (s.portal !== 'store' || s.stadiumId !== null));
  return useMenu().some(({ key }) => key === menuKey) && isPlaced;
}

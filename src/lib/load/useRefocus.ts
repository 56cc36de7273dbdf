import { useReload } from './useReload';

/** Calls back whenever the screen is shown again, but not when it is first shown. */
export const useRefocus = (onRefocus: () => void): void => useReload(onRefocus, { reloadOnFocus: true });

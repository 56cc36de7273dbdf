import { useStateOf } from '@/lib/load/useStateOf';

/** A search keyword that starts anew whenever `trigger` changes, as a rule a sheet's open flag. */
export const useOptionKeyword = (trigger: unknown, initial = '') => useStateOf(trigger, initial);

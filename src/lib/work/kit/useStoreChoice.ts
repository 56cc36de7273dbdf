import { useEffect } from 'react';

import { errorText } from '@/lib/load/errorText';
import { useLatest } from '@/lib/load/useLatest';
import { useLoad } from '@/lib/load/useLoad';
import { selectActiveAccount, useWorkStore } from '@/lib/session/workStore';

import { allowedStores, validStoreId } from './storeChoice';

const loadStores = () =>
  useWorkStore
    .getState()
    .loadStadiums()
    .catch((error: unknown) => Promise.reject(new Error(errorText(error, '门店加载失败'))));

/** The stores to choose from. Once they and the rights are known, a value outside them is corrected through `onChange`. */
export function useStoreChoice(
  value: number | null,
  onChange: (id: number | null) => void,
  allowAll: boolean,
) {
  const businessId = useWorkStore((s) => s.businessId);
  const stadiums = useWorkStore((s) => s.stadiums);
  const access = useWorkStore((s) => s.access);
  const mainId = useWorkStore((s) => selectActiveAccount(s)?.defaultStadiumId);
  const loaded = useWorkStore((s) => s.scopeLoaded || s.stadiums.length > 0);
  const { error, reload } = useLoad(loadStores, [businessId], { enabled: !loaded });

  const stores = allowedStores(stadiums, access, mainId);
  const valid = access && loaded ? validStoreId(value, stores, allowAll) : value;
  const correct = useLatest(onChange);
  useEffect(() => {
    if (valid !== value) correct(valid);
  }, [valid, value, correct]);

  return { stores, mainId, loading: !loaded && !error, error, retry: reload };
}

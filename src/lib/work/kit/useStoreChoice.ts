import { useEffect } from 'react';

import { errorText } from '@/lib/load/errorText';
import { useLatest } from '@/lib/load/useLatest';
import { useLoad } from '@/lib/load/useLoad';
import { useScopedStadiums } from '@/lib/workSession/useWorkScope';
import { selectActiveAccount, useWorkStore } from '@/lib/workSession/workStore';

import { mainStoreFirst, validStoreId } from './storeChoice';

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
  const inScope = useScopedStadiums();
  const rightsKnown = useWorkStore((s) => s.access !== null);
  const mainId = useWorkStore((s) => selectActiveAccount(s)?.defaultStadiumId);
  const loaded = useWorkStore((s) => s.scopeLoaded || s.stadiums.length > 0);
  const { error, reload } = useLoad(loadStores, [businessId], { enabled: !loaded });

  const stores = rightsKnown ? mainStoreFirst(inScope, mainId) : [];
  const valid = rightsKnown && loaded ? validStoreId(value, stores, allowAll) : value;
  const correct = useLatest(onChange);
  useEffect(() => {
    if (valid !== value) correct(valid);
  }, [valid, value, correct]);

  return { stores, mainId, loading: !loaded && !error, error, retry: reload };
}

import { useState } from 'react';

import { useScopeStadiumIds, useSessionScope } from '@/lib/work/core/useHqScope';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import { useWorkStore } from '@/lib/workSession/workStore';

import {
  accessibleStadiums,
  defaultStadiumSelection,
  normalizeSelection,
  stadiumSelectionLabel,
} from './stadiumSelection';

/** The stores that the efficiency screen covers: the current one, or a head-office scope of the screen's own. */
export function useEfficiencyStores() {
  const atStore = useWorkStore((s) => s.portal === 'store');
  const stadiumId = useWorkStore((s) => s.stadiumId);
  const stadiums = useWorkStore((s) => s.stadiums);
  const allowedIds = useWorkStore((s) => s.access?.stadiumIds);
  const { loading } = useStadiumsLoad();
  const [scope, setScope] = useState(useSessionScope());
  const [chosen, setChosen] = useState<number[] | null>(null);
  const scopeIds = useScopeStadiumIds(scope);

  const accessible = accessibleStadiums(stadiums, allowedIds);
  const ownStore = (id: number) => stadiums.find((store) => store.id === id) ?? { id, name: `门店 ${id}` };
  const options = atStore ? (stadiumId === null ? [] : [ownStore(stadiumId)]) : accessible;
  const selection = normalizeSelection(
    options,
    (atStore ? chosen : scopeIds) ?? defaultStadiumSelection(options),
  );
  // The selection is also empty when the list of stores is missing. Then the backend decides which stores are meant.
  const isNone = selection.length === 0 && stadiums.length > 0;

  return {
    atStore,
    hasOthers: accessible.length > 1,
    ready: stadiums.length > 0 || !loading,
    isNone,
    label: isNone ? '未选门店' : stadiumSelectionLabel(options, selection),
    options,
    selection,
    setChosen,
    scope,
    setScope,
  };
}

/*
 * Gathers the lists behind the pickers of the lead screens, together with functions that turn an
 * id into a name. Channels and advisors come from cached queries, stores and access from the
 * session store. Lists are empty until their data arrives.
 */
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import * as salesApi from '@/lib/work/facades/salesApi';
import type { NamedOption } from '@/lib/work/kit/options';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * Gives '' for an id that is null or not in the list.
 */
const nameIn = (options: readonly NamedOption[]) => (id: number | null | undefined) =>
  options.find((option) => option.id === id)?.name ?? '';

/** The channels, advisors and stores that the lead screens offer and name. */
export function useCustomerLookups() {
  useStadiumsLoad();
  const portal = useWorkStore((s) => s.portal);
  // Names are looked up in this full list, so a store outside the person's access can still be
  // named, though it is not offered.
  const allStadiums = useWorkStore((s) => s.stadiums);
  // Undefined means no limit, while an empty list leaves no store to offer.
  const allowedIds = useWorkStore((s) => s.access?.stadiumIds);
  const channelQuery = useWorkQuery(salesApi.channels, [], { cached: true });
  const advisorQuery = useWorkQuery(salesApi.sellAdvisors, [], { cached: true });
  const everQuery = useWorkQuery(salesApi.allAdvisors, [], { cached: true });

  const channels = channelQuery.data ?? [];
  // An advisor without a name and with id 7 shows as '员工 #7'.
  const advisors = (advisorQuery.data ?? []).map(({ id, name }) => ({ id, name: name || `员工 #${id}` }));
  // Falls back to the selling advisors while the full list is absent or empty.
  const everyAdvisor = everQuery.data?.length ? everQuery.data : advisors;
  return {
    portal,
    stadiumsKnown: useWorkStore((s) => s.scopeLoaded),
    channels,
    channelsLoading: channelQuery.loading,
    channelsError: channelQuery.error,
    advisors,
    /** Those who have left still have leads. */
    everyAdvisor,
    advisorsLoading: advisorQuery.loading,
    advisorsError: advisorQuery.error,
    // Stores are not reloaded here.
    refresh: () => Promise.all([channelQuery.refresh(), advisorQuery.refresh(), everQuery.refresh()]),
    stadiums: allStadiums
      .filter(({ id }) => allowedIds?.includes(id) ?? true)
      .map(({ id, name }) => ({ id, name })),
    channelName: nameIn(channels),
    advisorName: nameIn(everyAdvisor),
    stadiumName: nameIn(allStadiums),
  };
}

export type CustomerLookups = ReturnType<typeof useCustomerLookups>;

import * as trialsApi from '@/lib/work/facades/trialsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

/** Each list is loaded only while a screen offers it, and is empty after a failure. */
export function useTrialStaff(offers: { coach: boolean; advisor: boolean }) {
  const coaches = useWorkQuery(trialsApi.coaches, [], { enabled: offers.coach, cached: true });
  const advisors = useWorkQuery(trialsApi.sellAdvisors, [], { enabled: offers.advisor, cached: true });
  return {
    coaches: coaches.data ?? [],
    advisors: advisors.data ?? [],
    loadsCoaches: coaches.loading,
    loadsAdvisors: advisors.loading,
  };
}

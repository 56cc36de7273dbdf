import { useSessionScope } from '@/lib/work/core/useHqScope';
import { useWorkStore } from '@/lib/workSession/workStore';

import { StadiumScopePicker } from './StadiumScopePicker';

/** Edits the session's scope, which every head-office screen follows. */
export function HqStadiumFilter() {
  const scope = useSessionScope();
  const setHqScope = useWorkStore((s) => s.setHqScope);
  return (
    <StadiumScopePicker
      value={scope}
      onChange={({ ids, projects, regions }) => setHqScope(ids, projects, regions)}
    />
  );
}

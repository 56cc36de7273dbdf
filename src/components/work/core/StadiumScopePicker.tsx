import { hqScopeText, scopeDraft, scopeView } from '@/lib/work/core/hqScope';
import { useScopeCatalog } from '@/lib/work/core/useHqScope';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import { usePending } from '@/lib/work/kit/usePending';
import type { HqScope } from '@/lib/workSession/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { StadiumScopeSheet } from './StadiumScopeSheet';
import { SwitcherButton } from './SwitcherButton';

interface StadiumScopePickerProps {
  value: HqScope;
  onChange: (scope: HqScope) => void;
}

export function StadiumScopePicker({ value, onChange }: StadiumScopePickerProps) {
  const stadiums = useWorkStore((s) => s.stadiums);
  useStadiumsLoad();
  const catalog = useScopeCatalog(true);
  const draft = scopeDraft(value, catalog);
  const pending = usePending(draft);
  const label = hqScopeText(scopeView(value, catalog), stadiums);

  return (
    <>
      <SwitcherButton
        shrinks
        icon={value.ids?.length === 1 ? 'storefront-outline' : 'layers-outline'}
        label={label}
        accessibilityLabel={`门店范围，当前${label}`}
        open={pending.visible}
        onPress={() => pending.open(draft)}
      />
      <StadiumScopeSheet pending={pending} catalog={catalog} onChange={onChange} />
    </>
  );
}

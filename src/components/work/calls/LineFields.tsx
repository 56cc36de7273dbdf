// What the editors of a host number and of an extension share.

import { ErrorLine, RetryLine } from '@/components/ui';
import { OptionPickRow } from '@/components/work/kit';
import type { CallStaff } from '@/lib/work/calls/useCallStaff';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * Both rows spread these props into OptionPickRow as they come. value is null until something is
 * picked, whereas onChange reports a number.
 */
interface PickProps {
  value: number | null;
  onChange: (id: number) => void;
}

/**
 * The options come from the work store and the error from the load, so stores already held there
 * remain on offer above the retry line after a failed load.
 */
export function StoreRow(pick: PickProps) {
  const { error, reload } = useStadiumsLoad();
  const stadiums = useWorkStore((s) => s.stadiums);
  const options = stadiums.map(({ id, name }) => ({ value: id, label: name }));
  return (
    <>
      <OptionPickRow label="选择门店" required options={options} {...pick} />
      {!!error && <RetryLine error={error} onRetry={reload} />}
    </>
  );
}

/**
 * required is not read here but travels on to OptionPickRow inside pick.
 */
export function DefaultUserRow({ staff, ...pick }: PickProps & { staff: CallStaff; required: boolean }) {
  return (
    <>
      <OptionPickRow label="默认用户" kind="staff" options={staff.options} {...pick} />
      {!!staff.error && <ErrorLine text={`用户加载失败：${staff.error}`} />}
    </>
  );
}

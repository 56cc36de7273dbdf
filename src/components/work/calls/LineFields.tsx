// What the editors of a host number and of an extension share.

import { StyleSheet, Text } from 'react-native';

import { RetryLine, spacing, textStyles } from '@/components/ui';
import { OptionPickRow } from '@/components/work/kit';
import type { CallStaff } from '@/lib/work/calls/useCallStaff';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import { useWorkStore } from '@/lib/workSession/workStore';

interface PickProps {
  value: number | null;
  onChange: (id: number) => void;
}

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

export function DefaultUserRow({ staff, ...pick }: PickProps & { staff: CallStaff; required: boolean }) {
  return (
    <>
      <OptionPickRow label="默认用户" kind="staff" options={staff.options} {...pick} />
      {!!staff.error && <Text style={textStyles.error}>用户加载失败：{staff.error}</Text>}
    </>
  );
}

export function ErrorLine({ error }: { error: string }) {
  return (
    <Text aria-live="polite" style={!!error && styles.error}>
      {error}
    </Text>
  );
}

const styles = StyleSheet.create({
  error: { ...textStyles.error, marginBottom: spacing.sm },
});

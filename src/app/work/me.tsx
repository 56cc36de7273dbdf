/*
 * Shows the signed-in employee's own details with a tip below; useStaffMe supplies the profile,
 * its loading and error states, and the refresh behind the pull gesture.
 */
import { WorkMeCard } from '@/components/work/home/WorkMeCard';
import { Hint, WorkScreen } from '@/components/work/kit';
import { WORK_ME_TIP } from '@/lib/work/home/labels';
import { useStaffMe } from '@/lib/work/home/useStaffMe';

export default function WorkMeScreen() {
  const { data, loading, error, refreshing, refresh } = useStaffMe();
  return (
    <WorkScreen title="我的员工信息" refreshing={refreshing} onRefresh={refresh}>
      <WorkMeCard profile={data} loading={loading} error={error} />
      <Hint lines={0}>{WORK_ME_TIP}</Hint>
    </WorkScreen>
  );
}

import { Stack, useGlobalSearchParams } from 'expo-router';
import { useState } from 'react';

import { DensityContext, Empty, Loading } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';

import { enterWorkbench, OWNER_ID } from '../../api';

export default function StaffKitLayout() {
  const { as } = useGlobalSearchParams();
  const [memberId] = useState(Number(as) || OWNER_ID);
  const { loading, error } = useLoad(() => enterWorkbench(memberId), []);

  if (loading) return <Loading />;
  if (error) return <Empty title="无法进入工作台" text={error} />;
  return (
    <DensityContext value="compact">
      <Stack screenOptions={{ headerShown: false }} />
    </DensityContext>
  );
}

import { Stack } from 'expo-router';

import { colors, DensityContext } from '@/components/ui';
import { WorkGate } from '@/components/work/core/WorkGate';

export default function WorkLayout() {
  return (
    <DensityContext value="compact">
      <WorkGate>
        <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: colors.bg } }} />
      </WorkGate>
    </DensityContext>
  );
}

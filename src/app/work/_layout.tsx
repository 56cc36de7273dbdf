import { Stack } from 'expo-router';

import { colors, DensityContext } from '@/components/ui';
import { WorkGate } from '@/components/work/core/WorkGate';
import { MustConfirmNotice } from '@/components/work/hr/mustConfirm/MustConfirmNotice';
import { SalaryConfirmationPrompt } from '@/components/work/payroll/SalaryConfirmationPrompt';

export default function WorkLayout() {
  return (
    <DensityContext value="compact">
      <WorkGate>
        <Stack screenOptions={{ headerShown: false, contentStyle: { backgroundColor: colors.bg } }} />
        <SalaryConfirmationPrompt />
        <MustConfirmNotice />
      </WorkGate>
    </DensityContext>
  );
}

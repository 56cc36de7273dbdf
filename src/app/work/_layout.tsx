import { Stack } from 'expo-router';
import type { ReactNode } from 'react';

import { ScreenFrame } from '@/components/shell/ScreenFrame';
import { colors, DensityContext } from '@/components/ui';
import { WorkGate } from '@/components/work/core/WorkGate';
import { MustConfirmNotice } from '@/components/work/hr/mustConfirm/MustConfirmNotice';
import { SalaryConfirmationPrompt } from '@/components/work/payroll/SalaryConfirmationPrompt';
import { openOnce } from '@/lib/navigation/openOnce';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function WorkLayout() {
  return (
    <DensityContext value="compact">
      <WorkGate>
        <Stack
          screenLayout={({ route, children }) =>
            route.name === 'index' ? children : <PerBusiness>{children}</PerBusiness>
          }
          UNSTABLE_router={openOnce}
          screenOptions={{ headerShown: false, contentStyle: { backgroundColor: colors.bg } }}
        />
        <SalaryConfirmationPrompt />
        <MustConfirmNotice />
      </WorkGate>
    </DensityContext>
  );
}

/** The home switches the business itself. Any other screen may be open when a post ends and the next takes over. */
function PerBusiness({ children }: { children: ReactNode }) {
  return <ScreenFrame key={useWorkStore((s) => s.businessId)}>{children}</ScreenFrame>;
}

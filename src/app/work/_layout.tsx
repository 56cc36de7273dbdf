/*
 * Wraps the work screens in the pane and density contexts, `WorkGate` and a stack navigator. Apart
 * from the home, a stack screen is put behind a `ScreenGate` and tied to the current business. The
 * salary prompt and the must-confirm notice are siblings of the stack, so they stay mounted while
 * screens come and go.
 */
import { Stack } from 'expo-router';
import type { ReactNode } from 'react';

import { ScreenFrame } from '@/components/shell/ScreenFrame';
import { colors, DensityContext } from '@/components/ui';
import { ScreenGate } from '@/components/work/core/ScreenGate';
import { WorkGate } from '@/components/work/core/WorkGate';
import { MustConfirmNotice } from '@/components/work/hr/mustConfirm/MustConfirmNotice';
import { SalaryConfirmationPrompt } from '@/components/work/payroll/SalaryConfirmationPrompt';
import { toRouteParams, type PaneRoute } from '@/lib/navigation/matchPaneRoute';
import { openOnce } from '@/lib/navigation/openOnce';
import { PaneLayoutContext } from '@/lib/navigation/pane';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * Given to panes through context, so a screen shown in a pane passes the same gate as one in the
 * stack.
 */
const inPane = (route: PaneRoute, screen: ReactNode) => <ScreenGate {...route}>{screen}</ScreenGate>;

export default function WorkLayout() {
  // The gate's path is built from the route name without a trailing "/index": "approvals/index"
  // becomes "/work/approvals", while "approvals/card-ops" becomes "/work/approvals/card-ops". The
  // home's own name is plain "index", and it skips both the gate and the rebuild.
  return (
    <PaneLayoutContext value={inPane}>
      <DensityContext value="compact">
        <WorkGate>
          <Stack
            screenLayout={({ route, children }) =>
              route.name === 'index' ? (
                <ScreenFrame>{children}</ScreenFrame>
              ) : (
                <PerBusiness>
                  <ScreenGate
                    pathname={`/work/${route.name.replace(/\/index$/, '')}`}
                    params={toRouteParams(route.params ?? {})}
                  >
                    {children}
                  </ScreenGate>
                </PerBusiness>
              )
            }
            UNSTABLE_router={openOnce}
            screenOptions={{ headerShown: false, contentStyle: { backgroundColor: colors.bg } }}
          />
          <SalaryConfirmationPrompt />
          <MustConfirmNotice />
        </WorkGate>
      </DensityContext>
    </PaneLayoutContext>
  );
}

/**
 * The home handles a change of business itself. Other screens are built anew, since a post may end while one is open.
 */
function PerBusiness({ children }: { children: ReactNode }) {
  // A changed key makes React discard the frame with all state below it and mount a new one.
  return <ScreenFrame key={useWorkStore((s) => s.businessId)}>{children}</ScreenFrame>;
}

/*
 * Shows its children once the store has an active account and a portal, and until then a screen
 * that explains the wait, the lack of a work identity or a failed check. The account exchange
 * starts only after the store is hydrated, and its result is read back from the store.
 */
import type { ReactNode } from 'react';

import { SignedIn } from '@/components/session/SignedIn';
import { AppHeader, Empty, LoadError, Loading, Screen } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { goBackOr } from '@/lib/navigation/goBack';
import { useAccessLoad } from '@/lib/work/core/useSessionLoads';
import { selectActiveAccount, useWorkStore } from '@/lib/workSession/workStore';

/** Lets staff through and loads their rights, so that every staff screen can be opened by its address. */
export function WorkGate({ children }: { children: ReactNode }) {
  const isStaff = useWorkStore((s) => !!selectActiveAccount(s) && !!s.portal);
  const hydrated = useWorkStore((s) => s.hydrated);
  const exchange = useWorkStore((s) => s.exchange);
  const accounts = useLoad(exchange, [], { enabled: hydrated });
  const checking = useWorkStore((s) => s.checking);
  const answered = useWorkStore((s) => s.checkedAt > 0);
  useAccessLoad();

  // Stays below the hooks, which must run in the same order on every render, whether or not the
  // user is staff. Loading and errors are not looked at for staff, so a running check does not
  // hide their screen.
  if (isStaff) return children;

  return (
    <Screen header={<AppHeader back transparent onBack={() => goBackOr('/')} />}>
      <SignedIn prompt={{ text: '登录后进入员工工作台' }}>
        {!hydrated || accounts.loading || checking ? (
          <Loading />
        ) : answered ? (
          <Empty icon="briefcase-outline" title="暂无工作身份" text="你的手机号还没有关联任何商户员工账号" />
        ) : (
          <LoadError error="暂时无法确认你的工作身份" onRetry={accounts.reload} />
        )}
      </SignedIn>
    </Screen>
  );
}

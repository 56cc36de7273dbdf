/*
 * Puts together the home screen for head office: business figures, the finance day list, approval
 * queues and the function menu. The store parameter and `scopeLoaded` are read once at the top and
 * handed down, so figures and queues cover the same store. Requests that depend on the store wait
 * for `scopeLoaded`. If the stores fail to load, a retry takes the place of the business figures,
 * while the queues below are still rendered.
 */
import { router } from 'expo-router';

import { LoadError } from '@/components/ui';
import { GroupedQuickMenu } from '@/components/work/home/GroupedQuickMenu';
import { WaitingTile } from '@/components/work/home/WaitingTile';
import { Hint, Section, StatRow } from '@/components/work/kit';
import { useScreensAhead } from '@/lib/navigation/nextScreens';
import { RECORD_STATUS } from '@/lib/work/approvals/cardOperation';
import { useHqScopeLabel } from '@/lib/work/core/useHqScope';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import * as storeApi from '@/lib/work/facades/storeApi';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { REFUND } from '@/lib/work/finance/labels';
import { approvalQueueOf, QUEUE_PATHS } from '@/lib/work/home/hq/queues';
import type { DashboardProps } from '@/lib/work/home/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useHqStadiumParam } from '@/lib/workSession/useWorkScope';
import { selectActiveAccount, useWorkStore } from '@/lib/workSession/workStore';

import { BusinessOverview } from './BusinessOverview';
import { FinanceDayCard } from './FinanceDayCard';

/** The home of the owner and of finance. */
export function HqHome(props: DashboardProps) {
  // `view` picks the halves: `functions` leaves only the menu, `data` leaves only the figures, and
  // any other value shows both.
  const { workspace, access, reloadKey, view } = props;
  const stadiumId = useHqStadiumParam();
  const scopeLabel = useHqScopeLabel();
  // False until the scope is known; before that, `stadiumId` cannot be relied on to be the final
  // choice.
  const scopeLoaded = useWorkStore((s) => s.scopeLoaded);
  const stores = useStadiumsLoad();
  useScreensAhead(['/work/hq/finance']);

  return (
    <>
      {view !== 'functions' && (
        <>
          {stores.error ? (
            <LoadError title="门店加载失败" error={stores.error} onRetry={stores.reload} />
          ) : (
            <BusinessOverview
              reloadKey={reloadKey}
              stadiumId={stadiumId}
              scopeLabel={scopeLabel}
              enabled={scopeLoaded}
              action="财务看板"
              onAction={() => router.push('/work/hq/finance')}
            />
          )}
          {workspace === 'finance' && <FinanceDayCard reloadKey={reloadKey} />}
          <Queues {...props} stadiumId={stadiumId} scopeLoaded={scopeLoaded} />
        </>
      )}
      {view !== 'data' && <GroupedQuickMenu workspace={workspace} access={access} />}
    </>
  );
}

/**
 * Each tile has its own query, so one failing queue does not hide the counts of the others.
 */
function Queues(props: DashboardProps & { stadiumId?: string; scopeLoaded: boolean }) {
  const { workspace, access, reloadKey, view, stadiumId, scopeLoaded } = props;
  // The role from `access` comes first and the active account's role fills in while it is missing
  // or empty. A null queue means that this role has no approval list, so its tile is left out.
  const queue = approvalQueueOf(useWorkStore((s) => access?.baseRole || selectActiveAccount(s)?.role));
  const isFinance = workspace === 'finance';

  // Only `total` is read, so a page of one row is enough.
  const refunds = useWorkQuery(
    storeApi.refunds,
    [{ page: 1, pageSize: 1, status: REFUND.awaitingReview, stadiumId }],
    { reloadKey, enabled: scopeLoaded, cached: true },
  );
  // Has no total to read; the count is the length of the returned list.
  const operations = useWorkQuery(storeApi.cardOperations, [{ status: RECORD_STATUS.pending, stadiumId }], {
    reloadKey,
    enabled: scopeLoaded,
    cached: true,
  });
  // Asked for finance only, matching the condition on its tile.
  const payments = useWorkQuery(storeApi.paymentsPendingCount, [{ stadiumId }], {
    reloadKey,
    enabled: scopeLoaded && isFinance,
    cached: true,
  });
  // Hooks must run on every render, so without a queue the call is made with an empty query and
  // switched off by `enabled`. It carries no store and therefore need not wait for the scope.
  const approvals = useWorkQuery(workbenchApi.approvals, [queue?.query ?? {}], {
    reloadKey,
    enabled: queue !== null,
    cached: true,
  });

  // The closing hint needs both refunds and card operations to fail; a single failure is left to
  // its own tile. Its wording mentions the functions below only when the menu is actually shown.
  return (
    <Section title="待审批">
      <StatRow>
        {queue && (
          <WaitingTile
            label={queue.label}
            hint={queue.hint}
            count={approvals.data?.length}
            error={approvals.error}
            href="/work/approvals"
          />
        )}
        <WaitingTile
          label="退款待审"
          count={refunds.data?.total}
          error={refunds.error}
          href={QUEUE_PATHS.refund}
        />
        <WaitingTile
          label="卡异动待审"
          count={operations.data?.length}
          error={operations.error}
          href={QUEUE_PATHS.cardOps}
        />
        {isFinance && (
          <WaitingTile
            label="收款待确认"
            count={payments.data?.pending}
            error={payments.error}
            href={QUEUE_PATHS.review}
          />
        )}
      </StatRow>
      {!!refunds.error && !!operations.error && (
        <Hint>{view === 'data' ? '当前岗位没有审批权限' : '当前岗位没有审批权限，可使用下方功能'}</Hint>
      )}
    </Section>
  );
}

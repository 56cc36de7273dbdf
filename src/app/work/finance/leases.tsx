/*
 * Lists lease contracts as cards and opens a sheet with the payment plans of the chosen one.
 * Leases loads the contracts and remembers which was pressed; Plans then runs its own query by
 * lease id. From a plan that has a payment request the user can move on to the documents screen.
 * Nothing here changes a lease or a plan.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { documentStyles } from '@/components/work/documents/documentStyles';
import { StateBadge } from '@/components/work/documents/StateBadge';
import {
  blockStyles,
  HrBadge,
  HrFeedback,
  HrPanel,
  QueryState,
  useNow,
  WorkScreen,
} from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { chinaDay } from '@/lib/format/time';
import { usePaneNav } from '@/lib/navigation/pane';
import { LEASE_STATUS_TEXT, leasePlanBadge } from '@/lib/work/documents/leases/rules';
import type { LeaseContract } from '@/lib/work/documents/leases/types';
import * as documentsApi from '@/lib/work/facades/documentsApi';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '租赁计划';

export default function LeasesScreen() {
  return (
    <RightsScope>
      <Leases />
    </RightsScope>
  );
}

function Leases() {
  // The empty notice needs a loaded list of length 0. While data is undefined the comparison is
  // false, so a list that has not arrived is not reported as empty.
  const query = useWorkQuery(documentsApi.leaseContracts, [], { cached: true });
  // Keeps the lease as it was when pressed; a later refresh of the list does not replace it. The
  // sheet needs only its name and id.
  const [opened, setOpened] = useState<LeaseContract | null>(null);
  return (
    <WorkScreen title={TITLE} refreshing={query.refreshing} onRefresh={query.refresh}>
      <QueryState query={query} empty={query.data?.length === 0} />
      {query.data?.map((lease) => (
        <LeaseCard key={lease.id} lease={lease} onOpen={() => setOpened(lease)} />
      ))}
      {opened && <Plans lease={opened} onClose={() => setOpened(null)} />}
    </WorkScreen>
  );
}

/**
 * Money fields are in cents and go through formatCents. A status with no entry in
 * LEASE_STATUS_TEXT gets no badge, and a lease without a next payment date shows 未设置 in its place.
 */
function LeaseCard({ lease, onOpen }: { lease: LeaseContract; onOpen: () => void }) {
  const status = LEASE_STATUS_TEXT[lease.status];
  return (
    <HrPanel
      title={lease.name}
      subtitle={joined([lease.stadiumName, lease.lessorName])}
      action={status && <HrBadge>{status}</HrBadge>}
    >
      <Text style={blockStyles.body}>{`${lease.startDate} — ${lease.endDate}`}</Text>
      <Text style={blockStyles.title}>{`${formatCents(lease.amount)} / ${lease.payCycleLabel}`}</Text>
      <Text style={blockStyles.body}>{`下一付款日 ${lease.nextPayDate || '未设置'}`}</Text>
      <Text style={blockStyles.muted}>
        {`押金 ${formatCents(lease.depositAmount)} · 合同总额 ${formatCents(lease.totalAmount)}`}
      </Text>
      <Button size="sm" variant="outline" title="查看月度成本与付款计划" onPress={onOpen} />
    </HrPanel>
  );
}

/**
 * Mounted only while a lease is open, so its plans are first asked for at that point. One plan is
 * one payment, and its amount may be spread over several periods. The allocation rows use the
 * period as key, so a period must not occur twice within a plan. The error line gets its prefix
 * only when the plan carries an error.
 */
function Plans({ lease, onClose }: { lease: LeaseContract; onClose: () => void }) {
  const nav = usePaneNav();
  // Worked out once per render, so the badges of all plans are judged against the same day.
  const today = chinaDay(useNow());
  const query = useWorkQuery(documentsApi.leasePlans, [lease.id], { cached: true });

  // Closes the sheet before navigating, so it is not still open when the user returns. The type
  // admits null because documentId can be null, but the button is drawn only for a truthy id;
  // without that check the address would end in id=null. A documentId of 57 leads to
  // /work/finance/documents?id=57.
  function openRequest(id: number | null) {
    onClose();
    nav.push(`/work/finance/documents?id=${id}`);
  }

  return (
    <Sheet visible placement="center" title={lease.name} maxHeightRatio={0.94} onClose={onClose}>
      <View style={documentStyles.stack}>
        <QueryState query={query} empty={query.data?.length === 0} />
        {query.data?.map((plan) => (
          <HrPanel
            key={plan.id}
            title={`付款截止 ${plan.dueDate}`}
            action={<StateBadge {...leasePlanBadge(plan, today)} />}
          >
            <Text style={blockStyles.muted}>{`提前 ${formatNumber(plan.daysBefore)} 天生成申请`}</Text>
            <View>
              {plan.allocations.map(({ period, amount }) => (
                <Text key={period} style={blockStyles.body}>{`${period} · ${formatCents(amount)}`}</Text>
              ))}
            </View>
            <HrFeedback error={plan.error && `生成异常：${plan.error}`} />
            {!!plan.documentId && (
              <Button
                size="sm"
                variant="outline"
                title="查看付款申请"
                onPress={() => openRequest(plan.documentId)}
              />
            )}
          </HrPanel>
        ))}
        <Text style={blockStyles.muted}>
          合同、跨月分摊及生成规则请在网页端维护。申请审批与实际付款分别记录。
        </Text>
      </View>
    </Sheet>
  );
}

/*
 * Puts together the home of a store from sections that load their own data. The chosen store comes
 * from the work store, not from the props, and nothing that needs it is rendered before it is
 * there. `Figures` then turns the store, the day and the reload key into one object and spreads it
 * over the sections below. The workspace decides which sales sections come first, while lessons
 * and open tasks follow for both roles.
 */
import { StyleSheet, Text } from 'react-native';

import { Card, colors, Icon, spacing, textStyles } from '@/components/ui';
import { CommonMenuCard } from '@/components/work/home/CommonMenuCard';
import { GroupedQuickMenu } from '@/components/work/home/GroupedQuickMenu';
import { HomeMemberSearch } from '@/components/work/home/HomeMemberSearch';
import { BusinessOverview } from '@/components/work/home/hq/BusinessOverview';
import { WaitingTile } from '@/components/work/home/WaitingTile';
import { Section, StatRow, useToday, ymd } from '@/components/work/kit';
import { OperationEfficiencySection } from '@/components/work/operations/OperationEfficiency';
import { RECORD_STATUS } from '@/lib/work/approvals/cardOperation';
import { visibleMenu } from '@/lib/work/core/menu';
import { canWorkAction } from '@/lib/work/core/permissions';
import * as storeApi from '@/lib/work/facades/storeApi';
import type { StoreDay } from '@/lib/work/home/store/types';
import type { DashboardProps } from '@/lib/work/home/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { AcademicSalesSummary } from './AcademicSalesSummary';
import { InviteTasks } from './InviteTasks';
import { MonthTargets } from './MonthTargets';
import { TodayLessons } from './TodayLessons';

/** The home of a store's manager and of its academic staff. */
export function StoreHome(props: DashboardProps) {
  const { workspace, access, view } = props;
  // Without a store, a waiting card takes the place of the search, the common menu and the
  // figures. The grouped menu does not depend on it and remains.
  const stadiumId = useWorkStore((s) => s.stadiumId);
  // 'data' hides the menus and 'functions' hides the figures; with another value both show.
  const withMenus = view !== 'data';

  return (
    <>
      {!stadiumId && (
        <Card padded style={styles.waiting}>
          <Icon name="storefront-outline" size={20} color={colors.inkTertiary} />
          <Text style={styles.waitingText}>正在载入门店…如长时间无门店，请联系管理员配置你的负责门店</Text>
        </Card>
      )}
      {!!stadiumId && withMenus && (
        <>
          <HomeMemberSearch />
          <CommonMenuCard workspace={workspace} access={access} />
        </>
      )}
      {!!stadiumId && view !== 'functions' && <Figures {...props} stadiumId={stadiumId} />}
      {withMenus && <GroupedQuickMenu workspace={workspace} access={access} />}
    </>
  );
}

/**
 * Asks for `stadiumId` as a plain number: the parent renders this only after checking it, so the
 * sections need no check of their own.
 */
function Figures({ workspace, access, reloadKey, stadiumId }: DashboardProps & { stadiumId: number }) {
  // `today` is made into text once here, so all sections ask for the same day.
  const day = { stadiumId, today: ymd(useToday()), reloadKey };
  const isManager = workspace === 'manager';
  // Staff without the right to see lessons would only get refusals here.
  const seesLessons = !access || visibleMenu(workspace, access).some(({ key }) => key === 'schedules');
  // A manager gets the store's targets and its business, other staff their own sales and, with the
  // right to it, the efficiency section. While `access` is still missing, `seesLessons` is true,
  // so the lesson sections do not wait for the rights; they go away if the menu then turns out to
  // lack 'schedules'.
  return (
    <>
      {isManager ? (
        <>
          <MonthTargets {...day} />
          <BusinessOverview reloadKey={reloadKey} />
        </>
      ) : (
        <>
          <AcademicSalesSummary access={access} reloadKey={reloadKey} />
          {canWorkAction(access, 'report_business.view') && (
            <OperationEfficiencySection reloadKey={reloadKey} />
          )}
        </>
      )}
      {seesLessons && (
        <>
          <TodayLessons {...day} />
          <InviteTasks {...day} />
        </>
      )}
      <ToDo {...day} isManager={isManager} />
    </>
  );
}

/**
 * Both roles run the same two queries. `isManager` changes only the label: pending card operations
 * are waiting for a manager's approval, but are applications under way for other staff.
 */
function ToDo({ stadiumId, today, reloadKey, isManager }: StoreDay & { isManager: boolean }) {
  const operations = useWorkQuery(storeApi.cardOperations, [{ status: RECORD_STATUS.pending }], {
    reloadKey,
    cached: true,
  });
  // Has a start date and no end, so later days count too, as the tile's label says. Each tile gets
  // its own error, so one failed count leaves the other readable.
  const waitlist = useWorkQuery(storeApi.waitlist, [{ stadiumId, dateStart: today }], {
    reloadKey,
    cached: true,
  });
  return (
    <Section title="待办">
      <StatRow>
        <WaitingTile
          label={isManager ? '卡异动待审' : '卡异动申请中'}
          count={operations.data?.length}
          error={operations.error}
          href="/work/approvals/card-ops"
        />
        <WaitingTile
          label="今日起候补"
          count={waitlist.data?.length}
          error={waitlist.error}
          href="/work/store/waitlist"
          tint={colors.violet}
        />
      </StatRow>
    </Section>
  );
}

const styles = StyleSheet.create({
  waiting: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  waitingText: { ...textStyles.detailMuted, flex: 1 },
});

/*
 * Lists membership fee deductions for a date range and store scope, with summary tiles above the
 * rows. The range comes from the link if it is valid and otherwise runs over the month to date.
 * The tiles read the first page that the list itself loads, so they need no request of their own.
 */
import { StyleSheet, View } from 'react-native';

import { RightsScope } from '@/components/work/core/ScreenGate';
import { AmountCard } from '@/components/work/hq/AmountCard';
import { FeeTiles } from '@/components/work/hq/FeeTiles';
import { Hint, humanDateTime, monthToDateRange, useToday, WorkList, WorkScreen } from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';
import { useHqScopeLabel } from '@/lib/work/core/useHqScope';
import * as storeApi from '@/lib/work/facades/storeApi';
import { deductionText } from '@/lib/work/hq/finance';
import { PAGE_SIZE, useSummedPages } from '@/lib/work/hq/useSummedPages';
import { validDateRange } from '@/lib/work/kit/ranges';
import { useHqStadiumParam } from '@/lib/workSession/useWorkScope';

const TITLE = '会籍管理费';

export default function MembershipFeesScreen() {
  return (
    <RightsScope title={TITLE}>
      <MembershipFees />
    </RightsScope>
  );
}

function MembershipFees() {
  // The defaults stand before the spread: a parameter in the link replaces them, while an absent
  // one leaves a string for validDateRange to check.
  const asked = { start: '', end: '', ...useScreenParams() };
  const month = monthToDateRange(useToday());
  // Both dates come from the same source. If the pair is rejected, a usable start is dropped along
  // with a bad end, so a link date is never combined with a date from the default month.
  const { start, end } = validDateRange(asked.start, asked.end) ? asked : month;

  const stadiumId = useHqStadiumParam();
  const scopeLabel = useHqScopeLabel();
  // Holds each value besides the page that the request depends on. A parameter added to the
  // request belongs here too, or changing it would not start a new list.
  const filterKey = JSON.stringify([start, end, stadiumId]);
  const { fetcher, firstPage } = useSummedPages(filterKey, (page) =>
    storeApi.membershipFees({ dateStart: start, dateEnd: end, stadiumId, page, pageSize: PAGE_SIZE }),
  );

  return (
    <WorkScreen raw title={TITLE} subtitle={`${scopeLabel} · ${start} ~ ${end}`}>
      <WorkList
        fetcher={fetcher}
        filters={[filterKey]}
        keyExtractor={({ id }) => String(id)}
        renderItem={(fee) => (
          <AmountCard
            title={fee.memberName || '会员'}
            aside={fee.memberPhone}
            cents={fee.amount}
            detail={deductionText(fee)}
            tag={fee.source}
            footnote={`${fee.stadiumName || '未记门店'} · ${humanDateTime(fee.chargedAt)}`}
          />
        )}
        emptyTitle="这段时间没有扣会籍管理费"
        emptyIcon="card-outline"
        header={
          <View style={styles.header}>
            <FeeTiles fees={firstPage} />
            <Hint>金额是扣掉的储值按这张卡的实付折算的价值，赠送卡折算为 0；门店按开卡门店。</Hint>
          </View>
        }
      />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  header: { gap: 10 },
});

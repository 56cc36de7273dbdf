/*
 * Ranks members by net spending and opens a member beside or over the list. Filters, store and
 * current day are turned into one query, whose JSON text identifies the result set. useSummedPages
 * supplies the page loader for the list and keeps the first page, from which the header writes its
 * summary. Card presses and the split view build their target with the same function.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import { withSplitView } from '@/components/shell/withSplitView';
import { Card, colors, spacing, textStyles } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { SpendFilters } from '@/components/work/hq/SpendFilters';
import { Hint, useToday, WorkList, WorkScreen, ymd } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { usePaneNav } from '@/lib/navigation/pane';
import {
  memberSpendFiltersInitial,
  memberSpendParams,
  memberSpendRange,
  memberSpendSummaryText,
  paymentsText,
} from '@/lib/work/hq/memberSpend';
import { memberSpendApi, type MemberSpendRow } from '@/lib/work/hq/memberSpendApi';
import { PAGE_SIZE, useSummedPages } from '@/lib/work/hq/useSummedPages';
import { symbolFirst } from '@/lib/work/kit/money';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';

const TITLE = '会员消费榜';

/**
 * Used both for pressing a card and for splitOpen, so the two cannot lead to different pages.
 * Member 812 gives /work/store/member/812.
 */
const hrefOf = ({ memberId }: MemberSpendRow) => `/work/store/member/${memberId}`;

function MemberSpendScreen() {
  return (
    <RightsScope>
      <Ranking />
    </RightsScope>
  );
}

/**
 * Wrapped once at module level. Wrapping during a render would create a new component type each
 * time and remount the whole screen.
 */
export default withSplitView(MemberSpendScreen);

function Ranking() {
  const stadiumId = useStadiumParam();
  // The same day text goes to the query, the range and the filter controls, so the dates shown and
  // the dates requested have one basis.
  const today = ymd(useToday());
  const [filters, setFilters] = useState(memberSpendFiltersInitial);

  // The chips cannot make an invalid filter.
  const query = memberSpendParams({ ...filters, stadiumId }, today) ?? {};
  // May be missing, and the first page is missing until it has loaded. In either case the header
  // shows the general explanation of how amounts are counted instead of a summary.
  const range = memberSpendRange(filters, today);
  // Must be given to useSummedPages and WorkList alike. With different keys, the summary and the
  // rows could belong to different filters.
  const filterKey = JSON.stringify(query);
  // The request and the list both take PAGE_SIZE; the two have to agree for the list to judge its
  // pages by the size actually asked for.
  const { fetcher, firstPage } = useSummedPages(filterKey, (page) =>
    memberSpendApi.ranking(query, page, PAGE_SIZE),
  );

  return (
    <WorkScreen raw title={TITLE}>
      <WorkList
        fetcher={fetcher}
        pageSize={PAGE_SIZE}
        filters={[filterKey]}
        keyExtractor={({ memberId }) => String(memberId)}
        renderItem={(row) => <SpenderCard row={row} />}
        splitOpen={hrefOf}
        emptyTitle="没有达到门槛的会员"
        emptyText="可以把金额门槛调低，或者把期间放长"
        emptyIcon="trophy-outline"
        header={
          <View style={styles.header}>
            <SpendFilters
              filters={filters}
              today={today}
              onChange={(change) => setFilters({ ...filters, ...change })}
            />
            <Hint lines={3}>
              {firstPage && range
                ? memberSpendSummaryText(firstPage, range)
                : '按期间内实付金额减退款统计，会员卡余额支付不重复计算。'}
            </Hint>
          </View>
        }
      />
    </WorkScreen>
  );
}

/**
 * The rank is taken from the row and not from its position in the list, so it does not depend on
 * how pages are joined. The outline is looked up by route pattern and member id; that pattern has
 * to stay in step with the path built by hrefOf, or the opened member would not be marked.
 */
function SpenderCard({ row }: { row: MemberSpendRow }) {
  const { push } = usePaneNav();
  const outline = useSplitSelectStyle('/work/store/member/[id]', row.memberId);
  return (
    <Card padded role="button" onPress={() => push(hrefOf(row))} style={[styles.card, outline]}>
      <View style={styles.head}>
        <Text style={styles.rank}>{row.rank}</Text>
        <Text numberOfLines={1} style={styles.name}>
          {row.memberName || '未记录姓名'}
        </Text>
        <Text style={styles.amount}>{symbolFirst(row.netAmount)}</Text>
      </View>
      <Text numberOfLines={1} style={textStyles.captionMuted}>
        {joined([row.memberPhone, row.channelName, row.advisorName, row.stadiumName])}
      </Text>
      <Text numberOfLines={2} style={textStyles.captionFaint}>
        {paymentsText(row)}
      </Text>
    </Card>
  );
}

/**
 * The name takes the free width and is cut to one line, which keeps the amount at the right edge.
 * Tabular digits have equal width, so ranks and amounts do not shift with their figures.
 */
const styles = StyleSheet.create({
  header: { gap: spacing.sm },
  card: { gap: spacing.xs },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  rank: { ...textStyles.title, color: colors.inkTertiary, fontVariant: ['tabular-nums'] },
  name: { ...textStyles.title, flex: 1 },
  amount: { ...textStyles.title, color: colors.primary, fontVariant: ['tabular-nums'] },
});

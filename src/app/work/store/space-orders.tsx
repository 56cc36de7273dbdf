/*
 * Lists a store's court bookings page by page, filtered by date range, status, keyword and, when
 * the route asks for it, one member or card. All filters meet in a single query object that the
 * fetcher sends and WorkList also watches. The filter controls live in the list header and only
 * set state; they never fetch by themselves.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { colors, radius, spacing, TextAction, textStyles } from '@/components/ui';
import { SpaceOrderCard } from '@/components/work/courts/SpaceOrderCard';
import {
  DayRangeFilter,
  Hint,
  SearchField,
  WorkList,
  WorkScreen,
  type DateRange,
  useToday,
} from '@/components/work/kit';
import { StatusChips } from '@/components/work/plays/StatusChips';
import { joined } from '@/lib/format/text';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import {
  DEFAULT_ORDER_STATUSES,
  ORDER_STATUS_FILTERS,
  statusesParam,
  toggleStatus,
} from '@/lib/work/courts/orderTexts';
import * as businessApi from '@/lib/work/facades/businessApi';
import { askPage } from '@/lib/work/kit/paging';
import { useStoreInUse } from '@/lib/workSession/useWorkScope';

const PAGE_SIZE = 10;

export default function SpaceOrdersScreen() {
  const params = useScreenParams();
  const stadiumId = useStoreInUse();
  // The route ids only seed this state. Clearing it widens the list without navigating, and later
  // changes to the parameters do not reach it while the screen stays mounted.
  const [{ memberId, cardId }, setNarrowed] = useState({
    memberId: routeId(params.memberId),
    cardId: routeId(params.cardId),
  });
  const today = useToday();
  const [range, setRange] = useState<DateRange | null>(null);
  const [chosen, setChosen] = useState(DEFAULT_ORDER_STATUSES);
  // typed follows each keystroke, while keyword changes only on search and is trimmed. Feeding
  // typed into the query would change the filters with every character.
  const [typed, setTyped] = useState('');
  const [keyword, setKeyword] = useState('');

  // Every key is present on each render, even when its value is undefined, so Object.values gives
  // WorkList a list of constant length and order. A filter added here reaches both the request and
  // that list.
  const query = {
    stadiumId,
    statuses: statusesParam(chosen),
    keyword,
    memberId,
    cardId,
    dateStart: range?.start,
    dateEnd: range?.end,
  };
  // Choosing no status does not mean no results, so the hint spells out that it stands for all of
  // them.
  const hint = joined([range && '按场地使用日期筛选', chosen.length === 0 && '未选状态 = 全部状态']);

  // With both ids set, the query still sends both, but the notice mentions only the card. The link
  // beside it clears the two together.
  return (
    <WorkScreen raw title="订场记录">
      <WorkList
        fetcher={(page) => askPage(businessApi.spaceOrders, { page, pageSize: PAGE_SIZE, ...query })}
        filters={Object.values(query)}
        pageSize={PAGE_SIZE}
        keyExtractor={({ id }) => String(id)}
        renderItem={(row) => <SpaceOrderCard row={row} today={today} />}
        emptyTitle="没有订场记录"
        emptyText="换个时间范围或订单状态再看看"
        header={
          <View style={styles.header}>
            <DayRangeFilter fromYesterday value={range} onChange={setRange} onClear={() => setRange(null)} />
            <SearchField
              placeholder="会员姓名 / 手机号 / 订单号"
              value={typed}
              onChangeText={setTyped}
              onSearch={() => setKeyword(typed.trim())}
            />
            <StatusChips
              options={ORDER_STATUS_FILTERS}
              chosen={chosen}
              onToggle={(status) => setChosen(toggleStatus(chosen, status))}
            />
            {!!hint && <Hint>{hint}</Hint>}
            {!!(memberId || cardId) && (
              <View style={styles.narrowed}>
                <Text style={textStyles.detail}>
                  {cardId ? '只看这张会员卡支付的订场' : '只看这位会员的订场'}
                </Text>
                <TextAction
                  label="查看全部"
                  accessibilityLabel="查看全部订场记录"
                  onPress={() => setNarrowed({ memberId: null, cardId: null })}
                />
              </View>
            )}
          </View>
        }
      />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.sm },
  narrowed: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderRadius: radius.sm,
    backgroundColor: colors.primarySoft,
  },
});

/*
 * Lists member cards with a search field, filters and a summary, or shows the card operation
 * picker instead when the route asks for pick=ops. The filters state drives everything: it is
 * turned into a query, which both the list and the summary use. Typed text is kept apart and
 * enters the filters only when a search is made. Opened for one member, the list drops the search
 * field and names that member in the subtitle.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChipRow, spacing } from '@/components/ui';
import { CardFilterSheet, CategoryChips } from '@/components/work/cards/CardFilterSheet';
import { CardOperationPicker } from '@/components/work/cards/CardOperationPicker';
import { MemberCardRow } from '@/components/work/cards/MemberCardRow';
import { MemberCardSummary } from '@/components/work/cards/MemberCardSummary';
import { SearchField, usePending, WorkflowScope, WorkList, WorkScreen } from '@/components/work/kit';
import { FilterButton } from '@/components/work/members/FilterButton';
import { SalesScopeNote } from '@/components/work/members/SalesScopeNote';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { cardsChanged } from '@/lib/work/cards/api';
import {
  cardFilterCount,
  cardFiltersInitial,
  cardListQuery,
  type CardFilters,
} from '@/lib/work/cards/filters';
import type { WorkMemberCard } from '@/lib/work/cards/types';
import * as membersApi from '@/lib/work/facades/membersApi';
import { askPage } from '@/lib/work/kit/paging';
import { cardHref } from '@/lib/work/members/links';
import { useWorkStore } from '@/lib/workSession/workStore';

const PAGE_SIZE = 20;

export default function MemberCardsScreen() {
  const params = useScreenParams();
  const memberId = routeId(params.memberId);
  // The key starts the list afresh for another member. This is needed because CardList reads
  // memberId and status into its filters only once, when it mounts.
  return params.pick === 'ops' ? (
    <WorkflowScope>
      <CardOperationPicker />
    </WorkflowScope>
  ) : (
    <CardList key={memberId} memberId={memberId} status={params.status} />
  );
}

function CardList({ memberId, status }: { memberId: number | null; status?: string }) {
  const portal = useWorkStore((s) => s.portal);
  const { push } = usePaneNav();
  const [typed, setTyped] = useState('');
  const [filters, setFilters] = useState(() => cardFiltersInitial(memberId, status));
  const [first, setFirst] = useState<WorkMemberCard>();
  const pending = usePending(filters);

  const query = cardListQuery(filters, portal);
  // Feeds the filter button, and also decides whether an empty list suggests trying other filters.
  const count = cardFilterCount(filters, portal);
  // Takes in the typed text along with the filters it is given, so applying the filter sheet also
  // sends a keyword that was typed but not yet searched. Typing " 138 " searches for "138".
  const search = (next: CardFilters) => setFilters({ ...next, keyword: typed.trim() });

  // Runs for each page the list asks for. Only page 1 may set first: after a jump to page 3 the
  // summary and subtitle still refer to the card that heads the whole list.
  async function loadPage(page: number) {
    const loaded = await askPage(membersApi.memberCards, { ...query, page, pageSize: PAGE_SIZE });
    // Kept when a filter leaves no card, so that the member's name stays.
    if (page === 1 && loaded.items[0]) setFirst(loaded.items[0]);
    return loaded;
  }

  // One button with two possible places: inside the search field, or beside the category chips
  // when a member is given and there is no search field.
  const filterButton = <FilterButton count={count} onPress={() => pending.open(filters)} />;

  // The list receives the query as JSON text because strings compare by value, so a render with
  // unchanged filters hands over an equal entry. A category chip changes the filters at once and
  // keeps the keyword last searched, not the one being typed. The subtitle falls back to the
  // member's id until a first card has supplied the name.
  return (
    <WorkScreen
      raw
      title="会员卡管理"
      subtitle={memberId ? `会员：${first?.memberName || memberId}` : undefined}
    >
      <WorkList
        pageJump
        pageSize={PAGE_SIZE}
        fetcher={loadPage}
        filters={[JSON.stringify(query)]}
        reloadOn={cardsChanged}
        keyExtractor={({ id }) => String(id)}
        renderItem={(card) => (
          <MemberCardRow
            showMember
            showPurchase
            item={card}
            onPress={() => push(cardHref(portal, card.id, undefined))}
          />
        )}
        emptyIcon="albums-outline"
        emptyTitle="暂无会员卡"
        emptyText={count > 0 ? '换个筛选条件试试' : undefined}
        header={
          <View style={styles.header}>
            {portal === 'sales' && <SalesScopeNote noun="会员卡" />}
            {!memberId && (
              <SearchField
                placeholder="会员姓名 / 手机号码"
                accessibilityLabel="请输入姓名或手机号码查询会员"
                value={typed}
                onChangeText={setTyped}
                onSearch={() => search(filters)}
                right={filterButton}
              />
            )}
            <View style={styles.bar}>
              <View style={styles.fill}>
                <ChipRow>
                  <CategoryChips
                    allLabel="全部卡类型"
                    value={filters.category}
                    onChange={(category) => setFilters({ ...filters, category })}
                  />
                </ChipRow>
              </View>
              {!!memberId && filterButton}
            </View>
            <MemberCardSummary query={query} first={first} />
          </View>
        }
      />
      <CardFilterSheet pending={pending} onApply={search} />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.sm },
  bar: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  fill: { flex: 1 },
});

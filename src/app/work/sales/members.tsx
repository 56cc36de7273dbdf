/*
 * Pages through the members that match a query and opens a member's page when a row is pressed.
 * What is typed and what is applied are separate states: typing alone leaves the list as it is,
 * and `search` copies the text into the filters. The filters and the portal together make the
 * query, which feeds both the page request and the list's filter key. The portal also decides the
 * wording and where a row leads.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Chip, ChipRow, spacing } from '@/components/ui';
import { SearchField, usePending, WorkList, WorkScreen } from '@/components/work/kit';
import { FilterButton } from '@/components/work/members/FilterButton';
import { MemberFilterSheet } from '@/components/work/members/MemberFilterSheet';
import { MemberRow } from '@/components/work/members/MemberRow';
import { SalesScopeNote } from '@/components/work/members/SalesScopeNote';
import { usePaneNav } from '@/lib/navigation/pane';
import * as membersApi from '@/lib/work/facades/membersApi';
import { askPage } from '@/lib/work/kit/paging';
import { membersChanged } from '@/lib/work/members/api';
import {
  memberFilterCount,
  memberFiltersInitial,
  memberListQuery,
  type MemberFilters,
} from '@/lib/work/members/filters';
import { MEMBER_BUSINESS_TYPES } from '@/lib/work/members/labels';
import { memberHref } from '@/lib/work/members/links';
import { useWorkStore } from '@/lib/workSession/workStore';

const PAGE_SIZE = 20;

export default function MembersScreen() {
  const portal = useWorkStore((s) => s.portal);
  const { push } = usePaneNav();
  const [typed, setTyped] = useState('');
  const [filters, setFilters] = useState(memberFiltersInitial);
  const pending = usePending(filters);

  const isSales = portal === 'sales';
  // The list gets this as JSON text, so equal queries give an equal filter value even when the
  // object itself is new.
  const query = memberListQuery(filters, portal);
  const count = memberFilterCount(filters, portal);
  // Both the search field and the filter sheet end here. The text in the box replaces whatever
  // keyword `next` carries, so ' 138 ' is applied as '138' and an emptied box clears the keyword.
  // The chips bypass this and keep the keyword applied last, not one still being typed.
  const search = (next: MemberFilters) => setFilters({ ...next, keyword: typed.trim() });

  return (
    <WorkScreen raw title={isSales ? '我的会员' : '客户管理'}>
      <WorkList
        fetcher={(page) => askPage(membersApi.members, { ...query, page, pageSize: PAGE_SIZE })}
        filters={[JSON.stringify(query)]}
        reloadOn={membersChanged}
        keyExtractor={({ id }) => String(id)}
        renderItem={(member) => (
          <MemberRow
            member={member}
            businessType={filters.businessType}
            onPress={() => push(memberHref(portal, member.id))}
          />
        )}
        emptyIcon="people-outline"
        emptyTitle={isSales ? '暂无会员' : '暂无客户'}
        header={
          <View style={styles.header}>
            {isSales && <SalesScopeNote noun="已办卡会员" />}
            <SearchField
              placeholder="姓名 / 手机号码"
              accessibilityLabel="请输入姓名或手机号码查询会员"
              value={typed}
              onChangeText={setTyped}
              onSearch={() => search(filters)}
              right={<FilterButton count={count} onPress={() => pending.open(filters)} />}
            />
            <ChipRow>
              {MEMBER_BUSINESS_TYPES.map(({ value, label }) => (
                <Chip
                  key={value}
                  size="sm"
                  label={label}
                  selected={value === filters.businessType}
                  onPress={() => setFilters({ ...filters, businessType: value })}
                />
              ))}
            </ChipRow>
          </View>
        }
      />
      <MemberFilterSheet pending={pending} onApply={search} />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.sm },
});

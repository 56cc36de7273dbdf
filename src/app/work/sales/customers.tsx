/*
 * Lists leads for one scope, with search, filters, a mode for leads that are due, and
 * multi-selection for claiming or transferring. The scope comes from the address, everything else
 * from local state; together with the user's abilities they form the query that WorkList pages
 * through, and a change in any of them starts the list anew. Claiming announces leadsChanged, to
 * which the list reacts by reloading. In a split view, rows open in the other pane.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { splitSelectStyle } from '@/components/shell/SplitSelectable';
import { withSplitView } from '@/components/shell/withSplitView';
import { alertError, Button, colors, Segmented, showAlert, spacing } from '@/components/ui';
import { HeaderAction, Hint, WorkList, WorkScreen } from '@/components/work/kit';
import { CustomerFilterSheet } from '@/components/work/leads/CustomerFilterSheet';
import { CustomerRow } from '@/components/work/leads/CustomerRow';
import { CustomerToolbar } from '@/components/work/leads/CustomerToolbar';
import { MoreSheet } from '@/components/work/leads/MoreSheet';
import { TransferSheet } from '@/components/work/leads/TransferSheet';
import { useOpened } from '@/lib/dialog/useOpened';
import { formatNumber } from '@/lib/format/number';
import { useAction } from '@/lib/load/useAction';
import { usePaneNav, useScreenParams, useSplitHost } from '@/lib/navigation/pane';
import * as salesApi from '@/lib/work/facades/salesApi';
import { askPage } from '@/lib/work/kit/paging';
import { leadsChanged } from '@/lib/work/leads/api';
import { applyFilters, defaultFilters, filterQuery } from '@/lib/work/leads/filters';
import { scopeTitle } from '@/lib/work/leads/labels';
import { CUSTOMER_DETAIL, customerHref } from '@/lib/work/leads/links';
import { customerActions, portalAbilities, scopeFrom, toggleSelected } from '@/lib/work/leads/rules';
import type { Customer, LeadScope } from '@/lib/work/leads/types';
import { useCustomerLookups } from '@/lib/work/leads/useCustomerLookups';
import { useWorkStore } from '@/lib/workSession/workStore';

const PAGE_SIZE = 10;

/**
 * The wrapper can stand above the component because function declarations are hoisted.
 */
export default withSplitView(CustomersScreen);

function CustomersScreen() {
  const params = useScreenParams();
  const scope = scopeFrom(params.scope);
  // The address only sets the starting value; afterwards the mode is switched off by the button or
  // by choosing a scope.
  const [due, setDue] = useState(params.todo === '1');
  const [filters, setFilters] = useState(defaultFilters);
  // What is in the search box is kept apart from the keyword being searched, so typing does not
  // send a request per letter.
  const [typed, setTyped] = useState('');
  const [keyword, setKeyword] = useState('');
  const [selected, setSelected] = useState<number[]>([]);
  // One value for three sheets, so at most one of them is visible.
  const [sheet, setSheet] = useOpened<'filter' | 'more' | 'transfer' | null>(null);

  const lookups = useCustomerLookups();
  const actions = customerActions(useWorkStore((s) => s.access));
  const abilities = portalAbilities(lookups.portal);
  const inPool = scope === 'public';
  const canAdd = actions.add && !inPool;
  // Selecting serves a different purpose in each scope: claiming in the pool, transferring
  // elsewhere. Each has its own permission.
  const canSelect = inPool ? actions.claim : abilities.canTransfer;
  // Derived, not stored: a long press on the first row starts the mode, and deselecting the last
  // row ends it.
  const selecting = canSelect && selected.length > 0;
  const query = filterQuery(filters, { scope, ...abilities });
  // Two tabs, the second always the pool. The first is 'mine' in the sales portal or when the
  // address asks for it: in another portal, scope 'public' gives all and public, while scope
  // 'mine' gives mine and public.
  const scopes: LeadScope[] = [scope === 'mine' || lookups.portal === 'sales' ? 'mine' : 'all', 'public'];

  // The due list arrives whole, as a single page with hasMore false, and uses neither filters nor
  // keyword nor scope. Otherwise one page of 10 is requested.
  const fetchPage = async (page: number) =>
    due
      ? { items: await salesApi.dueCustomers(), hasMore: false }
      : askPage(salesApi.customers, { ...query, keyword, page, pageSize: PAGE_SIZE });

  const host = useSplitHost();
  const { push } = usePaneNav();
  const action = useAction();
  const closeSheet = () => setSheet(null);

  function chooseScope(next: LeadScope) {
    // In the address, so that a link to the other list changes it too.
    router.setParams({ scope: next, todo: undefined });
    // The selected ids belong to the list being left. Kept, they would be offered for the other
    // list's action, such as claiming leads picked for a transfer.
    setSelected([]);
    setDue(false);
  }

  // Emptying the box, or leaving only spaces, resets the search at once. Any other text waits for
  // onSearch, which trims it: " 138 " is searched as "138".
  function type(text: string) {
    setTyped(text);
    if (!text.trim()) setKeyword('');
  }

  // Claims all selected leads in one request. The success text uses the count that the request
  // returns, not the length of the selection.
  const claim = () =>
    action.run({
      request: () => salesApi.claimCustomers(selected),
      announces: leadsChanged,
      onMade: (claimed) => void showAlert('认领成功', `已认领 ${formatNumber(claimed)} 条客资`),
      onDone: () => setSelected([]),
      onError(error) {
        alertError('认领失败', error);
        // For other errors the selection survives, so the user can try again with the same leads.
        // If others claimed them, the list is stale: it is reloaded and the selection dropped.
        if (!salesApi.wasClaimedByOthers(error)) return;
        leadsChanged.announce();
        setSelected([]);
      },
      // This outcome drops the selection too, so another press does not send the same ids again.
      onUnconfirmed: () => setSelected([]),
    });

  // A tap opens the lead until something is selected; from then on it toggles the row, and the
  // role changes from link to checkbox to match. A long press toggles in both cases, but only for
  // users who may select.
  function renderLead(lead: Customer) {
    const toggle = () => setSelected(toggleSelected(selected, lead.id));
    const marked = selected.includes(lead.id);
    // While leads are being selected, the outline of the open one would look like a selection.
    const outline = !selecting && splitSelectStyle(host, CUSTOMER_DETAIL, lead.id);
    // The order of styles matters: marked comes last, so its border colour wins over the
    // transparent one and over the split outline.
    return (
      <Pressable
        role={selecting ? 'checkbox' : 'link'}
        aria-checked={selecting ? marked : undefined}
        onPress={selecting ? toggle : () => push(customerHref(lead, scope))}
        onLongPress={canSelect ? toggle : undefined}
        style={[outline, styles.frame, !outline && styles.plain, marked && styles.marked]}
      >
        <CustomerRow
          item={lead}
          advisorName={lookups.advisorName(lead.advisorId)}
          channelName={lookups.channelName(lead.channel)}
        />
      </Pressable>
    );
  }

  const count = formatNumber(selected.length);
  // In the pool the button claims directly; in the other lists it opens the transfer sheet, which
  // receives the selected ids.
  const selectionButton = inPool ? (
    <Button fullWidth title={`认领 ${count} 条`} loading={action.busy} onPress={claim} />
  ) : (
    <Button fullWidth title={`转让 ${count} 条给其他销售`} onPress={() => setSheet('transfer')} />
  );

  // The query goes into the list's filters as a string, so that an equal query built in a later
  // render compares as unchanged.
  return (
    <WorkScreen
      raw
      title={due ? '待跟进客资' : scopeTitle(scope)}
      right={
        canAdd && (
          <HeaderAction
            label="新增"
            icon="add"
            accessibilityLabel="新增客资"
            onPress={() => router.push('/work/sales/customer-new')}
          />
        )
      }
      footer={selecting && selectionButton}
    >
      <WorkList
        fetcher={fetchPage}
        filters={[due, keyword, JSON.stringify(query)]}
        pageSize={due ? 0 : PAGE_SIZE}
        reloadOn={leadsChanged}
        keyExtractor={({ id }) => String(id)}
        renderItem={renderLead}
        splitOpen={(lead) => customerHref(lead, scope)}
        emptyIcon="people-outline"
        {...emptyTexts(due, inPool, canAdd)}
        header={
          <View style={styles.header}>
            <Segmented
              options={scopes.map((value) => ({ value, label: scopeTitle(value) }))}
              value={scope}
              onChange={chooseScope}
            />
            {due ? (
              <View style={styles.due}>
                <Hint style={styles.fill}>这里是今天要跟进和已经逾期的客资</Hint>
                <Button title="查看全部客资" variant="soft" size="sm" onPress={() => setDue(false)} />
              </View>
            ) : (
              <CustomerToolbar
                typed={typed}
                filters={filters}
                onType={type}
                onSearch={() => setKeyword(typed.trim())}
                onFilters={setFilters}
                onOpen={setSheet}
              />
            )}
          </View>
        }
      />
      <CustomerFilterSheet
        visible={sheet === 'filter'}
        value={filters}
        showAdvisor={abilities.canPickAdvisor && !inPool}
        showStadium={abilities.canPickStadium}
        advisors={lookups.everyAdvisor}
        stadiums={lookups.stadiums}
        channels={lookups.channels}
        onApply={(chosen) => setFilters(applyFilters(chosen))}
        onClose={closeSheet}
      />
      <MoreSheet visible={sheet === 'more'} inPool={inPool} canSelect={canSelect} onClose={closeSheet} />
      <TransferSheet
        visible={sheet === 'transfer'}
        ids={selected}
        onTransferred={() => setSelected([])}
        onClose={closeSheet}
      />
    </WorkScreen>
  );
}

/**
 * Due mode is tested first because its list ignores scope and filters, so advice to adjust them
 * would not help. The hint about 新增 appears only when that button does.
 */
function emptyTexts(due: boolean, inPool: boolean, canAdd: boolean) {
  if (due) return { emptyTitle: '没有待跟进的客资' };
  return {
    emptyTitle: inPool ? '公海暂无符合条件的客资' : '暂无符合条件的客资',
    emptyText: canAdd ? '换个状态标签看看，或点右上角「新增」' : '换个状态标签或调整筛选再看看',
  };
}

/**
 * The frame's margin of -2 cancels its border of 2, so the border takes no room and the card
 * inside sits where it would without a frame.
 */
const styles = StyleSheet.create({
  header: { gap: spacing.sm },
  due: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  fill: { flex: 1 },
  // Every row has the border, outside its card, so that nothing moves when one is marked.
  frame: { margin: -2, borderWidth: 2, borderRadius: 18 },
  plain: { borderColor: 'transparent' },
  marked: { borderColor: colors.primary },
});

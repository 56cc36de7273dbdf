/*
 * Shows one lead with its member cards and latest follow-up records, and offers the actions its
 * state permits. The lead loads through useCustomer and the records by id, while the cards wait
 * for the lead because their query needs its member id. All three refresh together, on a pull and
 * whenever leadsChanged is announced, for instance after a follow-up is saved. The footer depends
 * on whether the lead is being followed, in the pool or converted; edit and distribute open sheets
 * that share a single action with the claim button.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { alertError, Button, LoadFace, RetryLine, showAlert, spacing } from '@/components/ui';
import { MemberCardRow } from '@/components/work/cards/MemberCardRow';
import { HeaderAction, Hint, Section, usePending, WorkScreen } from '@/components/work/kit';
import { CustomerCard } from '@/components/work/leads/CustomerCard';
import { CustomerFollowCard } from '@/components/work/leads/CustomerFollowCard';
import { DistributeSheet } from '@/components/work/leads/DistributeSheet';
import { EditSheet } from '@/components/work/leads/EditSheet';
import { formatNumber } from '@/lib/format/number';
import { useAction } from '@/lib/load/useAction';
import type { Load } from '@/lib/load/useLoad';
import { useReload } from '@/lib/load/useReload';
import { usePaneBack } from '@/lib/navigation/pane';
import * as salesApi from '@/lib/work/facades/salesApi';
import { leadsChanged } from '@/lib/work/leads/api';
import type { EditForm } from '@/lib/work/leads/editForm';
import { LEAD_NOT_FOUND } from '@/lib/work/leads/labels';
import { memberBase } from '@/lib/work/leads/links';
import { customerActions, isConverted, isFollowed, isInPool, portalAbilities } from '@/lib/work/leads/rules';
import type { Customer, CustomerFollow, LeadScope } from '@/lib/work/leads/types';
import { useCustomer } from '@/lib/work/leads/useCustomer';
import { useCustomerLookups } from '@/lib/work/leads/useCustomerLookups';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * Serves as the page size of the card query and as the number of follow-up records drawn here.
 */
const SHOWN = 5;

export default function CustomerDetailScreen() {
  const { id, scope, read, query, lead } = useCustomer();
  // 0 stands for "no member", also while the lead is still loading; it disables the card query and
  // leaves openMember undefined.
  const memberId = lead?.memberId ?? 0;
  const follows = useWorkQuery(salesApi.follows, [id], { enabled: id > 0, cached: true });
  const cards = useWorkQuery(salesApi.memberCards, [{ memberId, page: 1, pageSize: SHOWN }], {
    enabled: memberId > 0,
    cached: true,
  });
  // Also given to LoadFace as its reload, so a retry after a failed lead load fetches the records
  // and cards again too.
  const refresh = async () => {
    await Promise.all([query.refresh(), follows.refresh(), cards.refresh()]);
  };
  // Screens opened from here change the lead while this one stays mounted; the announcement brings
  // the new state in when the user returns.
  useReload(refresh, { reloadOn: leadsChanged });

  const lookups = useCustomerLookups();
  const actions = customerActions(useWorkStore((s) => s.access));
  const action = useAction();
  // Visibility is kept apart from the value: the edit sheet opens with {}, meaning no changes yet,
  // and the distribute sheet with null, meaning nothing chosen.
  const editing = usePending<Partial<EditForm> | null>(null);
  const distributing = usePending<number | null>(null);
  const { back } = usePaneBack();
  const base = memberBase(lookups.portal);
  // Undefined without a member. The footer button, the member card link and the 全部 action all
  // depend on it, so none of them can lead to member 0.
  const openMember = memberId ? () => router.push(`${base}/member/${memberId}`) : undefined;

  // Claims this single lead after a confirmation. The API takes a list, hence the array of one id.
  const doClaim = () =>
    action.run({
      confirm: { title: '提示', message: '确定认领该客资数据？' },
      request: () => salesApi.claimCustomers([id]),
      announces: leadsChanged,
      onMade: () => void showAlert('认领成功', '已经放进「我的客资」'),
      onDone: back,
      onError(error) {
        alertError('认领失败', error);
        // If someone else was quicker, the data on screen is stale, so the change is announced
        // although the claim failed; this screen reloads as well. Other errors only show the
        // alert.
        if (salesApi.wasClaimedByOthers(error)) leadsChanged.announce();
      },
    });

  // The tests run in order and the first match decides. A pool lead without the claim right yields
  // false, which means no footer, and so does a converted lead without a member.
  function footerOf(shown: Customer) {
    if (isFollowed(shown)) return nextSteps(shown, scope, actions.follow);
    if (isInPool(shown)) {
      return actions.claim && <Button fullWidth title="认领" loading={action.busy} onPress={doClaim} />;
    }
    // The card in the body gets its member link only when the lead is not converted, so the link
    // and this button do not appear together.
    return isConverted(shown) && openMember && <Button fullWidth title="查看会员" onPress={openMember} />;
  }

  // The 全部 action on the cards needs a member and more cards than were fetched: with a total of 8
  // and 5 listed it shows, with 3 of 3 it does not. Follow-up records appear once the lead is
  // there; without a lead they appear only if they loaded without an error, so that a double
  // failure does not show two retry lines.
  return (
    <WorkScreen
      title="客资详情"
      onRefresh={refresh}
      refreshing={query.refreshing}
      footer={lead && footerOf(lead)}
      right={
        lead &&
        isFollowed(lead) && (
          <View style={styles.buttons}>
            {portalAbilities(lookups.portal).canTransfer && (
              <HeaderAction label="分配" onPress={() => distributing.open(null)} />
            )}
            {actions.edit && (
              <HeaderAction
                label="修改"
                icon="create-outline"
                accessibilityLabel="修改客资"
                onPress={() => editing.open({})}
              />
            )}
          </View>
        )
      }
    >
      <LoadFace
        load={{ ...query, reload: refresh }}
        empty={{ icon: 'people-outline', title: LEAD_NOT_FOUND }}
      >
        {(shown) => (
          <>
            <CustomerCard
              lead={shown}
              lookups={lookups}
              onOpenMember={isConverted(shown) ? undefined : openMember}
            />
            <DistributeSheet
              lead={shown}
              pending={distributing}
              lookups={lookups}
              action={action}
              onDistributed={back}
            />
            <EditSheet
              lead={shown}
              read={read}
              pending={editing}
              lookups={lookups}
              action={action}
              onCorrected={(channel) => query.setData({ ...shown, channel })}
            />
          </>
        )}
      </LoadFace>
      {cards.data && cards.data.total > 0 && (
        <Section
          title={`购卡列表 · ${cards.data.total}`}
          action={openMember && cards.data.total > cards.data.list.length ? '全部' : undefined}
          onAction={openMember}
        >
          {cards.data.list.map((card) => (
            <MemberCardRow
              key={card.id}
              item={card}
              onPress={() => router.push(`${base}/member-card/${card.id}`)}
            />
          ))}
        </Section>
      )}
      {(lead || (follows.data && !follows.error)) && <Follows id={id} query={follows} />}
    </WorkScreen>
  );
}

/**
 * The footer for a followed lead. Trial booking and card sale are offered regardless of canFollow,
 * which controls only the follow-up button. Each target gets the id and phone in its route params;
 * the follow-up screen also gets the scope.
 */
function nextSteps({ id, phone, stadiumId }: Customer, scope: LeadScope, canFollow: boolean) {
  const bookTrial = () =>
    router.push({
      pathname: '/work/sales/schedules',
      params: { pick: 1, customerId: id, phone, stadiumId },
    });
  const sellCard = () => router.push({ pathname: '/work/sales/recharge', params: { customerId: id, phone } });
  const follow = () => router.push({ pathname: '/work/sales/customer-follow', params: { id, phone, scope } });
  return (
    <View style={styles.buttons}>
      <Button title="预约体验" variant="outline" onPress={bookTrial} style={styles.step} />
      <Button title="办卡" variant="outline" onPress={sellCard} style={styles.step} />
      {canFollow && <Button title="跟进" onPress={follow} style={styles.mainStep} />}
    </View>
  );
}

/**
 * Draws at most SHOWN records but counts them all: with 12, the title says 12, five cards appear
 * and the action offers all 12. After a failed refresh, records already held stay below the retry
 * line, and the "none yet" hint is held back because an error does not prove the list empty.
 */
function Follows({ id, query }: { id: number; query: Load<CustomerFollow[]> }) {
  const { data, error, refresh } = query;
  const count = data?.length ?? 0;
  return (
    <Section
      title={data ? `跟进记录 · ${count}` : '跟进记录'}
      action={count > SHOWN ? `全部 ${formatNumber(count)} 条` : undefined}
      onAction={() => router.push({ pathname: '/work/sales/customer-follows', params: { id } })}
    >
      {!!error && <RetryLine error={error} onRetry={refresh} />}
      {data && !error && count === 0 && <Hint>还没有跟进记录</Hint>}
      {data?.slice(0, SHOWN).map((item) => (
        <CustomerFollowCard key={item.id} item={item} />
      ))}
    </Section>
  );
}

/**
 * The follow-up button is slightly wider: of 320 points left after the gaps, the shares 1, 1 and
 * 1.2 give 100, 100 and 120.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  step: { flex: 1, paddingHorizontal: spacing.xs },
  mainStep: { flex: 1.2 },
});

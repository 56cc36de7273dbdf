/*
 * Shows one group-buy team with its orders and lets staff add a member, complete, cancel, delete
 * or share it. `Detail` loads the team and passes both the view and the query to `Team`, which
 * owns the sheets and the requests. The footer buttons check for a reason against the step before
 * they call back into `Team`. Adding a member can lead on to the collect sheet, while cancelling
 * and deleting first ask for a remark and, like completing, leave the screen on success.
 */
import { useState } from 'react';

import { alertError, Button, showAlert } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { GroupBuyCollectSheet } from '@/components/work/groupbuy/GroupBuyCollectSheet';
import { useOpened } from '@/lib/dialog/useOpened';
import { useGroupBuyPerms } from '@/lib/work/groupbuy/useGroupBuyPerms';
import { GroupBuyShareSheet } from '@/components/work/groupbuy/GroupBuyShareSheet';
import { ActivityFacts } from '@/components/work/groupbuy/ActivityFacts';
import { ButtonRow } from '@/components/work/groupbuy/ButtonRow';
import { CancelRemarkSheet } from '@/components/work/groupbuy/CancelRemarkSheet';
import { TeamOrders } from '@/components/work/groupbuy/TeamOrders';
import {
  FinanceSection,
  HeaderAction,
  KV,
  MissingRecord,
  QueryState,
  WorkScreen,
} from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { formatNumber } from '@/lib/format/number';
import { useAction, type Action } from '@/lib/load/useAction';
import type { Load } from '@/lib/load/useLoad';
import { goBackOr } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as groupBuyApi from '@/lib/work/facades/groupBuyApi';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import { groupStatusText } from '@/lib/work/groupbuy/labels';
import { loadTeam, type TeamView } from '@/lib/work/groupbuy/loads';
import {
  deleteBlockReason,
  failBlockReason,
  firstAmount,
  groupActions,
  groupCollectMode,
  joinBlockReason,
  successBlockReason,
} from '@/lib/work/groupbuy/rules';
import { expiryText, groupPriceText, launcherText } from '@/lib/work/groupbuy/texts';
import type { GroupBuyCollectTarget, GroupBuyShareTarget } from '@/lib/work/groupbuy/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';

const TITLE = '团购详情';

/**
 * Both entries share one shape, and both `send` functions take the team id and a remark, so the
 * remark sheet can serve either without knowing which one it has.
 */
const ENDINGS = {
  fail: { title: '取消拼团', note: '这个团会被取消，已经付款的成员原路退款。', send: groupBuyApi.cancelTeam },
  remove: {
    title: '删除拼团',
    note: '这个团会从团购列表里删掉；已有的收款、退款记录不受影响。',
    send: groupBuyApi.deleteTeam,
  },
};

/**
 * Taken from `fail`, so `remove` has to stay assignable to the same shape for the code below to
 * compile.
 */
type Ending = (typeof ENDINGS)['fail'];

/**
 * Shown when the new order needs payment but this user can't collect it here.
 */
const LEFT_UNPAID = '订单待支付：请客户在小程序里付款，或请门店前台在这笔团购订单里收款。付款后才算进团。';

export default function GroupBuyDetailScreen() {
  const params = useScreenParams();
  const id = routeId(params.id);
  // A readable `id` is required, whereas `groupBuyId` may be null and is passed on as such. The
  // key mounts a new `Detail` for another team, which drops any open sheet.
  return (
    <RightsScope>
      {id ? (
        <Detail key={id} id={id} groupBuyId={routeId(params.groupBuyId)} />
      ) : (
        <MissingRecord
          title={TITLE}
          empty={{ icon: 'help-circle-outline', title: '团购不存在，请从团购列表重新进入' }}
        />
      )}
    </RightsScope>
  );
}

function Detail({ id, groupBuyId }: { id: number; groupBuyId: number | null }) {
  const stadiumId = useStadiumParam();
  const query = useWorkQuery(loadTeam, [id, { groupBuyId, stadiumId }], { cached: true });

  // Loaded data takes precedence over the query's state, so a reload doesn't replace the team with
  // the loading view. `Team` renders its own `QueryState` for what happens after that.
  if (query.data) return <Team view={query.data} query={query} />;
  return (
    <WorkScreen title={TITLE} onRefresh={query.refresh} refreshing={query.refreshing}>
      <QueryState query={query} />
    </WorkScreen>
  );
}

function Team({ view, query }: { view: TeamView; query: Load<TeamView> }) {
  const { group, config, activity } = view;
  const perms = useGroupBuyPerms();
  const offered = groupActions(group, perms);
  // Falsy when the user may not collect at all. 'all' lifts the online-only limit of the collect
  // sheet.
  const collectMode = groupCollectMode(perms);
  const { busy, running, run } = useAction();
  const [picking, setPicking] = useState(false);
  // The chosen ending is itself the open state: null keeps the sheet closed, and an object
  // supplies its title, its note and the request to send.
  const [ending, setEnding] = useOpened<Ending | null>(null);
  const [collecting, setCollecting] = useOpened<GroupBuyCollectTarget | null>(null);
  const [sharing, setSharing] = useState<GroupBuyShareTarget | null>(null);

  // The outcome depends on `payOrderId` and `collectMode`. Without an order to pay, staff see that
  // the member has joined. With order 51 and no right to collect, they see the unpaid notice. With
  // order 51 and that right there is no alert, and the collect sheet opens for order 51.
  function join(memberId: number) {
    setPicking(false);
    void run({
      name: 'join',
      // `group.id` serves as the leader's order id, which tells this team apart from others under
      // the same `groupBuyId`. Sharing uses the same pair.
      request: () => groupBuyApi.joinTeam(group.groupBuyId, { leaderOrderId: group.id, memberId }),
      onMade({ payOrderId }) {
        if (!payOrderId) void showAlert('参团成功');
        else if (!collectMode) void showAlert('已代用户参团', LEFT_UNPAID);
      },
      onDone({ payOrderId, order }) {
        if (!payOrderId || !collectMode) return;
        setCollecting({
          orderId: payOrderId,
          title: `拼团参团：${group.goodsName}`,
          amount: firstAmount(order, config),
        });
      },
      // The same condition as the one that opens the collect sheet above; the two have to change
      // together.
      isUnpaid: ({ payOrderId }) => !!(collectMode && payOrderId),
      onError: '参团失败',
      reload: query.reload,
    });
  }

  // Shared by completing, cancelling and deleting. The name ends up in `running`: 'success' puts
  // the spinner on its button, while 'end' matches no button, as the remark sheet shows `busy`
  // instead.
  const decide = (name: string, request: () => Promise<unknown>) =>
    run({
      name,
      request,
      onMade: () => void showAlert('操作成功'),
      // Leaves without reloading, since the screen is going away and a deleted team would have
      // nothing to load. Clearing `ending` changes nothing after completing, which opens no remark
      // sheet.
      onDone() {
        setEnding(null);
        goBackOr('/work/store/group-buy');
      },
      // `ending` isn't cleared here, so a failed cancel or delete doesn't close the remark sheet
      // and the user can try again.
      onError(error) {
        alertError('操作失败', error);
        // The team may be full or over by now.
        return query.reload();
      },
      // Closes the remark sheet but stays on the team, unlike a confirmed success.
      onUnconfirmed: () => setEnding(null),
    });

  // Used for closing and for paying alike, because the member's order was created before the sheet
  // opened and the team on screen is out of date either way.
  function closeCollecting() {
    setCollecting(null);
    void query.reload();
  }

  // The activity may be missing or have an empty name; the goods name then becomes the title.
  const share = () =>
    setSharing({
      groupBuyId: group.groupBuyId,
      stadiumId: group.stadiumId,
      leaderOrderId: group.id,
      title: activity?.name || group.goodsName,
    });

  return (
    <WorkScreen
      title={TITLE}
      onRefresh={query.refresh}
      refreshing={query.refreshing}
      right={
        offered.share && (
          <HeaderAction icon="qr-code-outline" label="生成二维码" disabled={busy} onPress={share} />
        )
      }
      footer={
        (offered.join || offered.success || offered.fail) && (
          <TeamButtons
            view={view}
            offered={offered}
            running={running}
            onJoin={() => setPicking(true)}
            onSucceed={() => decide('success', () => groupBuyApi.finishTeam(group.id))}
            onEnd={setEnding}
            onBlocked={query.reload}
          />
        )
      }
    >
      <QueryState query={query} />
      <TeamFacts {...view} />
      <TeamOrders {...view} />

      <MemberPicker
        visible={picking}
        allowCreate={false}
        stadiumId={group.stadiumId}
        onClose={() => setPicking(false)}
        onPick={({ id }) => join(id)}
      />
      {ending && (
        <CancelRemarkSheet
          title={ending.title}
          note={ending.note}
          placeholder="请输入备注"
          busy={busy}
          onConfirm={(remark) => decide('end', () => ending.send(group.id, remark))}
          onClose={() => setEnding(null)}
        />
      )}
      <GroupBuyCollectSheet
        target={collecting}
        onlineOnly={collectMode !== 'all'}
        onClose={closeCollecting}
        onPaid={closeCollecting}
      />
      <GroupBuyShareSheet target={sharing} onClose={() => setSharing(null)} />
    </WorkScreen>
  );
}

interface TeamButtonsProps {
  view: TeamView;
  offered: ReturnType<typeof groupActions>;
  /**
   * Name of the action in progress, or null when idle.
   */
  running: Action['running'];
  onJoin: () => void;
  onSucceed: () => void;
  onEnd: (ending: Ending) => void;
  /**
   * Called when a step is refused, so that the parent can fetch the team's present state.
   */
  onBlocked: () => unknown;
}

function TeamButtons({
  view: { group, config },
  offered,
  running,
  onJoin,
  onSucceed,
  onEnd,
  onBlocked,
}: TeamButtonsProps) {
  // Builds a press handler that runs `go` when the reason is empty and otherwise explains the
  // refusal without running it. The reason is worked out during render, so it reflects the team as
  // last loaded; the alert shows that reason while the reload is under way.
  const unless = (title: string, reason: string, go: () => unknown) => () => {
    if (!reason) return go();
    // Customers join and pay in the mini-program, so the reason may no longer hold.
    onBlocked();
    return showAlert(title, reason);
  };

  // All buttons are disabled while any action runs, which keeps two decisions on one team from
  // overlapping; the spinner goes to the button whose name matches. Completing is the primary
  // button by itself and turns 'soft' when joining is offered beside it.
  return (
    <ButtonRow>
      {offered.remove && (
        <Button
          fullWidth
          title="删除拼团"
          variant="outline"
          disabled={running !== null}
          onPress={unless('不能删除拼团', deleteBlockReason(group), () => onEnd(ENDINGS.remove))}
        />
      )}
      {offered.fail && (
        <Button
          fullWidth
          title="拼团失败"
          variant="outline"
          disabled={running !== null}
          onPress={unless('不能取消拼团', failBlockReason(group), () => onEnd(ENDINGS.fail))}
        />
      )}
      {offered.success && (
        <Button
          fullWidth
          title="拼团成功"
          variant={offered.join ? 'soft' : 'primary'}
          disabled={running !== null}
          loading={running === 'success'}
          onPress={unless('不能拼团成功', successBlockReason(group, config), onSucceed)}
        />
      )}
      {offered.join && (
        <Button
          fullWidth
          title="代用户参团"
          disabled={running !== null}
          loading={running === 'join'}
          onPress={unless('暂时不能参团', joinBlockReason(group), onJoin)}
        />
      )}
    </ButtonRow>
  );
}

/**
 * The activity and its configuration may be absent. The rows for team size and price need `config`
 * and are left out without it, while the facts about the team itself come from `group` and are
 * rendered regardless.
 */
function TeamFacts({ group, config, activity }: TeamView) {
  return (
    <>
      <FinanceSection title="团购信息">
        <KV k="团购ID" v={group.id} />
        <KV k="门店" v={group.stadiumName} />
        <KV k="发起时间" v={dateTimeText(group.createdAt)} />
        <KV k="失效时间" v={expiryText(group)} />
        <KV k="销售顾问" v={group.advisorName || '-'} />
        <KV k="参团人数" v={formatNumber(group.count)} />
        <KV k="发起人" v={launcherText(group)} />
        <KV strong k="团购状态" v={groupStatusText(group.status)} />
      </FinanceSection>
      <ActivityFacts activity={activity} config={config} goodsName={group.goodsName}>
        {config && <KV k="成团人数" v={`${formatNumber(config.groupSize)} 人`} />}
        {config && <KV k="拼团价" v={groupPriceText(config)} />}
      </ActivityFacts>
    </>
  );
}

/*
 * Shows one group-buy order and offers to cancel it, collect its balance or continue its payment.
 * The outer screen turns the route parameter into an id, and the inner component loads the order,
 * derives the offered actions from it and the user's permissions, and tracks which sheet is open.
 * Continuing a payment opens the collect sheet straight from loaded data, while the balance needs
 * a request first to obtain an order id. Leaving the collect sheet reloads the order; a completed
 * cancellation leaves the screen.
 */
import { Button, showAlert } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { GroupBuyCollectSheet } from '@/components/work/groupbuy/GroupBuyCollectSheet';
import { useOpened } from '@/lib/dialog/useOpened';
import { useGroupBuyPerms } from '@/lib/work/groupbuy/useGroupBuyPerms';
import { OrderFacts } from '@/components/work/groupbuy/OrderFacts';
import { ButtonRow } from '@/components/work/groupbuy/ButtonRow';
import { CancelRemarkSheet } from '@/components/work/groupbuy/CancelRemarkSheet';
import { Hint, MissingRecord, QueryState, WorkScreen } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { goBackOr } from '@/lib/navigation/goBack';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as groupBuyApi from '@/lib/work/facades/groupBuyApi';
import { paymentHref } from '@/lib/work/finance/links';
import { GROUP_ORDER_STATUS } from '@/lib/work/groupbuy/labels';
import { loadOrder, type OrderView } from '@/lib/work/groupbuy/loads';
import {
  firstAmount,
  groupCollectMode,
  groupOrderActions,
  supportsSingleCancel,
} from '@/lib/work/groupbuy/rules';
import { refundText } from '@/lib/work/groupbuy/texts';
import type { GroupBuyCollectTarget } from '@/lib/work/groupbuy/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';

const TITLE = '团购订单详情';

const NO_SINGLE_CANCEL =
  '后台还没升级到支持只取消单笔订单的版本，请稍后再试；要整团取消，可以到团购详情里点「拼团失败」。';

export default function GroupBuyOrderScreen() {
  // A parameter that yields no id ends in the missing-record screen, so Detail can rely on a
  // number. Keying Detail by id remounts it for another order, which keeps an open sheet or its
  // target from carrying over.
  const id = routeId(useScreenParams().id);
  return (
    <RightsScope>
      {id ? (
        <Detail key={id} id={id} />
      ) : (
        <MissingRecord
          title={TITLE}
          empty={{ icon: 'help-circle-outline', title: '订单不存在，请从团购订单列表重新进入' }}
        />
      )}
    </RightsScope>
  );
}

function Detail({ id }: { id: number }) {
  const nav = usePaneNav();
  const perms = useGroupBuyPerms();
  const stadiumId = useStadiumParam();
  // The view permission gates this load, so view stays empty without it and everything below has
  // to cope with that.
  const query = useWorkQuery(loadOrder, [id, stadiumId], { enabled: perms.view, cached: true });
  const view = query.data;

  const { busy, running, run } = useAction();
  // Holds what the collect sheet should charge; null means there is nothing to collect.
  const [collecting, setCollecting] = useOpened<GroupBuyCollectTarget | null>(null);
  const [cancelling, setCancelling] = useOpened(false);

  // Needs no request because the loaded detail already carries the order id. Without an orderId
  // nothing opens. The title follows the role: a leader's order reads 拼团开团 and a joiner's reads
  // 拼团参团, each followed by the goods name.
  function continuePayment({ detail, config, goodsName }: OrderView) {
    const title = `拼团${detail.isLeader ? '开团' : '参团'}：${goodsName}`;
    if (detail.orderId) {
      setCollecting({ orderId: detail.orderId, title, amount: firstAmount(detail, config) });
    }
  }

  // The order id to charge comes from the response, so the sheet can open only once the request is
  // done. The amount still comes from the loaded detail. The name 'balance' must match the
  // comparison with running in the footer, or the button shows no spinner.
  const payBalance = ({ detail, goodsName }: OrderView) =>
    run({
      name: 'balance',
      request: () => groupBuyApi.orderBalance(id),
      onDone: ({ orderId }) =>
        setCollecting({ orderId, title: `拼团尾款：${goodsName}`, amount: detail.balanceAmount }),
      onError: '支付尾款失败',
    });

  // Serves both closing and paying, so the order is fetched again even when the sheet is
  // dismissed, and the status and footer buttons follow the new data.
  function closeCollecting() {
    setCollecting(null);
    void query.reload();
  }

  // Support is judged from row, not detail. When single cancellation is unsupported, no remark
  // sheet opens and no request is sent; the alert points to failing the whole team instead.
  const askToCancel = ({ row }: OrderView) =>
    supportsSingleCancel(row) ? setCancelling(true) : showAlert('暂时不能取消', NO_SINGLE_CANCEL);

  // The three outcomes leave the screen differently. Completion closes the sheet and navigates
  // back, with the order list as the fallback path. An unconfirmed result closes the sheet but
  // stays on this order. For a failure only a message is given here, so the sheet stays open with
  // cancelling still true.
  const cancel = (remark: string) =>
    run({
      request: () => groupBuyApi.cancelGroupOrder(id, remark),
      onMade: (result) => void showAlert('取消成功', refundText(result)),
      onDone() {
        setCancelling(false);
        goBackOr('/work/store/group-buy-orders');
      },
      onError: '取消失败',
      onUnconfirmed: () => setCancelling(false),
    });

  const offered = view && groupOrderActions(view.detail, perms);
  // Stays falsy until the order is loaded and at least one action is offered, so an empty button
  // row is never drawn. For example, cancel false, balance true and pay false gives a row with one
  // button. The shared busy flag disables all three, so a second action can't be started from here
  // while one runs.
  const footer = view && offered && Object.values(offered).some(Boolean) && (
    <ButtonRow>
      {offered.cancel && (
        <Button
          fullWidth
          title="取消订单"
          variant="outline"
          disabled={busy}
          onPress={() => askToCancel(view)}
        />
      )}
      {offered.balance && (
        <Button
          fullWidth
          title="支付尾款"
          disabled={busy}
          loading={running === 'balance'}
          onPress={() => payBalance(view)}
        />
      )}
      {offered.pay && (
        <Button fullWidth title="继续支付" disabled={busy} onPress={() => continuePayment(view)} />
      )}
    </ButtonRow>
  );

  // The balance hint appears only for users who are not offered the balance button, so the two
  // exclude each other. The cancel sheet is mounted only while cancelling, whereas the collect
  // sheet stays mounted and is driven by its target. Any collect mode other than 'all' restricts
  // it to online payment.
  return (
    <WorkScreen title={TITLE} onRefresh={query.refresh} refreshing={query.refreshing} footer={footer}>
      <QueryState query={query} />
      {view?.detail.orderStatus === GROUP_ORDER_STATUS.WAIT_BALANCE && !offered?.balance && (
        <Hint tone="warn">尾款还没付，由店长或运营收取</Hint>
      )}
      {view && (
        <OrderFacts
          view={view}
          onOpenPayment={perms.payments ? (paymentId) => nav.push(paymentHref(paymentId)) : undefined}
        />
      )}
      {cancelling && (
        <CancelRemarkSheet
          title="确定要取消该订单吗？"
          note="只取消这一笔订单，已付的钱原路退回，团里其他人不受影响。"
          placeholder="请输入取消备注"
          busy={busy}
          onConfirm={cancel}
          onClose={() => setCancelling(false)}
        />
      )}
      <GroupBuyCollectSheet
        target={collecting}
        onlineOnly={groupCollectMode(perms) !== 'all'}
        onClose={closeCollecting}
        onPaid={closeCollecting}
      />
    </WorkScreen>
  );
}

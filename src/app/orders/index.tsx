import { StyleSheet, Text, View } from 'react-native';

import { InvoiceBar } from '@/components/orders/InvoiceBar';
import { OrderRow } from '@/components/orders/OrderRow';
import { ReloadNotice } from '@/components/orders/ReloadNotice';
import { withSignIn } from '@/components/session/withSignIn';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  AppHeader,
  colors,
  confirmAction,
  Empty,
  List,
  Loading,
  Screen,
  showAlert,
  spacing,
  TabRow,
  textStyles,
} from '@/components/ui';
import { useStateOf } from '@/lib/load/useStateOf';
import { usePaneNav, useSplitAutoOpen, useSplitHost } from '@/lib/navigation/pane';
import { useListState } from '@/lib/navigation/showInList';
import { hideOrder } from '@/lib/orders/hidden';
import { canBePicked, canShareInvoice, requestInvoice } from '@/lib/orders/invoicing';
import { ORDER_TAB_OPTIONS, type OrderTab } from '@/lib/orders/labels';
import type { RowAction } from '@/lib/orders/rules';
import type { PlatformOrder } from '@/lib/orders/types';
import { openPayment, useOrderActions } from '@/lib/orders/useOrderActions';
import { useOrderList } from '@/lib/orders/useOrderList';

const TITLE = '我的订单';

const REDEEM_WORDS = {
  question: '确认已到店消费？确认后本单即完成核销，不可撤销。',
  failure: '确认兑换失败',
};

const DELETE_QUESTION = {
  title: '删除订单',
  message: '删除后该订单将不再显示，确定删除吗？',
  confirmText: '删除',
  destructive: true,
};

const detailHref = (order: PlatformOrder) => ({
  pathname: '/orders/[id]',
  params: { id: String(order.orderId) },
});

function OrdersScreen() {
  const nav = usePaneNav();
  const openId = useSplitHost()?.current?.params.id;
  const [tab, setTab] = useListState<OrderTab>('/orders', '');
  const [pickedIds, setPickedIds] = useStateOf<number[]>(tab, []);

  const { orders, deductionOf } = useOrderList(tab);
  const shown = orders.error ? [] : (orders.data ?? []);
  const completed = tab === 'used';
  const picked = shown.filter((order) => pickedIds.includes(order.orderId) && canBePicked(order));
  useSplitAutoOpen(shown[0] && detailHref(shown[0]), !orders.loading);

  const { cancel, redeem, isRunning } = useOrderActions();

  function togglePick(order: PlatformOrder) {
    if (picked.includes(order)) {
      setPickedIds(pickedIds.filter((id) => id !== order.orderId));
    } else if (!picked[0] || canShareInvoice(picked[0], order)) {
      setPickedIds([...pickedIds, order.orderId]);
    } else {
      void showAlert(
        '不能合开一张',
        '这笔和已勾选的订单不是同一家商户（或收款主体不同），发票开不到一张上，请分开申请。',
      );
    }
  }

  async function remove({ orderId }: PlatformOrder) {
    if (!(await confirmAction(DELETE_QUESTION))) return;
    await hideOrder(orderId);
    const stays = (order: PlatformOrder) => order.orderId !== orderId;
    orders.setData((rows) => rows && rows.filter(stays));
    const next = shown.find(stays);
    // Older ones may follow.
    if (!next) void orders.refresh();
    if (next && openId === String(orderId)) nav.push(detailHref(next));
  }

  const handlers: Record<RowAction, (order: PlatformOrder) => unknown> = {
    cancel,
    refund: cancel,
    pay: (order) => openPayment(order.orderId),
    redeem: (order) => redeem(order, REDEEM_WORDS),
    invoice: (order) => requestInvoice(order),
    delete: remove,
  };

  function placeholder() {
    if (orders.loading || orders.refreshing) return <Loading />;
    if (orders.error) return <ReloadNotice error={orders.error} onReload={orders.refresh} />;
    return <Empty icon="receipt-outline" title="暂无订单" />;
  }

  const header = (
    <View style={styles.header}>
      <AppHeader title={TITLE} back borderless />
      <TabRow options={ORDER_TAB_OPTIONS} value={tab} onChange={setTab} />
    </View>
  );

  return (
    <Screen header={header} footer={<InvoiceBar picked={picked} />}>
      {shown.length === 0 ? (
        placeholder()
      ) : (
        <List
          role="list"
          data={shown}
          keyExtractor={(order) => String(order.orderId)}
          gap={spacing.md}
          contentContainerStyle={styles.list}
          ListHeaderComponent={
            completed ? <Text style={styles.hint}>勾选同一商户的几笔订单，可以合开一张发票</Text> : undefined
          }
          renderItem={({ item }) => (
            <OrderRow
              order={item}
              deduction={deductionOf(item)}
              completed={completed}
              picked={picked.includes(item)}
              isRunning={isRunning}
              onOpen={(order) => nav.push(detailHref(order))}
              onPick={togglePick}
              onAction={(order, action) => handlers[action](order)}
            />
          )}
        />
      )}
    </Screen>
  );
}

export default withSignIn(TITLE, withSplitView(OrdersScreen));

const styles = StyleSheet.create({
  header: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  list: { padding: spacing.lg, paddingBottom: spacing.xxxl },
  hint: { ...textStyles.captionFaint, paddingBottom: spacing.md, paddingHorizontal: spacing.xs },
});

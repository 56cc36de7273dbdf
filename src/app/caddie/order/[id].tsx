/*
 * Follows one caddie order and takes its payment. The order is read once the session is restored,
 * then again at a fixed interval and after each completed payment attempt. Each read stores the
 * order together with the moment it arrived, and the view works out its wording from that pair
 * instead of a running clock. The payment bar appears while the order awaits payment, so a reload
 * that changes the status also changes the footer.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Amount, AmountCard } from '@/components/caddie/Amount';
import { CaddieCard } from '@/components/caddie/CaddieCard';
import { IconDisc, InfoRow } from '@/components/caddie/InfoRow';
import { PriceBar } from '@/components/caddie/PriceBar';
import { Section } from '@/components/caddie/Section';
import { Timeline } from '@/components/caddie/Timeline';
import {
  AppHeader,
  Button,
  Card,
  colors,
  Empty,
  Icon,
  LoadError,
  radius,
  Screen,
  showAlert,
  spacing,
  TextPill,
  textStyles,
  type IconName,
} from '@/components/ui';
import { caddieOrderStatusText, caddieOrderTimeText, orderLook, progressSteps } from '@/lib/caddie/labels';
import { awaitsPayment } from '@/lib/caddie/rules';
import { getCaddieOrder, payCaddieOrder } from '@/lib/caddie/store';
import type { CaddieOrder } from '@/lib/caddie/types';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { usePolling } from '@/lib/load/usePolling';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { useAuthStore } from '@/lib/session/authStore';

/**
 * Milliseconds, so ten seconds. The remaining time on screen moves on at this pace too, since it
 * is counted from the last read.
 */
const READ_EVERY_MS = 10_000;

export default function CaddieOrderDetailScreen() {
  const orderId = num(useScreenParams().id);
  // Holds back the first read until the stored session is in place, so the order is not requested
  // before it is known who is signed in.
  const hydrated = useAuthStore((state) => state.hydrated);
  // A dependency of the load, so signing in as someone else reads the order again. It is undefined
  // while nobody is signed in.
  const userId = useAuthStore((state) => state.user?.userId);
  // The backend moves an order on only when it is read, and the remaining time counts from that read.
  const load = useLoad(
    async () => ({ order: await getCaddieOrder(orderId), readAt: Date.now() }),
    [orderId, userId],
    { enabled: hydrated },
  );
  // Keeps an open page up to date. Without it, an order that was confirmed or ran out of time
  // would keep its old status until the member reloaded.
  usePolling(load.reload, READ_EVERY_MS);
  // Undefined means nothing has loaded yet, and null means the read found no order. The render
  // below relies on this difference: null alone brings up the empty view.
  const { order, readAt = 0 } = load.data ?? {};
  const action = useAction();

  // Two outcomes arrive in onDone: a truthy result is a payment made, a falsy one an order that
  // can no longer be paid. Both end in a reload, so the status and the footer follow the backend
  // and are not set by hand. A failed request goes to onError.
  const pay = () =>
    action.run({
      request: () => payCaddieOrder(orderId),
      onDone(paid) {
        if (paid) void showAlert('支付成功', '请按约定时间到场');
        else void showAlert('订单已不可支付', '请刷新后查看最新订单状态');
        return load.reload();
      },
      onError: '支付失败',
    });

  const bar = order && awaitsPayment(order) && (
    <PriceBar button={<Button title="立即支付" onPress={pay} />}>
      <Text style={textStyles.captionFaint}>待支付</Text>
      <Amount cents={order.payAmount} />
    </PriceBar>
  );

  // The error view needs both an error and no data. A poll that fails while an order is held
  // therefore leaves that order on screen.
  return (
    <Screen scroll header={<AppHeader back title="球童订单" subtitle={order?.caddieName} />} footer={bar}>
      {order && <OrderView order={order} now={readAt} />}
      {order === null && <Empty icon="clipboard-outline" title="没有找到订单" text="请返回重新预约" />}
      {!load.data && !!load.error && <LoadError error={load.error} onRetry={load.reload} />}
    </Screen>
  );
}

/**
 * Here now is the time of the read, passed in from the screen. The tint from orderLook colours
 * both the badge icon and the status pill, which keeps them in step. The message section is left
 * out when the member wrote nothing.
 */
function OrderView({ order, now }: { order: CaddieOrder; now: number }) {
  const { icon, tint, fill, title, description } = orderLook(order, now);
  return (
    <>
      <Card padded role="status" style={styles.row}>
        <View style={[styles.badge, { backgroundColor: fill }]}>
          <Icon name={icon} size={28} color={tint} />
        </View>
        <View style={styles.texts}>
          <Text style={textStyles.headline}>{title}</Text>
          <Text style={textStyles.detailMuted}>{description}</Text>
        </View>
      </Card>
      <CaddieCard
        portrait={order.caddieAvatar}
        size={58}
        name={order.caddieName}
        place={order.serviceLocationName}
      >
        <TextPill text="球童" tint={colors.primary} />
      </CaddieCard>
      <AmountCard label="订单金额" cents={order.payAmount}>
        <TextPill text={caddieOrderStatusText(order.status)} tint={tint} />
      </AmountCard>
      <Section title="预约信息">
        <InfoRow icon="calendar-outline" label="服务时间" value={caddieOrderTimeText(order)} />
        <InfoRow icon="navigate-outline" label="服务地点" value={order.serviceLocationName} />
        <InfoRow icon="reader-outline" label="订单编号" value={order.orderNo} last />
      </Section>
      {!!order.studentMessage && (
        <Section title="预约留言">
          <Text style={textStyles.bodyMuted}>{order.studentMessage}</Text>
        </Section>
      )}
      <Section title="订单进度">
        <Timeline steps={progressSteps(order)} />
      </Section>
      <Section title="预约规则">
        <Rule icon="timer-outline" text="球童会先确认是否可服务，确认后再进入付款。" />
        <Rule icon="card-outline" text="确认后保留 30 分钟付款时间，超时会释放时段。" />
        <Rule icon="chatbubble-ellipses-outline" text="有特殊训练需求，可以在到场前和球童再次确认。" />
      </Section>
    </>
  );
}

/**
 * The text takes the width beside the icon through its flex, so a long rule wraps instead of
 * running out of the row.
 */
function Rule({ icon, text }: { icon: IconName; text: string }) {
  return (
    <View style={styles.row}>
      <IconDisc icon={icon} plain />
      <Text style={styles.rule}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  badge: { width: 58, height: 58, alignItems: 'center', justifyContent: 'center', borderRadius: radius.pill },
  texts: { flex: 1, gap: spacing.xs },
  rule: { ...textStyles.detailMuted, flex: 1 },
});

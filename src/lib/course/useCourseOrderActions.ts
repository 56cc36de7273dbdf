import { showAlert, type AlertButton } from '@/lib/dialog/alerts';
import { joined } from '@/lib/format/text';
import { dayAndWeekday } from '@/lib/format/time';
import { useAction, type Change } from '@/lib/load/useAction';
import { ordersChanged } from '@/lib/orders/changes';

import { cancelCourse, quitAlternate, transferCourse, withdrawTransfer } from './ordersApi';
import { transferCutoffs } from './rules';
import type { CourseOrder } from './types';

export type CourseOrderActions = ReturnType<typeof useCourseOrderActions>;

async function askTransferCutoff(order: CourseOrder): Promise<number | undefined> {
  const offered = transferCutoffs(order);
  if (offered.length === 0) return void showAlert('转让名额', '马上就要开课了，来不及转让名额。');
  const choices: AlertButton[] = offered.map((hours) => ({ text: `开课前${hours}小时` }));
  const pressed = await showAlert(
    '转让名额',
    '把名额挂出转让，由候补同学接替后即完成退课。\n请选择转让有效期（开课前自动结束）：',
    [...choices, { text: '取消', style: 'cancel' }],
  );
  return pressed && offered[choices.indexOf(pressed)];
}

/** Every action asks first, and announces `ordersChanged`. */
export function useCourseOrderActions() {
  const { running, run } = useAction();
  const act = (order: CourseOrder, change: Change<unknown>) =>
    run({ ...change, announces: ordersChanged, name: order.orderId });
  const ask = (title: string, message: string) => ({
    title,
    message,
    confirmText: title,
    cancelText: '再想想',
  });

  return {
    isBusy: (order: CourseOrder) => running === order.orderId,

    cancel(order: CourseOrder) {
      const when = joined([dayAndWeekday(order.date), order.timesText], ' ');
      const message = joined([`确定取消「${order.name}」吗？`, when], '\n');
      return act(order, {
        confirm: { ...ask('取消预约', message), destructive: true },
        request: () => cancelCourse(order.stadiumId, order.orderId),
        onError: '取消失败',
      });
    },

    async transfer(order: CourseOrder) {
      const hours = await askTransferCutoff(order);
      if (!hours) return false;
      return act(order, {
        request: () => transferCourse(order.stadiumId, order.orderId, hours * 60),
        onError: '转让失败',
      });
    },

    withdraw: (order: CourseOrder) =>
      act(order, {
        confirm: { ...ask('撤回转让', '撤回后名额恢复为你保留。确定撤回吗？'), confirmText: '撤回' },
        request: () => withdrawTransfer(order),
        onError: '撤回失败',
      }),

    quit(order: CourseOrder) {
      const message =
        order.alternateId > 0
          ? '退出后将取消候补排队并按规则退款。确定退出吗？'
          : '退出后不再排队。候补期间没有收费，无需退款。确定退出吗？';
      return act(order, {
        confirm: { ...ask('退出候补', message), destructive: true },
        request: () => quitAlternate(order),
        onError: '退出失败',
      });
    },
  };
}

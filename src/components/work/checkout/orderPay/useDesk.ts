import { router } from 'expo-router';

import { alertError, showAlert } from '@/components/ui';
import { useAction, type Change } from '@/lib/load/useAction';
import { goBackOr } from '@/lib/navigation/goBack';
import { ORDER } from '@/lib/orders/types';
import { deskOrdersChanged } from '@/lib/work/checkout/api';
import { orderPayPath, payRights } from '@/lib/work/checkout/rules';
import { type OrderPayView, type PayKind } from '@/lib/work/checkout/types';
import { leavesUnpaid } from '@/lib/work/courts/orderTexts';
import * as orderPayApi from '@/lib/work/facades/orderPayApi';
import { useWorkStore } from '@/lib/workSession/workStore';

interface Step<R> extends Pick<Change<R>, 'confirm' | 'request' | 'onMade' | 'onDone'> {
  failure: string;
}

export const leaveDesk = () => goBackOr('/work');

/** Opens the unpaid order of the same weekly booking that comes next. It leaves when there is none. */
export function useNextOrder({ order, view, pending }: Desk) {
  const { busy, run } = useAction();
  const openNext = () =>
    run({
      request: () => orderPayApi.spaceBatch(order.id),
      onDone({ orders }) {
        const later = orders.find(({ businessDate }) => businessDate > view.dateText);
        // Earlier days may be held for payment at the store: they come last, and not after one that was just held.
        const next = later ?? (pending ? undefined : orders[0]);
        if (next) router.replace(orderPayPath('space', next.id));
        else leaveDesk();
      },
      onError: '下一笔没有读出来',
    });
  return { busy, openNext };
}

export const tellDone = (title: string, message?: string) => showAlert(title, message, [{ text: '好' }]);

export type Desk = ReturnType<typeof useDesk>;

/** The order on the screen, what the staff member may do with it, and the one change that may run at a time. */
export function useDesk(kind: PayKind, view: OrderPayView, reload: () => Promise<void>) {
  const access = useWorkStore((s) => s.access);
  const portal = useWorkStore((s) => s.portal);
  const action = useAction();
  const may = payRights(kind, access, portal);
  const pending = view.order.status === ORDER.unpaid;

  const run = <R>({ failure, ...step }: Step<R>) =>
    action.run({
      ...step,
      announces: deskOrdersChanged,
      onError: (error) => alertError(failure, error, '请重试'),
    });

  return {
    kind,
    view,
    order: view.order,
    portal,
    may,
    rightsKnown: access !== null,
    pending,
    enabled: pending && may.collect,
    busy: action.busy,
    run,
    reload,
    /** The order is settled. While others of its weekly booking are not, the screen stays, and leads to them. */
    finish: () => (leavesUnpaid(view) ? reload() : leaveDesk()),
  };
}

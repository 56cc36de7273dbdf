import { alertError, showAlert } from '@/components/ui';
import { useAction, type Change } from '@/lib/load/useAction';
import { goBackOr } from '@/lib/navigation/goBack';
import { ORDER } from '@/lib/orders/types';
import { deskOrdersChanged } from '@/lib/work/checkout/api';
import { payRights } from '@/lib/work/checkout/rules';
import { type OrderPayView, type PayKind } from '@/lib/work/checkout/types';
import { useWorkStore } from '@/lib/workSession/workStore';

interface Step<R> extends Pick<Change<R>, 'confirm' | 'request' | 'onMade' | 'onDone'> {
  failure: string;
}

export const leaveDesk = () => goBackOr('/work');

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
  };
}

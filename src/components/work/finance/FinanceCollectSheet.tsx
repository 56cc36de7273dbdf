/*
 * Connects the general CollectSheet to a finance receipt or order. It loads the payment types for
 * the target's store and remembers which set of routes answered, since the same set has to
 * register the money afterwards. Closing and success are passed straight to the parent.
 */
import { useState } from 'react';

import { CollectSheet } from '@/components/work/checkout/CollectSheet';
import { useLoad } from '@/lib/load/useLoad';
import { useFinanceRight } from '@/lib/work/core/useFinanceRight';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import * as orderPayApi from '@/lib/work/facades/orderPayApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import type { CollectTarget } from '@/lib/work/finance/general/rules';

interface FinanceCollectSheetProps {
  /** Null closes it. */
  target: CollectTarget | null;
  onClose: () => void;
  onPaid: () => void;
}

/** An older server has no routes for collecting a receipt, and takes its money as it does any order's. */
const loadTypes = (stadiumId: number | null) =>
  financeReportsApi.generalPaymentOptions(stadiumId).then(
    (types) => ({ types, ownRoutes: true }),
    async () => ({
      types: await salesApi.paymentTypes({ stadiumId, orderType: 'general' }),
      ownRoutes: false,
    }),
  );

export function FinanceCollectSheet({ target, ...props }: FinanceCollectSheetProps) {
  // No target unmounts the sheet, which drops the loaded types and the retry count. The key does
  // the same when the target changes from one order directly to another.
  return target && <OpenSheet key={target.orderId} target={target} {...props} />;
}

function OpenSheet({ target, onClose, onPaid }: FinanceCollectSheetProps & { target: CollectTarget }) {
  const { receiptId, orderId, stadiumId, title, amount } = target;
  // Counts reloads. It is a dependency of the load below, so raising it from 0 to 1 fetches the
  // types again for the same store.
  const [attempt, setAttempt] = useState(0);
  const { data, error } = useLoad(() => loadTypes(stadiumId), [stadiumId, attempt], {
    fallbackError: '收款方式加载失败',
  });

  // Until the load delivers, types is null. Registering needs both a receipt id and ownRoutes to
  // use the receipt route: receipt 7 with ownRoutes true goes to collectGeneralReceipt(7, …),
  // while ownRoutes false, or no receipt id, leads to confirmCash with the order id.
  return (
    <CollectSheet
      orderId={orderId}
      title={title}
      amount={amount}
      types={data?.types ?? null}
      error={error}
      onReload={() => setAttempt(attempt + 1)}
      noTypesText="这家门店还没有配置可用的收款方式，请在网页后台「收款设置」里添加。"
      onlineText="下一步出示付款二维码，客户扫码付款，到账后自动完成。"
      asksSeller
      checksScreenshots={useFinanceRight('orderPay')}
      register={(receipt) =>
        receiptId && data?.ownRoutes
          ? financeReportsApi.collectGeneralReceipt(receiptId, receipt)
          : orderPayApi.confirmCash(orderId, receipt)
      }
      onClose={onClose}
      onPaid={onPaid}
    />
  );
}

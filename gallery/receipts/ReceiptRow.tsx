import { FinanceRecordRow, STATUS_TINT } from '@/components/work/kit';
import { usePaneNav } from '@/lib/navigation/pane';
import { bareCents } from '@/lib/work/kit/money';

import type { Receipt } from './types';

const PAID = { text: '已支付', tint: STATUS_TINT.done };
const UNPAID = { text: '待支付', tint: STATUS_TINT.pending };

export function ReceiptRow({ receipt }: { receipt: Receipt }) {
  const { id, code, title, memberName, stadiumName, cents, paid } = receipt;
  const { push } = usePaneNav();
  return (
    <FinanceRecordRow
      title={title}
      left={[memberName, stadiumName]}
      code={code}
      right={[`${bareCents(cents)} 元`]}
      pills={[paid ? PAID : UNPAID]}
      onPress={() => push(`/work/receipts/${id}`)}
    />
  );
}

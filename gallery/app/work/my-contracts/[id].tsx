import { FinanceHeadCard, WorkScreen } from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';

import { receiptCode } from '../../../api';

export default function ReceiptDetail() {
  const { id } = useScreenParams();
  return (
    <WorkScreen title="收款详情">
      <FinanceHeadCard text={`订单编号：${receiptCode(Number(id))}`} />
    </WorkScreen>
  );
}

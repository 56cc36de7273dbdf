import { Button } from '@/components/ui';
import { FinanceHeadCard, QueryState, useWorkflowAction, WorkScreen } from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { collectReceipt, getReceipt } from '../../../receipts/api';

export default function ReceiptDetail() {
  const id = Number(useScreenParams().id);
  const query = useWorkQuery(getReceipt, [id]);
  const { busy, run, feedback } = useWorkflowAction([id], query.reload);
  const receipt = query.data;

  return (
    <WorkScreen
      title="收款详情"
      footer={
        receipt?.paid === false && (
          <Button title="确认收款" loading={busy} onPress={() => run(() => collectReceipt(id))} />
        )
      }
    >
      <QueryState query={query} />
      {receipt && <FinanceHeadCard text={`订单编号：${receipt.code}`} />}
      {feedback}
    </WorkScreen>
  );
}

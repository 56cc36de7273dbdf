/*
 * Offers to collect all unpaid orders of a batch booking in one payment and lists them once they
 * are loaded. The toggle writes to the state in ways, which the other payment cards read too.
 */
import { Text, View } from 'react-native';

import { Block, ErrorLine, textStyles, Toggle } from '@/components/ui';
import { KV } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { batchOrderText } from '@/lib/work/checkout/orderPayTexts';
import { formatCents } from '@/lib/work/kit/money';

import type { Desk } from './useDesk';
import type { Ways } from './useWays';

export function MergeCard({
  desk: { view, busy },
  ways: { merging, setMerging, batch },
}: {
  desk: Desk;
  ways: Ways;
}) {
  const count = formatNumber(view.batchPendingCount);
  // Until the batch is loaded, the total comes from the order view, so the sentence has an amount
  // at once. A loaded amount of 0 is kept, since only null or undefined falls back.
  const total = formatCents(batch.data?.cashAmount ?? view.batchPendingCashAmount);
  return (
    <Block
      title="合并收款"
      aside={<Toggle label="合并收款" value={merging} disabled={busy} onChange={setMerging} />}
    >
      <Text style={textStyles.detailMuted}>
        {`这次批量定场还有 ${count} 笔订单没付，合计 ${total}。打开后一次付清整批（线下方式或会员卡），任何一笔付不了整批都不动；关掉则只收当前这一笔。`}
      </Text>
      {!!batch.error && <ErrorLine text={`这一批订单没读出来：${batch.error}`} />}
      {batch.data && (
        <View>
          {batch.data.orders.map((order) => (
            <KV key={order.id} k={order.businessDate || order.orderNo} v={batchOrderText(order)} />
          ))}
        </View>
      )}
    </Block>
  );
}

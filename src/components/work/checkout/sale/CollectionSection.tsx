/*
 * Lets the seller pick how a card order is collected, then shows the fields of that way's flow.
 * The checkout object owns the choice, the entry and the busy flag, so this section passes changes
 * back to it and keeps no state. The flow, taken from the way's channel, selects between
 * generating a QR code, redeeming a voucher and registering money already received.
 */
import { StyleSheet, View } from 'react-native';

import { Button, Loading, RetryLine, spacing, TextField } from '@/components/ui';
import { Hint, KV, SectionCard } from '@/components/work/kit';
import { flowOf } from '@/lib/work/checkout/channels';
import { wayLabel } from '@/lib/work/checkout/sale/checkoutRules';
import { sellerFullLabel } from '@/lib/work/checkout/sellers';

import { OfflineEntry, RemarkField } from '../OfflineEntry';
import { PayTypeChips } from '../PayTypeChips';
import type { CardCheckout } from './useCardCheckout';

/** The way in which the order is collected, and what that way asks for. */
export function CollectionSection({ checkout }: { checkout: CardCheckout }) {
  const { types, ways, way, entry, busy } = checkout;
  // The summary needs a chosen way. Without one the chips are drawn even if `listsWays` is false,
  // so there is something to pick from.
  const isSummary = !checkout.listsWays && !!way;
  // Undefined while no way is chosen, which leaves all three flow blocks below hidden.
  const flow = way && flowOf(way.channel);
  // The collecting party follows from the way and is read-only here; its block is left out when no
  // seller matches.
  const seller = checkout.sellers.find(({ id }) => id === way?.sellerId);

  // The hint about missing configuration waits for loaded data without an error, so it doesn't
  // show during loading or after a failed read. `OfflineEntry` is keyed by the way's id, so React
  // remounts it on a change of way and its local state starts afresh, while `entry` lives in the
  // checkout. The serial line in the summary is skipped for QR, whose form has no serial field.
  return (
    <SectionCard title="收款方式" style={styles.card}>
      {isSummary ? (
        <>
          <View>
            <KV k="已选" v={wayLabel(way)} />
            {flow !== 'qr' && !!entry.serial && <KV k="流水号" v={entry.serial} />}
          </View>
          <Button title="更换收款方式" variant="outline" disabled={busy} onPress={checkout.listWays} />
        </>
      ) : (
        ways.length > 0 && (
          <PayTypeChips
            types={ways}
            chosenId={way?.id}
            labelOf={wayLabel}
            disabled={busy}
            onPress={({ id }) => checkout.chooseWay(id)}
          />
        )
      )}
      {types.loading && <Loading />}
      {!!types.error && <RetryLine error={types.error} onRetry={types.reload} />}
      {!types.error && types.data && ways.length === 0 && (
        <Hint lines={0}>该门店尚未配置可用收款方式，请联系财务在商家版「收款设置」中为该收款主体添加。</Hint>
      )}
      {seller && (
        <View>
          <KV k="收款主体" v={sellerFullLabel(seller)} />
          <Hint>收款主体由财务在「门店收款」里按门店配置，这里不能更换。</Hint>
        </View>
      )}
      {flow === 'qr' && (
        <>
          <Hint lines={0}>
            客户扫码付款，到账后自动完成开卡，不需要再手动确认，也不用传凭证。钱已经线下收到了，请改选对应的线下方式登记。
          </Hint>
          <TextField
            label="支付备注"
            placeholder="选填，请输入备注（出码时记到订单上）"
            maxLength={255}
            value={entry.remark}
            onChangeText={(remark) => entry.change({ remark })}
          />
          <Button
            title="生成收款二维码"
            disabled={!checkout.mayCollect || busy}
            onPress={checkout.paySheet.open}
          />
          {!checkout.ready && <Hint>请先完成上方合同签署，核验通过后就能出付款码。</Hint>}
        </>
      )}
      {flow === 'voucher' && <Hint>扫描或输入团购券，预验后确认核销，平台成功后自动完成收款。</Hint>}
      {flow === 'offline' && (
        <>
          <Hint lines={0}>
            这只是登记「这笔钱我已经收到了」，不会向客户发起支付。需要上传到账凭证（现金除外），财务核验通过会员卡才生效。
          </Hint>
          <OfflineEntry
            key={way?.id}
            entry={entry}
            type={way}
            checkedOrderId={checkout.order?.id}
            screenshotRequired={checkout.voucherRequired}
            serialPlaceholder={isSummary ? undefined : '选填，请输入交易流水号'}
            disabled={busy}
          />
          <RemarkField entry={entry} placeholder="选填，请输入备注" disabled={busy} />
        </>
      )}
    </SectionCard>
  );
}

/**
 * Sets the gap between the blocks of the section, several of which come and go with the flow.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md },
});

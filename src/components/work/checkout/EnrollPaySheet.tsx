/*
 * Takes payment for one enrollment in a centred sheet: by the customer's member card, by another
 * payment type, or by forwarding the bill to the customer. `useEnrollPay` holds the choices and
 * does the collecting, while the components here draw its state and call back into it. One of
 * three things is on screen at a time: this sheet, the sheet of a payment under way, or the sheet
 * that shares the invite. The parent owns `target`, so each way out goes through `onClose`.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, RetryLine, Sheet, spacing, textStyles } from '@/components/ui';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { FieldLabel } from '@/components/work/kit';
import { enrollInvite, worthLeftText, type EnrollTarget } from '@/lib/work/checkout/enrollPay';
import { orderPayPath } from '@/lib/work/checkout/rules';
import type { InviteContent } from '@/lib/work/home/invite';
import { formatCents } from '@/lib/work/kit/money';

import { AmountDue } from './CollectSheet';
import { OfflineEntry, RemarkField } from './OfflineEntry';
import { PayTypeChips } from './PayTypeChips';
import { useEnrollPay, type EnrollPay } from './useEnrollPay';

interface EnrollPaySheetProps {
  /** Null closes it. */
  target: EnrollTarget | null;
  /**
   * Without it the remark and the way to the order's payment page are hidden, and a note points to
   * forwarding, which stays available.
   */
  canCollect: boolean;
  onClose: () => void;
  /** Called after `onClose`. */
  onPaid: () => unknown;
}

/** Collects one enrollment without leaving the screen that lists it. */
export function EnrollPaySheet({ target, ...props }: EnrollPaySheetProps) {
  // Keyed by order, so the remark, the chosen type and an open invite of one enrollment never
  // carry over to the next.
  return target && <OpenSheet key={target.orderId} target={target} {...props} />;
}

function OpenSheet({ target, canCollect, onClose, onPaid }: EnrollPaySheetProps & { target: EnrollTarget }) {
  const { orderId, who, amount, scheduleName, when, playTypeId } = target;
  // Setting the invite hides the main sheet and fills the share sheet. It is never set back to
  // null: closing the share sheet calls `onClose`, which ends the whole flow instead of returning
  // here.
  const [invite, setInvite] = useState<InviteContent | null>(null);
  // Runs when the payment is done. The sheet closes first, so whatever `onPaid` does to the list
  // happens with the target already dropped.
  const pay = useEnrollPay(target, canCollect, () => {
    onClose();
    onPaid();
  });
  const { kind, types, entry, busy } = pay;

  // Discounts and coupons are handled on the order's own page. The sheet closes before the push,
  // or it would still be open over the list when staff come back.
  function openOrderPay() {
    onClose();
    router.push(orderPayPath(kind, orderId, { playTypeId }));
  }

  // A payment under way brings its own sheet, which replaces this one. The return stands after all
  // hooks, and this component stays mounted, so the invite state and the hook's choices outlast
  // that sheet.
  if (pay.paySheet.sheet) return pay.paySheet.sheet;
  return (
    <>
      <Sheet
        visible={!invite}
        placement="center"
        title={`收款 · ${who}`}
        maxHeightRatio={0.9}
        sending={busy}
        onClose={onClose}
      >
        <View style={styles.body}>
          <AmountDue text={`应收 ${formatCents(amount)}`} about={`${scheduleName} · ${when}`} />
          {canCollect && <RemarkField entry={entry} placeholder="选填，请输入备注" disabled={busy} />}
          {pay.cards.length > 0 && <ByCard pay={pay} />}
          {!!types.data?.length && <ByMoney pay={pay} target={target} />}
          {types.loading && <Text style={styles.note}>正在读取收款方式…</Text>}
          {!!types.error && <RetryLine error={`收款方式读取失败：${types.error}`} onRetry={types.reload} />}
          {types.data?.length === 0 && (
            <Text style={styles.note}>该门店还没有配置可用的收款方式，请在网页后台「收款设置」里添加</Text>
          )}
          {!canCollect && <Text style={styles.note}>当前工作端没有收款权限，可转发给客户自助付款</Text>}
          <View style={styles.group}>
            {canCollect && (
              <Button
                title="立减 / 折扣 / 优惠券，进支付详情"
                variant="outline"
                disabled={busy}
                onPress={openOrderPay}
              />
            )}
            <Button
              title="转发给客户付款"
              variant="outline"
              disabled={busy}
              onPress={() => setInvite(enrollInvite(target))}
            />
          </View>
        </View>
      </Sheet>
      <InviteShareSheet content={invite} onClose={onClose} />
    </>
  );
}

/**
 * Shown only if there is at least one card. The button waits for a chosen card, and the closing
 * "or" line leads over to the money types below it.
 */
function ByCard({ pay: { cards, card, chooseCard, busy, payWithCard } }: { pay: EnrollPay }) {
  return (
    <View style={styles.group}>
      <FieldLabel text="会员卡支付（代客扣卡）" />
      <PayTypeChips
        types={cards}
        chosenId={card?.id}
        labelOf={(each) => `${each.name} · ${worthLeftText(each)}`}
        disabled={busy}
        onPress={({ id }) => chooseCard(id)}
      />
      <Button title="用会员卡支付" variant="soft" disabled={busy || !card} onPress={payWithCard} />
      <Text style={styles.or}>—— 或者 ——</Text>
    </View>
  );
}

/**
 * Shown only once the payment types have loaded and there is at least one. The voucher fields
 * appear for the offline flow alone, and get the order's id so that the screenshots can be checked
 * against it. The button names the amount unless the flow supplies its own title.
 */
function ByMoney({ pay, target: { orderId, amount } }: { pay: EnrollPay; target: EnrollTarget }) {
  const { types, type, chooseType, entry, screenshotRequired, paySheet, busy, collect } = pay;
  return (
    <>
      <View style={styles.group}>
        <FieldLabel text="收款方式（线下方式仅登记已实际收到的款项）" />
        <PayTypeChips
          types={types.data ?? []}
          chosenId={type?.id}
          disabled={busy}
          onPress={({ id }) => chooseType(id)}
        />
      </View>
      {paySheet.flow === 'offline' && (
        <OfflineEntry
          entry={entry}
          type={type}
          checkedOrderId={orderId}
          screenshotRequired={screenshotRequired}
        />
      )}
      <Button
        title={paySheet.openingTitle ?? `确认收款 ${formatCents(amount)}`}
        disabled={busy || !type}
        onPress={collect}
      />
    </>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  group: { gap: spacing.sm },
  or: { ...textStyles.captionFaint, textAlign: 'center' },
  note: { ...textStyles.detailMuted, textAlign: 'center' },
});

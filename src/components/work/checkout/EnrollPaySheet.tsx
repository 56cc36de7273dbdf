import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { alertError, Button, RetryLine, Sheet, showAlert, spacing, textStyles } from '@/components/ui';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { FieldLabel } from '@/components/work/kit';
import { formatCents } from '@/lib/format/money';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { confirmCash, getPaymentCandidates, getPaymentTypes, payByCard } from '@/lib/work/checkout/api';
import { collectOnce, deskOrdersChanged } from '@/lib/work/checkout/collectOnce';
import {
  candidateQuery,
  enrollInvite,
  worthLeftText,
  type EnrollTarget,
} from '@/lib/work/checkout/enrollPay';
import { orderPayPath } from '@/lib/work/checkout/rules';
import { offlineReceipt, remarkOf, useTender } from '@/lib/work/checkout/tender';
import type { InviteContent } from '@/lib/work/home/invite';
import { useWorkStore } from '@/lib/workSession/workStore';

import { AmountDue } from './CollectSheet';
import { OfflineEntry, RemarkField } from './OfflineEntry';
import { PayTypeChips } from './PayTypeChips';
import { usePayRoad } from './usePayRoad';

interface EnrollPaySheetProps {
  /** Null closes it. */
  target: EnrollTarget | null;
  canCollect: boolean;
  onClose: () => void;
  /** Follows `onClose`. */
  onPaid: () => unknown;
}

/** Collects one enrollment without leaving the screen that lists it. */
export function EnrollPaySheet({ target, ...props }: EnrollPaySheetProps) {
  return target && <OpenSheet key={target.orderId} target={target} {...props} />;
}

function OpenSheet({ target, canCollect, onClose, onPaid }: EnrollPaySheetProps & { target: EnrollTarget }) {
  const { orderId, who, amount, scheduleName, when, stadiumId, playTypeId } = target;
  const kind = target.orderType === 'play' ? 'play' : 'schedule';
  const portal = useWorkStore((state) => state.portal);

  const types = useLoad(() => getPaymentTypes({ stadiumId, orderType: kind }), [stadiumId, kind], {
    enabled: canCollect,
  });
  const query = candidateQuery(kind, target);
  const cards = useLoad(async () => (query ? getPaymentCandidates(query) : []), [JSON.stringify(query)]);

  const [typeId, setTypeId] = useState<number | null>(null);
  const [cardId, setCardId] = useState<number | null>(null);
  const [invite, setInvite] = useState<InviteContent | null>(null);
  const tender = useTender();
  const { busy, run } = useAction();
  const type = types.data?.find(({ id }) => id === typeId);
  const card = cards.data?.find(({ id }) => id === cardId);
  const remark = remarkOf(tender);
  const screenshotRequired = portal === 'sales' && !!type && type.channel !== 'cash';

  function finish() {
    onClose();
    onPaid();
  }
  const pay = usePayRoad({ orderId, amount, type, remark, onPaid: finish });

  const failed = (title: string) => (error: unknown) => {
    deskOrdersChanged.announce();
    alertError(title, error);
  };

  function payWithCard() {
    if (!card) return;
    void run({
      confirm: {
        title: '确认扣卡',
        message: `用「${card.name || '该会员卡'}」为 ${who} 支付${kind === 'play' ? '本次约球' : '这节课'}？`,
        cancelText: '再想想',
        confirmText: '确认扣卡',
      },
      request: () => collectOnce(orderId, { cardId: card.id }, () => payByCard(orderId, card.id, remark)),
      announces: deskOrdersChanged,
      onDone() {
        void showAlert('已扣卡', '报名已完成支付');
        finish();
      },
      onError: failed('扣卡失败'),
    });
  }

  function collect() {
    if (pay.road !== 'offline') return pay.open();
    if (screenshotRequired && tender.images.length === 0) return void showAlert('请上传到账截图凭证');
    const receipt = offlineReceipt(tender, type);
    void run({
      request: () => collectOnce(orderId, receipt, () => confirmCash(orderId, receipt)),
      announces: deskOrdersChanged,
      onDone(registered) {
        void showAlert('已收款', `已登记线下收款 ${formatCents(registered ?? amount)}`);
        finish();
      },
      onError: failed('收款失败'),
    });
  }

  function openOrderPay() {
    onClose();
    router.push(orderPayPath(kind, orderId, { playTypeId }));
  }

  if (pay.sheet) return pay.sheet;
  return (
    <>
      <Sheet
        visible={!invite}
        placement="center"
        title={`收款 · ${who}`}
        maxHeightRatio={0.9}
        onClose={() => busy || onClose()}
      >
        <View style={styles.body}>
          <AmountDue text={`应收 ${formatCents(amount)}`} about={`${scheduleName} · ${when}`} />
          {canCollect && <RemarkField tender={tender} placeholder="选填，请输入备注" disabled={busy} />}
          {!!cards.data?.length && (
            <View style={styles.group}>
              <FieldLabel text="会员卡支付（代客扣卡）" />
              <PayTypeChips
                types={cards.data}
                chosenId={cardId}
                labelOf={(each) => `${each.name} · ${worthLeftText(each)}`}
                disabled={busy}
                onPress={({ id }) => setCardId(id === cardId ? null : id)}
              />
              <Button
                title="用会员卡支付"
                variant="soft"
                disabled={!card}
                loading={busy}
                onPress={payWithCard}
              />
              <Text style={styles.or}>—— 或者 ——</Text>
            </View>
          )}
          {!!types.data?.length && (
            <>
              <View style={styles.group}>
                <FieldLabel text="收款方式（线下方式仅登记已实际收到的款项）" />
                <PayTypeChips
                  types={types.data}
                  chosenId={typeId}
                  disabled={busy}
                  onPress={({ id }) => {
                    setTypeId(id === typeId ? null : id);
                    tender.dropProof();
                  }}
                />
              </View>
              {pay.road === 'offline' && (
                <OfflineEntry
                  tender={tender}
                  type={type}
                  checkedOrderId={orderId}
                  screenshotRequired={screenshotRequired}
                />
              )}
              <Button
                title={pay.openingTitle ?? `确认收款 ${formatCents(amount)}`}
                disabled={!type}
                loading={busy}
                onPress={collect}
              />
            </>
          )}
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

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  group: { gap: spacing.sm },
  or: { ...textStyles.captionFaint, textAlign: 'center' },
  note: { ...textStyles.detailMuted, textAlign: 'center' },
});

/*
 * Takes a group-buy voucher as payment in separate steps: a check that does not use it up, then
 * the consumption that collects the money. Each reply replaces the `voucher` state, and
 * `voucherStep` derives from it the one main button on offer: prepare, consume, query or finish.
 * The first load picks up an order whose voucher was already under way. Requests go through
 * `step`, which shares one busy state and one error line. Leaving without a payment releases the
 * voucher first.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Button,
  Chip,
  colors,
  ErrorLine,
  PressShield,
  radius,
  Sheet,
  spacing,
  textStyles,
} from '@/components/ui';
import { FilterRow } from '@/components/work/kit';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { isOtherPlatform, normalVoucherCode, voucherStateText, voucherStep } from '@/lib/work/checkout/codes';
import { deskOrdersChanged } from '@/lib/work/checkout/api';
import type { VoucherCheckout } from '@/lib/work/checkout/types';
import * as orderPayApi from '@/lib/work/facades/orderPayApi';
import { formatCents } from '@/lib/work/kit/money';

import { VoucherCodeInput } from './VoucherCodeInput';

/**
 * The keys are sent to the backend as the platform, the values label the chips.
 */
const MEITUAN_PLATFORMS = { meituan: '美团', dianping: '大众点评' };

interface PlatformVoucherSheetProps {
  orderId: number;
  paymentTypeId: number;
  /** "meituan" or "douyin". */
  channel: string;
  /** Called when staff leave without a payment, and the customer can use the voucher again. */
  onClose: () => void;
  onPaid: () => void;
}

/** Checks a group-buy voucher with its platform, then uses it up. Open while it is mounted. */
export function PlatformVoucherSheet(props: PlatformVoucherSheetProps) {
  const { orderId, paymentTypeId, channel, onClose, onPaid } = props;
  const [code, setCode] = useState('');
  // Starts as the channel. Douyin has no chips to change it, so there it stays as it is.
  const [platform, setPlatform] = useState(channel);
  const [voucher, setVoucher] = useState<VoucherCheckout | null>(null);
  // Whether `voucher` reflects an answer from the backend. It is false until the first reply, and
  // again after a consumption that failed. A null voucher with `known` true means that there is
  // none, not that it is still to be read.
  const [known, setKnown] = useState(false);
  const [error, setError] = useState('');
  const action = useAction();

  function show(reply: VoucherCheckout | null) {
    setVoucher(reply);
    setKnown(true);
  }

  const first = useLoad(() => orderPayApi.voucherCheckout(orderId), [orderId], {
    // Each step answers the newest state, so there is nothing to reload.
    reloadOnFocus: false,
    onLoaded: show,
    // `known` stays false here, so a failed read is not taken for an order without a voucher.
    onFailed: (failure) => setError(errorText(failure, '核销状态读取失败')),
  });
  const busy = first.loading || action.busy;

  // Runs one request, clearing the last error as it starts. `onDone` gets the reply only on
  // success, so after a failure the sheet stays as it was, with the error shown.
  function step<R>(request: () => Promise<R>, onDone: (reply: R) => void) {
    // Until the first state is read, no step may start, closing included: the order might hold a
    // voucher that this sheet does not know of yet.
    if (first.loading) return;
    void action.run({
      request() {
        setError('');
        return request();
      },
      onDone,
      onError: (failure) => setError(errorText(failure, '请求失败，请查询核销结果')),
    });
  }

  // The order list is told whether this succeeds or fails, because a request that failed here may
  // still have gone through on the platform.
  const consume = (id: number) =>
    orderPayApi
      .consumeVoucher(orderId, id)
      .catch((failure) => {
        // After a failure, such as a timeout, the voucher may or may not be used up, so the state
        // counts as unknown until it is queried.
        setKnown(false);
        // Thrown on so that `step` still shows the error.
        throw failure;
      })
      .finally(deskOrdersChanged.announce);

  // A verified voucher means that the money is collected, so closing then counts as paid.
  // Otherwise the voucher is released, and the sheet closes only once that succeeds; if it fails,
  // the sheet stays open with the error and closing can be tried again.
  function close() {
    if (voucher?.state === 'verified') onPaid();
    else step(() => orderPayApi.releaseVoucher(orderId).then(deskOrdersChanged.announce), onClose);
  }

  const next = voucherStep(voucher, known, channel);
  const buttons = {
    finish: { title: '核销成功，完成收款', onPress: onPaid },
    query: { title: '查询核销结果', onPress: () => step(() => orderPayApi.voucherCheckout(orderId), show) },
    consume: { title: '确认核销并收款', onPress: () => voucher && step(() => consume(voucher.id), show) },
    prepare: {
      title: '预验券码',
      disabled: !code.trim(),
      // The code is normalised only when it is sent, so the field keeps what staff typed.
      onPress: () =>
        step(
          () =>
            orderPayApi.prepareVoucher(orderId, { code: normalVoucherCode(code), platform, paymentTypeId }),
          show,
        ),
    },
  };

  return (
    <Sheet
      visible
      placement="center"
      title="平台在线验券"
      maxHeightRatio={0.9}
      onClose={close}
      footer={
        <View style={styles.footer}>
          <PressShield key={next}>
            {next && <Button {...buttons[next]} fullWidth loading={busy} />}
          </PressShield>
          <Button title="关闭" variant="ghost" fullWidth disabled={busy} onPress={close} />
        </View>
      }
    >
      <View style={styles.body}>
        <Text style={textStyles.detailMuted}>预验不扣券。确认商品后提交核销，平台成功后自动完成收款。</Text>
        {(next === 'prepare' || next === 'consume') && (
          <>
            {channel === 'douyin' ? (
              <Text style={textStyles.label}>抖音团购券</Text>
            ) : (
              <FilterRow>
                {Object.entries(MEITUAN_PLATFORMS).map(([key, label]) => (
                  <Chip
                    key={key}
                    label={label}
                    selected={key === platform}
                    onPress={() => {
                      // Pressing the selected chip again must not discard a voucher that has been
                      // checked.
                      if (busy || key === platform) return;
                      setPlatform(key);
                      // A check holds for one platform and one code. Dropping it here, as the code
                      // field does below, keeps staff from consuming a voucher other than the one
                      // on screen.
                      setVoucher(null);
                    }}
                  />
                ))}
              </FilterRow>
            )}
            <VoucherCodeInput
              value={code}
              disabled={busy}
              onChange={(typed) => {
                setCode(typed);
                setVoucher(null);
              }}
            />
          </>
        )}
        <ErrorLine text={error} />
        {isOtherPlatform(voucher, channel) && (
          <ErrorLine text="订单已关联其他平台的券，请选择对应收款方式继续。" />
        )}
        {voucher && <VoucherFacts voucher={voucher} />}
      </View>
    </Sheet>
  );
}

function VoucherFacts({ voucher }: { voucher: VoucherCheckout }) {
  // Null means that the platform gave no amount. Zero is a real amount and is shown as one.
  const { title, amount, platformPaidAmount, state } = voucher;
  return (
    <View style={[styles.facts, state === 'verified' && styles.verified]}>
      <Text style={textStyles.title}>{title}</Text>
      <Text style={textStyles.detail}>本单抵扣 {formatCents(amount)}</Text>
      <Text style={textStyles.detail}>
        {platformPaidAmount === null
          ? '平台未提供券实付金额'
          : `平台券实付 ${formatCents(platformPaidAmount)}`}
      </Text>
      <Text style={textStyles.captionMuted}>{voucherStateText(voucher)}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  footer: { gap: spacing.xs },
  facts: { gap: spacing.xs, padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  verified: { backgroundColor: colors.tealSoft },
});

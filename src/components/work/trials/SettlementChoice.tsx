/*
 * Lets staff choose how the trial fee is settled: at the store, by WeChat code, with a voucher of
 * another platform, or free. The choice and its details are kept in the draft of the shared
 * BookForm, and nothing is submitted from here. The chosen mode decides which hint or panel
 * follows the chips, with AtStore and ByVoucher collecting the details that those two modes need.
 */
import { StyleSheet, Text } from 'react-native';

import { Button, Card, Chip, RetryLine, spacing, textStyles } from '@/components/ui';
import { OfflineSellerRow } from '@/components/work/checkout/OfflineSellerRow';
import { PayTypeChips } from '@/components/work/checkout/PayTypeChips';
import { VoucherCodeInput } from '@/components/work/checkout/VoucherCodeInput';
import { FieldLabel, FilterRow, Hint, KV, Section } from '@/components/work/kit';
import { formatCents } from '@/lib/work/kit/money';
import { VOUCHER_PLATFORMS } from '@/lib/work/trials/bookRules';
import type { SettleMode } from '@/lib/work/trials/types';
import type { BookForm } from '@/lib/work/trials/useBookForm';

interface Props {
  form: BookForm;
  submitting: boolean;
}

/**
 * Store payment is disabled without the right to collect, while WeChat is absent until the options
 * say that it is ready. A failed load of the options can be retried here except in external mode,
 * where ByVoucher has its own button. The hint about missing rights waits for the options, because
 * its wording depends on wechatReady.
 */
export function SettlementChoice({ form, submitting }: Props) {
  const { draft, change, options, mayCollect, fee } = form;
  // While the mode is not known, null keeps every chip unselected and all the mode panels hidden,
  // whatever the draft holds.
  const mode = form.isModeKnown ? draft.mode : null;
  // A fee of 0 shows neither the amount due in the section title nor the warning that a free trial
  // does not collect it.
  const due = formatCents(fee);
  const wechatReady = options.data?.wechatReady;
  const chip = (key: SettleMode, label: string, disabled = false) => (
    <Chip
      size="sm"
      label={label}
      selected={mode === key}
      disabled={disabled}
      onPress={() => change({ mode: key })}
    />
  );

  return (
    <Section title="体验费怎么收" hint={fee ? `应收 ${due}` : ''}>
      <FilterRow>
        {chip('store', '门店收款', !mayCollect)}
        {wechatReady && chip('wechat', '微信扫码')}
        {chip('external', '其他平台券')}
        {chip('free', '免费体验')}
      </FilterRow>
      {!!options.error && mode !== 'external' && (
        <RetryLine error={`收款方式读取失败：${options.error}`} onRetry={options.reload} />
      )}
      {!mayCollect && options.data && (
        <Hint lines={3}>
          {wechatReady
            ? '当前账号没有门店收款权限：可以用「微信扫码」让学员当面付，或请前台 / 教务代收。'
            : '当前账号没有门店收款权限，门店也没开微信收款：体验费请让前台 / 教务代收。'}
        </Hint>
      )}
      {mode === 'free' && !!fee && <Hint tone="warn">{`按免费体验登记，不收上面的 ${due}。`}</Hint>}
      {mode === 'wechat' && (
        <Hint>{`点「确定」后出一张微信收款码，学员扫码付 ${due}；到账后体验券生效。`}</Hint>
      )}
      {mode === 'store' && <AtStore form={form} submitting={submitting} />}
      {mode === 'external' && <ByVoucher form={form} submitting={submitting} />}
    </Section>
  );
}

/**
 * Picks the payment type and the seller for money already received. The seller row depends on the
 * channel of the form's current payment type, so it is given undefined when there is none.
 */
function AtStore({ form: { draft, change, options, paymentType, fee }, submitting }: Props) {
  // Undefined means that the types are not loaded, and an empty array that the store has none.
  // Only the empty array brings up the hint, so a load in progress is not reported as a lack of
  // payment types.
  const types = options.data?.paymentTypes;
  return (
    <Card padded style={styles.card}>
      <KV strong k="应收" v={formatCents(fee)} />
      <FieldLabel text="收款方式（已实际收到款项）" />
      {!!types?.length && (
        <PayTypeChips
          types={types}
          chosenId={draft.paymentTypeId}
          onPress={({ id }) => change({ paymentTypeId: id })}
        />
      )}
      {types?.length === 0 && <Hint>门店没有可用的线下收款方式</Hint>}
      <OfflineSellerRow
        channel={paymentType?.channel}
        value={draft.sellerId}
        disabled={submitting}
        onChange={(sellerId) => change({ sellerId })}
      />
    </Card>
  );
}

/**
 * A code belongs to one platform, so switching clears it in the same change. Pressing the platform
 * that is already chosen does nothing and keeps the typed code. A voucherFault is shown and blocks
 * the code input; if the readiness check itself failed, the button reloads the options.
 */
function ByVoucher({ form: { draft, change, options, voucherFault }, submitting }: Props) {
  return (
    <Card padded style={styles.card}>
      <FilterRow>
        {VOUCHER_PLATFORMS.map((platform) => (
          <Chip
            key={platform}
            size="sm"
            label={platform}
            selected={platform === draft.platform}
            onPress={() => platform !== draft.platform && change({ platform, externalCode: '' })}
          />
        ))}
      </FilterRow>
      {!!voucherFault && <Text style={textStyles.captionMuted}>{voucherFault}</Text>}
      {options.readiness?.error && (
        <Button title="重新检查验券配置" variant="outline" size="sm" onPress={options.reload} />
      )}
      <VoucherCodeInput
        value={draft.externalCode}
        disabled={submitting || !!voucherFault}
        onChange={(externalCode) => change({ externalCode })}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm },
});

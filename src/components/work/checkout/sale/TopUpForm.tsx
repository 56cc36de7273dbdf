/*
 * Draws the form for topping up a stored-value card: first the cards that can be topped up, then
 * the amounts and the way of payment once a card is chosen. All values and setters belong to
 * `topUp`, so these components keep no state and the caller can read the same values when it
 * submits. The card list and the payment types each show their own loading, error and empty state,
 * with a retry for their own load.
 */
import { StyleSheet, View } from 'react-native';

import { Card, Loading, RetryLine, spacing, TextField } from '@/components/ui';
import { Hint, Pill, Section, STATUS_TINT } from '@/components/work/kit';
import { cardValidityText, cardWholeWorthText } from '@/lib/work/cards/cardTexts';
import { CARD_CATEGORY } from '@/lib/work/cards/labels';
import { needsPaySerial } from '@/lib/work/checkout/sale/checkoutRules';
import type { TopUp } from '@/lib/work/checkout/sale/useTopUp';

import { RemarkField, SerialField } from '../OfflineEntry';
import { PayTypeChips } from '../PayTypeChips';
import { VoucherUploader } from '../VoucherUploader';
import { OptionCard } from './OptionCard';

export function TopUpForm({ topUp }: { topUp: TopUp }) {
  // The chosen card is recognised by identity, so `card` has to be an element of `cards.data`; a
  // copy with the same id would not be marked. The empty hint needs a loaded list of length 0, so
  // it does not show while the data is still undefined.
  const { cards, card } = topUp;
  return (
    <>
      <Section title="金额卡" hint="使用中和已用完的金额卡可充值">
        {cards.loading && <Loading />}
        {!!cards.error && <RetryLine error={cards.error} onRetry={cards.reload} />}
        {cards.data?.length === 0 && (
          <Hint lines={0}>没有可充值的金额卡。其他门店办的卡，请在办卡的门店充值</Hint>
        )}
        {cards.data?.map((held) => (
          <OptionCard
            key={held.id}
            name={held.name}
            line={`${cardWholeWorthText(held)} · ${cardValidityText(held)}`}
            aside={<Pill text={CARD_CATEGORY[held.category] ?? ''} tint={STATUS_TINT.active} />}
            chosen={held === card}
            onPress={() => topUp.setCardId(held.id)}
          />
        ))}
      </Section>
      {card && <Payment topUp={topUp} />}
    </>
  );
}

function Payment({ topUp }: { topUp: TopUp }) {
  // The fields follow the chosen type. The serial number appears when `needsPaySerial` asks for
  // it, and the uploader only once there is a type, marked as required according to
  // `topUp.needsScreenshot`. The remark is there from the start. Serial number, remark and images
  // share the one `entry`, and the uploader passes just the images to `entry.change`.
  const { types, type, entry } = topUp;
  return (
    <>
      <Card padded style={styles.amounts}>
        <View style={styles.half}>
          <TextField
            label="充值金额（元）"
            keyboardType="decimal-pad"
            value={topUp.amount}
            onChangeText={topUp.setAmount}
          />
        </View>
        <View style={styles.half}>
          <TextField
            label="赠送金额（元）"
            placeholder="选填，不计收入"
            keyboardType="decimal-pad"
            value={topUp.gift}
            onChangeText={topUp.setGift}
          />
        </View>
      </Card>
      <Section title="收款方式" hint="仅登记已实际收到的款项">
        <Card padded style={styles.card}>
          {types.loading && <Loading />}
          {!!types.error && <RetryLine error={types.error} onRetry={types.reload} />}
          {types.data?.length === 0 && (
            <Hint>该门店暂无适用的收款方式，请联系财务在商家版「收款设置」中为该收款主体添加</Hint>
          )}
          {!!types.data?.length && (
            <PayTypeChips types={types.data} chosenId={type?.id} onPress={({ id }) => topUp.setTypeId(id)} />
          )}
          {needsPaySerial(type) && <SerialField entry={entry} placeholder="选填，请输入交易流水号" />}
          <RemarkField entry={entry} placeholder="选填，请输入备注" />
        </Card>
        {type && (
          <Card padded>
            <VoucherUploader
              value={entry.images}
              onChange={(images) => entry.change({ images })}
              required={topUp.needsScreenshot}
            />
          </Card>
        )}
      </Section>
    </>
  );
}

/**
 * Both amount fields take `flex: 1`, so they share the row equally whatever they contain.
 */
const styles = StyleSheet.create({
  amounts: { flexDirection: 'row', gap: spacing.md },
  half: { flex: 1 },
  card: { gap: spacing.md },
});

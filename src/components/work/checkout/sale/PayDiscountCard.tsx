/*
 * Lets the seller take an amount or a percentage off a card order while the discount is still
 * adjustable. What is typed stays in a local draft; the checkout changes the order only on
 * applying, or on switching off a discount that is already held. Both modes end in one amount in
 * cents, which is what gets sent and compared with the held one.
 */
import { Text } from 'react-native';

import { Block, Button, Chip, ErrorLine, TextField, textStyles, Toggle } from '@/components/ui';
import { FilterRow, Hint, KV } from '@/components/work/kit';
import { centsToPlainInput } from '@/lib/format/money';
import { useStateOf } from '@/lib/load/useStateOf';
import { OFFER_MODE_LABEL } from '@/lib/work/checkout/offers';
import {
  cardPayDiscountAmount,
  cardPayDiscountError,
  discountNote,
  type DiscountMode,
} from '@/lib/work/checkout/sale/checkoutRules';
import type { CardPayDiscount } from '@/lib/work/checkout/types';
import { formatCents } from '@/lib/work/kit/money';

import type { CardCheckout } from './useCardCheckout';

/**
 * Sets the order of the chips; each mode also needs its entry in `FIELD`.
 */
const MODES: readonly DiscountMode[] = ['reduce', 'rate'];

const FIELD = {
  reduce: { label: '立减（元）', placeholder: '请输入优惠金额' },
  rate: { label: '折扣（按百分之几收）', placeholder: '请输入优惠折扣，如 90' },
};

export function PayDiscountCard({
  discount,
  checkout,
}: {
  discount: CardPayDiscount;
  checkout: CardCheckout;
}) {
  // `held` is the discount already on the order, in cents; 0 means none.
  const { adjustable, baseAmount, manualDiscountAmount: held } = discount;
  // The key joins order and held amount, for example `7:500`, so it changes once a discount is
  // applied or removed. A held discount starts the draft switched on and in `reduce` mode, since
  // just its amount is known here, not the percentage it may have come from.
  const [draft, setDraft] = useStateOf(`${discount.orderId}:${held}`, {
    on: held > 0,
    mode: 'reduce' as DiscountMode,
    typed: held > 0 ? centsToPlainInput(held) : '',
  });
  const { on, mode } = draft;
  const typed = draft.typed.trim();
  const amount = cardPayDiscountAmount(mode, typed, baseAmount);
  // An empty field gives an empty fault, so no error shows before anything is typed.
  const fault = typed && cardPayDiscountError(mode, typed, discount);
  // Both tests are needed: `amount` is null when the text yields no amount, and `fault` covers an
  // amount that the order doesn't allow.
  const isValid = amount !== null && !fault;

  // With 500 held, switching off asks the checkout to remove it and leaves the draft as it is.
  // With 0 held, the switch merely shows or hides the fields.
  const toggle = (next: boolean) =>
    !next && held > 0 ? checkout.removeDiscount() : setDraft({ ...draft, on: next });

  // Changing mode clears the text, because 90 means 90 yuan off in one mode and paying 90% in the
  // other. The apply button stays disabled while the amount equals the held one, as sending it
  // again would change nothing. The base amount goes along with the discount, being the price it
  // was worked out from.
  return (
    <Block
      title="使用优惠"
      aside={adjustable && <Toggle label="使用优惠" value={on} disabled={checkout.busy} onChange={toggle} />}
    >
      {held > 0 && <KV k="支付页已立减" v={`-${formatCents(held)}`} />}
      {!adjustable && <Hint lines={0}>{discount.reason || '现在不能调整优惠'}</Hint>}
      {adjustable && !on && <Hint lines={0}>合同签署前可以在这里立减 / 打折；签署后成交价就定了。</Hint>}
      {adjustable && on && (
        <>
          <FilterRow>
            {MODES.map((option) => (
              <Chip
                key={option}
                size="sm"
                label={OFFER_MODE_LABEL[option]}
                selected={option === mode}
                onPress={() => setDraft({ on, mode: option, typed: '' })}
              />
            ))}
          </FilterRow>
          <TextField
            {...FIELD[mode]}
            keyboardType="decimal-pad"
            value={draft.typed}
            onChangeText={(text) => setDraft({ ...draft, typed: text })}
          />
          {mode === 'rate' && isValid && (
            <Text style={textStyles.detailMuted}>{`按 ${typed}% 收，优惠 ${formatCents(amount)}`}</Text>
          )}
          <ErrorLine text={fault} />
          <Button
            title="应用优惠"
            variant="outline"
            disabled={!isValid || amount === held || checkout.busy}
            loading={checkout.running === 'discount'}
            onPress={() => isValid && checkout.applyDiscount(amount, baseAmount)}
          />
          <Hint lines={0}>{discountNote(discount)}</Hint>
        </>
      )}
    </Block>
  );
}

/*
 * Edits the offer on an order: a fixed reduction, a percentage or a member's coupon. Changes go
 * into the draft held by the offer hook, and the apply button sends that draft to the server. The
 * editor is mounted while the toggle is on, and checks the draft on every render against the
 * order's base amount.
 */
import { Text } from 'react-native';

import { Block, Button, CheckRow, Chip, ErrorLine, textStyles, Toggle } from '@/components/ui';
import { FilterRow, Hint, humanDateTime, InputField, useNow } from '@/components/work/kit';
import {
  couponLabel,
  couponUsable,
  draftDiscount,
  OFFER_MODE_LABEL,
  offerBaseAmount,
  offerError,
  offerModes,
} from '@/lib/work/checkout/offers';
import { formatCents } from '@/lib/work/kit/money';

import type { Desk } from './useDesk';
import type { Offer } from './useOffer';

/**
 * Spread into the input field for the modes that take a typed value. The coupon mode has no entry,
 * because it shows a list instead.
 */
const FIELDS = {
  reduce: { label: '立减', placeholder: '请输入优惠金额', accessibilityLabel: '优惠金额', unit: '元' },
  rate: { label: '折扣（按百分之几收）', placeholder: '如 90', unit: '%' },
};

interface OfferProps {
  desk: Desk;
  offer: Offer;
}

export function OfferCard({ desk, offer }: OfferProps) {
  const { on } = offer.draft;
  return (
    <Block
      title="使用优惠"
      aside={<Toggle label="使用优惠" value={on} disabled={desk.busy} onChange={offer.toggleOffer} />}
    >
      {on && <OfferEditor desk={desk} offer={offer} />}
    </Block>
  );
}

/**
 * Locks its inputs while any change of the desk is running, so the draft cannot move away from
 * what is being sent.
 */
function OfferEditor({ desk: { kind, order, may, busy }, offer }: OfferProps) {
  const { draft, coupons, edit } = offer;
  const { mode, typed, couponId } = draft;
  const now = useNow();
  const base = offerBaseAmount(order);
  // Depends on the right to give discounts. With a single mode left, the row of chips is not
  // drawn.
  const modes = offerModes(may.discount);
  // Stays undefined until the coupons are loaded, so the text for "no usable coupon" appears for a
  // loaded list without a match, not during loading or after a failure. As now is passed in, a
  // coupon can also leave the list while the screen is open.
  const usable = coupons.data?.filter((each) =>
    couponUsable(each, { kind, stadiumId: order.stadiumId, base, now }),
  );
  // In rate mode the number is the share that is charged: 90 on a base of 100 yuan charges 90 and
  // gives a discount of 10.
  const discount = draftDiscount(draft, order);
  const error = offerError(mode, typed, base, couponId);
  // Holds the error text back until staff have entered something. The apply button is disabled by
  // the error itself, whether or not it is shown.
  const showsError = mode === 'coupon' ? offer.dirty : typed !== '';

  return (
    <>
      {modes.length > 1 && (
        <FilterRow>
          {modes.map((each) => (
            <Chip
              key={each}
              label={OFFER_MODE_LABEL[each]}
              selected={each === mode}
              disabled={busy}
              onPress={() => edit({ mode: each, typed: '' })}
            />
          ))}
        </FilterRow>
      )}
      {mode === 'coupon' ? (
        <>
          {coupons.loading && <Text style={textStyles.detailMuted}>正在读取会员优惠券…</Text>}
          {!!coupons.error && <ErrorLine text={`优惠券读取失败：${coupons.error}`} />}
          {usable?.length === 0 && <Text style={textStyles.detailMuted}>该会员没有这笔订单能用的优惠券</Text>}
          {usable?.map((coupon) => (
            <CheckRow
              key={coupon.id}
              radio
              label={coupon.couponName || `优惠券 #${coupon.id}`}
              hint={`${couponLabel(coupon)}${coupon.expireAt && ` · ${humanDateTime(coupon.expireAt)} 前有效`}`}
              checked={coupon.id === couponId}
              disabled={busy}
              onPress={() => edit({ couponId: coupon.id === couponId ? null : coupon.id })}
            />
          ))}
        </>
      ) : (
        <InputField
          {...FIELDS[mode]}
          inputMode="decimal"
          editable={!busy}
          value={typed}
          onChangeText={(text) => edit({ typed: text })}
        />
      )}
      {mode === 'rate' && discount !== null && !error && (
        <Text style={textStyles.detailMuted}>{`按 ${typed.trim()}% 收，优惠 ${formatCents(discount)}`}</Text>
      )}
      {!!error && showsError && <ErrorLine text={error} />}
      <Button
        title={mode === 'coupon' ? '使用优惠券' : '应用优惠'}
        variant="outline"
        loading={busy}
        disabled={!!error || !offer.dirty}
        onPress={offer.apply}
      />
      <Hint lines={0}>优惠券和立减 / 折扣只能用一种；应用后上面的总消费会跟着变。</Hint>
    </>
  );
}

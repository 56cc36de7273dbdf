/*
 * Lets staff choose how an order is paid and fill in what the chosen way needs. A chip sets the
 * way through choose, and the way then decides what appears below: union channels, a list of cards
 * with the expected charge, or the offline entry. Merging narrows the chips, since codes for
 * online payment are made for one order at a time. The choice and the loaded lists live in ways,
 * so this card keeps no state of its own.
 */
import { Text } from 'react-native';

import { Block, CheckRow, Chip, ErrorLine, textStyles } from '@/components/ui';
import { FilterRow, Hint } from '@/components/work/kit';
import { isOnlineChannel } from '@/lib/work/checkout/channels';
import { cardQuoteText, showsCode, type PayWay } from '@/lib/work/checkout/rules';

import { OfflineEntry, RemarkField } from '../OfflineEntry';
import { PayTypeChips } from '../PayTypeChips';
import type { Desk } from './useDesk';
import type { Ways } from './useWays';

interface WaysProps {
  desk: Desk;
  ways: Ways;
  /**
   * True while the draft offer differs from the one on the order.
   */
  offerDirty: boolean;
}

export function WaysCard({ desk, ways, offerDirty }: WaysProps) {
  const { kind, order, busy } = desk;
  const { types, cards, union, way, choose, entry } = ways;
  const channels = union.data ?? [];
  // Undefined until the payment types arrive, and then the line with the seller is left out.
  const seller = types.data?.seller;
  // Also waits for the union channels, or the online types would appear and disappear.
  const loading = types.loading || cards.loading || union.loading;
  // Needs a loaded, empty list of types. After a failed load the comparison with undefined is
  // false, so the error line stands without a claim that nothing is configured.
  const hasNone = types.data?.paymentTypes.length === 0 && channels.length === 0 && !cards.data?.length;

  // Tells whether merging takes away a way to pay by code, so that the hint explains why those
  // chips are gone.
  const hasCodes =
    channels.length > 0 || types.data?.paymentTypes.some(({ channel }) => isOnlineChannel(channel));

  return (
    <Block title="收款方式">
      {seller && <Hint lines={0}>收款主体：{seller.name}</Hint>}
      {loading ? (
        <Text style={textStyles.detailMuted}>正在读取收款方式…</Text>
      ) : (
        <WayChips desk={desk} ways={ways} />
      )}
      {ways.merging && hasCodes && <Hint lines={0}>客户要扫码付款，请先关掉「合并收款」，再逐笔出码。</Hint>}
      {!!types.error && <ErrorLine text={`收款方式读取失败：${types.error}`} />}
      {!loading && hasNone && (
        <Text style={textStyles.detailMuted}>
          该门店还没有配置可用的收款方式，请在网页后台「收款设置」里添加。
        </Text>
      )}
      {way?.type === 'union' && channels.length > 1 && (
        <PayTypeChips
          types={channels}
          chosenId={way.paymentTypeId}
          disabled={busy}
          onPress={({ id }) => choose({ type: 'union', paymentTypeId: id })}
        />
      )}
      {showsCode(way) && <Hint lines={0}>生成收款码给客户扫码付款，到账后这一页自动完成。</Hint>}
      {way?.type === 'card' && (
        <>
          {cards.data?.map(({ id, name, text }) => (
            <CheckRow
              key={id}
              radio
              label={name}
              hint={text}
              checked={id === way.cardId}
              disabled={busy}
              onPress={() => choose({ type: 'card', cardId: id })}
            />
          ))}
          <ChargeLine desk={desk} ways={ways} offerDirty={offerDirty} />
        </>
      )}
      {ways.flow === 'offline' && (
        <>
          <Hint lines={0}>线下方式只登记已经实际收到的款项。</Hint>
          <OfflineEntry
            entry={entry}
            type={ways.type}
            asksSeller
            serialPlaceholder="请输入交易流水号"
            checkedOrderId={kind === 'space' ? undefined : order.id}
            screenshotRequired={ways.screenshotRequired}
            disabled={busy}
          />
        </>
      )}
      {way?.type === 'arrival' ? (
        <Hint lines={0}>先占住时段，客户到店再收款；到时没付会按门店设置自动释放。</Hint>
      ) : (
        way && <RemarkField entry={entry} placeholder="请输入备注" disabled={busy} />
      )}
    </Block>
  );
}

/**
 * Builds the chips in a fixed order: union, card, payment types, payment on arrival. Merging
 * leaves the card and the types that are not online.
 */
function WayChips({ desk: { view, may, busy }, ways }: Omit<WaysProps, 'offerDirty'>) {
  const { way, merging } = ways;
  // With a single union channel the chip chooses it directly. With two or more it passes null, and
  // staff pick one from the second row of chips.
  const [firstChannel, secondChannel] = ways.union.data ?? [];
  const [firstCard] = ways.cards.data ?? [];
  // A union channel stands in for the separate online types, so they are hidden even when merging
  // is off.
  const hidesOnline = merging || !!firstChannel;

  // Most chips are selected by the type of the way. Payment types all share the type channel, so
  // they pass their own comparison by id, and their key is the id too; otherwise one choice would
  // light them all up.
  const chip = (label: string, next: PayWay, selected = way?.type === next.type) => (
    <Chip
      key={next.type === 'channel' ? next.paymentTypeId : next.type}
      label={label}
      selected={selected}
      disabled={busy}
      onPress={() => ways.choose(next)}
    />
  );

  return (
    <FilterRow>
      {firstChannel &&
        !merging &&
        chip('联合支付', { type: 'union', paymentTypeId: secondChannel ? null : firstChannel.id })}
      {firstCard && chip('会员卡', { type: 'card', cardId: firstCard.id })}
      {ways.types.data?.paymentTypes
        .filter(({ channel }) => !(hidesOnline && isOnlineChannel(channel)))
        .map(({ id, name, channel }) =>
          chip(name, { type: 'channel', paymentTypeId: id, channel }, id === ways.type?.id),
        )}
      {view.canArrivalPay && may.cancel && !merging && chip('到店支付', { type: 'arrival' })}
    </FilterRow>
  );
}

/**
 * The order of the tests matters. Merging comes first because it uses the quote of the batch, and
 * the clash comes before the single quote because it rules the card out. The remaining tests are
 * for one order, where a charge is previewed for the space kind alone.
 */
function chargeOf({ desk, ways, offerDirty }: WaysProps): { text: string; error?: string } {
  const { batch, quote } = ways;
  if (ways.merging) {
    const text = batch.data?.card ? `整批预计扣卡 ${cardQuoteText(batch.data.card)}` : '';
    return { text: batch.loading ? '正在按会员卡价格试算整批…' : text, error: batch.error };
  }
  if (ways.cardClash) {
    return { text: '', error: '次卡和期限卡不能叠加收银优惠，请关掉「使用优惠」或换金额卡。' };
  }
  if (desk.kind !== 'space') return { text: '' };
  // The order still carries its former offer until the draft is applied, so a charge shown now
  // would not match the draft on the screen.
  if (offerDirty) return { text: '应用优惠后重新试算扣卡。' };
  const text = quote.data ? `本单预计扣卡 ${cardQuoteText(quote.data)}` : '';
  // While a new quote is loading, its notice replaces the former charge, so an outdated number is
  // not read as current.
  return { text: quote.loading ? '正在按会员卡价格试算…' : text, error: quote.error };
}

/**
 * An error takes the place of the charge, and nothing is drawn when both are empty.
 */
function ChargeLine(props: WaysProps) {
  const { text, error } = chargeOf(props);
  if (error) return <ErrorLine text={error} />;
  return text ? <Text style={textStyles.label}>{text}</Text> : null;
}

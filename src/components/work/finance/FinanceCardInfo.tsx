/*
 * Lists the cards of a finance record as label and value rows, one captioned group per card. The
 * wording and number formatting come from the detailTexts and labels helpers, so this component
 * only fixes the order of the rows.
 */
import { Fragment } from 'react';

import { KV } from '@/components/work/kit';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import type { FinanceCard } from '@/lib/work/finance/details';
import {
  boughtNote,
  boughtText,
  cardCaption,
  cardStatusText,
  quantityText,
  usageCountText,
  usageLines,
} from '@/lib/work/finance/detailTexts';
import { amountText } from '@/lib/work/finance/labels';

import { Note, SubTitle } from './blockTexts';

export function FinanceCardInfo({ cards, isPaid }: { cards: readonly FinanceCard[]; isPaid: boolean }) {
  // With no cards the result is an empty array and nothing is drawn. The note on the purchase
  // appears only when boughtNote returns a text, and the usage lines follow their count in the
  // order usageLines gives them.
  return cards.map((card) => (
    <Fragment key={card.id}>
      <SubTitle>{cardCaption(card)}</SubTitle>
      <KV k="卡名称" v={card.name} />
      <KV k="剩余价值" v={amountText(card.surplusAmount)} />
      <KV k="剩余课时" v={quantityText(card.surplusWorth)} />
      <KV k="购买价格" v={amountText(card.salesAmount)} />
      <KV k="购买时间" v={dateTimeText(card.buyAt)} />
      <KV k="卡状态" v={cardStatusText(card, isPaid)} />
      <KV k="储值量（总量）" v={boughtText(card)} />
      {!!boughtNote(card) && <Note>{boughtNote(card)}</Note>}
      <KV k="使用记录" v={usageCountText(card)} />
      {usageLines(card).map((line, index) => (
        <Note key={index}>{line}</Note>
      ))}
    </Fragment>
  ));
}

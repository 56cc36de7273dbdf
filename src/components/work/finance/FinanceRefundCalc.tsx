/*
 * Lays out how the amount of a card refund came about: the card, what was left on it, the fee and
 * the result, followed by the member's other cards where they are supplied. Refunds without a
 * calculation get a single explanatory row. All figures arrive ready from the caller; the helpers
 * only turn them into text.
 */
import { KV } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import type { RefundCalculation } from '@/lib/work/finance/details';
import {
  boughtText,
  calculationNote,
  feeText,
  memberCardRow,
  quantityText,
} from '@/lib/work/finance/detailTexts';
import { amountText } from '@/lib/work/finance/labels';

import { Note, SubTitle } from './blockTexts';

interface FinanceRefundCalcProps {
  /**
   * Null means that the refund does not return a card.
   */
  calc: RefundCalculation | null;
  handlingFee: number | null;
  amount: number;
  /**
   * Passed to feeText together with the fee, so it affects the wording of the fee row and no
   * amount.
   */
  exceedsRule: boolean;
  applicantName: string;
}

export function FinanceRefundCalc({
  calc,
  handlingFee,
  amount,
  exceedsRule,
  applicantName,
}: FinanceRefundCalcProps) {
  if (!calc) return <KV k="退款金额计算" v="不是退卡，没有计算过程" />;
  // Without a snapshot, a note at the top explains the gaps and the closing calculation note is
  // omitted. A memberCards value that is missing hides the card section altogether, while an empty
  // list still shows its heading with a count of zero.
  const { card, source, hasSnapshot, memberCards } = calc;
  return (
    <>
      {!hasSnapshot && (
        <Note>
          这笔退款没有退卡计算快照（历史退款）：退卡内容、申请时的剩余储值量和剩余价值、手续费显示为横线，不反推。
        </Note>
      )}
      <KV k="会员卡名称" v={card.name} />
      <KV k="购买时间" v={dateTimeText(card.buyAt)} />
      <KV k="储值量" v={boughtText(card, source.worth)} />
      <KV k="销售价格" v={amountText(card.salesAmount)} />
      <KV k="退卡内容" v={quantityText(calc.originalWorth)} />
      <KV k="剩余储值量" v={quantityText(source.surplusWorth)} />
      <KV k="剩余价值" v={amountText(source.surplusAmount)} />
      <KV k="手续费" v={feeText(handlingFee, exceedsRule)} />
      <KV strong k="退款金额" v={amountText(amount)} />
      {hasSnapshot && <Note>{calculationNote(calc, applicantName)}</Note>}
      {memberCards && (
        <SubTitle>{`这个会员的全部会员卡（${formatNumber(memberCards.length)} 张，含赠卡）`}</SubTitle>
      )}
      {memberCards?.map((other) => (
        <KV key={other.id} {...memberCardRow(other, card)} />
      ))}
    </>
  );
}

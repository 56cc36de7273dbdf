/*
 * Offers a member's cards as a sideways row of tiles to pick from. The cards are queried by member
 * and status, and reloaded on cardsChanged. The selection belongs to the caller: a tap reports the
 * whole card through onPick, and selectedId comes back to mark the tile.
 */
import { Loading, SideScroller, spacing, useChosenInSight } from '@/components/ui';
import { Hint, Section } from '@/components/work/kit';
import { cardsChanged } from '@/lib/work/cards/api';
import { cardValidityText } from '@/lib/work/cards/cardTexts';
import { CARD_STATUS_TEXT } from '@/lib/work/cards/labels';
import type { WorkMemberCard } from '@/lib/work/cards/types';
import { cardKindWord, remainingWorth, worthWithUnit } from '@/lib/work/cards/worth';
import * as membersApi from '@/lib/work/facades/membersApi';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { CardTile } from './CardTile';
import { FailedRead } from './FailedRead';

interface CardOpCardStripProps {
  memberId: number;
  /** The statuses to offer, joined by commas. */
  status: string;
  /**
   * May be left out, in which case no tile is marked as selected.
   */
  selectedId?: number;
  hideType?: boolean;
  showStatus?: boolean;
  onPick: (card: WorkMemberCard) => void;
}

export function CardOpCardStrip(props: CardOpCardStripProps) {
  const { memberId, status, selectedId, hideType, showStatus, onPick } = props;
  // Asks for one page of up to 100 cards, as the strip has no paging of its own. The array must
  // list whatever the request reads, so that a new member or status starts a new query.
  const { data, loading, error, reload } = useWorkQuery(
    () => membersApi.memberCards({ memberId, status, page: 1, pageSize: 100 }),
    [memberId, status],
    { reloadOn: cardsChanged },
  );
  // Data from an earlier load is dropped when there is an error. With undefined instead of an
  // empty list, neither the tiles nor the hint about having no cards appears beside the error.
  const cards = error ? undefined : data?.list;
  // The row ref goes to the scroller and place reports each tile's layout by card id; both are
  // needed to bring the selected tile into sight.
  const { row, place } = useChosenInSight(selectedId);

  // Total worth and remaining worth use the card's own item type and category for their unit. The
  // status line is added on request, and a status without a text reads 未知.
  const linesOf = (card: WorkMemberCard) => [
    `储量:${worthWithUnit(card.worth, card.itemType, card.category)}`,
    `剩余:${worthWithUnit(remainingWorth(card), card.itemType, card.category)}`,
    ...(showStatus ? [`状态:${CARD_STATUS_TEXT[card.status] ?? '未知'}`] : []),
  ];

  return (
    <Section title="卡信息">
      {loading && <Loading />}
      {!!error && <FailedRead error={error} onRetry={reload} />}
      {cards?.length === 0 && <Hint>暂无数据：这位会员名下没有可以办理这项操作的卡</Hint>}
      {!!cards?.length && (
        <SideScroller ref={row} gap={spacing.sm}>
          {cards.map((card) => (
            <CardTile
              key={card.id}
              name={card.name}
              validity={cardValidityText(card)}
              amount={formatCents(card.surplusAmount)}
              kind={hideType ? undefined : cardKindWord(card)}
              lines={linesOf(card)}
              selected={card.id === selectedId}
              onPress={() => onPick(card)}
              onLayout={place(card.id)}
            />
          ))}
        </SideScroller>
      )}
    </Section>
  );
}

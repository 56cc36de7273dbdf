/*
 * Shows the operations that can be filed for one card, with the form of the chosen one below its
 * chip. The list is cut down by the card's status and then by the user's access in the current
 * portal. Two operations leave this pattern: a refund opens its own sheet, and a phone change
 * closes this one and goes to another page. A filed operation, refund or not, ends in finish.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Chip, Sheet, textStyles } from '@/components/ui';
import { FilterRow, Hint } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { usePaneNav } from '@/lib/navigation/pane';
import type { WorkMemberCard } from '@/lib/work/cards/types';
import { remainingWorth, worthWithUnit } from '@/lib/work/cards/worth';
import { memberOpHref } from '@/lib/work/members/links';
import { canMemberOp, cardOpsForStatus, type MemberOpKey } from '@/lib/work/members/operations';
import { useWorkStore } from '@/lib/workSession/workStore';

import { CardOpForm } from './CardOpForm';
import { RefundApplySheet } from './RefundApplySheet';

interface CardOperationSheetProps {
  /** The sheet shows while there is one. */
  card: WorkMemberCard | null;
  onClose: () => void;
  /** After an operation was filed, right after `onClose`. */
  onDone?: () => void;
}

export function CardOperationSheet({ card, ...leaving }: CardOperationSheetProps) {
  // The key ties the state to the card: a reloaded copy with the same id keeps the chosen
  // operation, while another card starts without a tap. A null card renders nothing.
  return card && <OperationForm key={card.id} card={card} {...leaving} />;
}

/**
 * Names the member by name, then phone, then id; || also skips an empty name. The expiry is cut to
 * its first ten characters, and a card without one reads 不限期.
 */
const standingText = (card: WorkMemberCard) =>
  [
    card.memberName || card.memberPhone || `会员 ${card.memberId}`,
    `剩余 ${worthWithUnit(remainingWorth(card), card.itemType, card.category)}`,
    card.expireAt ? `到期 ${card.expireAt.slice(0, 10)}` : '不限期',
  ].join(' · ');

function OperationForm({ card, onClose, onDone }: CardOperationSheetProps & { card: WorkMemberCard }) {
  const access = useWorkStore((s) => s.access);
  const portal = useWorkStore((s) => s.portal);
  // Both tests have to pass. They run on each render, so a reloaded card with a new status changes
  // the chips at once.
  const allowed = cardOpsForStatus(card.status).filter(({ key }) => canMemberOp(access, portal, key));
  // Kept apart from allowed because it concerns the member and does not depend on the card's
  // status. The hint that nothing can be done must therefore check both.
  const changesPhone = canMemberOp(access, portal, 'change-phone');
  const [tapped, setTapped] = useState<MemberOpKey | null>(null);
  const [refunding, setRefunding] = useOpened(false);
  // Before a tap this is the first allowed operation other than a refund: refund, extension gives
  // extension. If refund is the only one, nothing is chosen and no form shows. A tapped operation
  // that is no longer allowed also gives undefined rather than jumping to another form.
  const chosen = allowed.find(({ key }) => (tapped ? key === tapped : key !== 'refund'));
  const { push } = usePaneNav();

  // Closes first and then reports, the order that onDone promises. Both the forms and the refund
  // sheet use it, whereas closing the refund sheet without filing only clears refunding and
  // returns to this one.
  function finish() {
    onClose();
    onDone?.();
  }

  // Closes the sheet before navigating, so that it is not left open over the new page. onDone is
  // not called, as nothing was filed.
  function changePhone() {
    onClose();
    push(`${memberOpHref('change-phone')}?memberId=${card.memberId}`);
  }

  // The chip handler sends a refund to setRefunding and never to setTapped, so CardOpForm is not
  // asked for a refund. The form is keyed by operation, which drops what was entered when the user
  // switches to another.
  return (
    <>
      <Sheet
        visible
        placement="top"
        title={`卡异动申请 · ${card.name}`}
        maxHeightRatio={0.92}
        onClose={onClose}
      >
        <View style={styles.body}>
          <Text style={textStyles.detailMuted}>{standingText(card)}</Text>
          {allowed.length === 0 && !changesPhone && (
            <Hint lines={0}>这张卡当前的状态没有可以办理的操作，或当前岗位没有会员操作权限。</Hint>
          )}
          <FilterRow>
            {allowed.map(({ key, label }) => (
              <Chip
                key={key}
                size="sm"
                label={label}
                selected={key === chosen?.key}
                onPress={() => (key === 'refund' ? setRefunding(true) : setTapped(key))}
              />
            ))}
            {changesPhone && <Chip size="sm" label="修改手机号码" onPress={changePhone} />}
          </FilterRow>
          {chosen && (
            <>
              <Hint>{chosen.hint}</Hint>
              <CardOpForm key={chosen.key} card={card} type={chosen.key} onDone={finish} />
            </>
          )}
        </View>
      </Sheet>
      <RefundApplySheet card={refunding ? card : null} onClose={() => setRefunding(false)} onDone={finish} />
    </>
  );
}

const styles = StyleSheet.create({
  body: { gap: 10 },
});

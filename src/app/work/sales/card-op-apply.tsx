/*
 * Applies for an operation on a member's card: choose the member, then one of their cards, then
 * fill in the form. The operation comes from the route, and a card id there may fill in the first
 * two steps. What the user picks overrides that preset, and nothing of the preset is copied into
 * state. A refund has its own sheet; the other operations share CardOpForm, and both paths end in
 * finish.
 */
import { useState } from 'react';

import { Button, Card, Empty, Loading, RetryLine } from '@/components/ui';
import { CardOpCardStrip } from '@/components/work/cards/CardOpCardStrip';
import { CardOpForm } from '@/components/work/cards/CardOpForm';
import { RefundApplySheet } from '@/components/work/cards/RefundApplySheet';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { MemberHeaderCard, WorkScreen } from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { usePaneBack, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { withHolder, type CardHolder } from '@/lib/work/cards/detail';
import type { WorkMemberCard } from '@/lib/work/cards/types';
import * as membersApi from '@/lib/work/facades/membersApi';
import { cardStatusParam, isMemberOpKey, MEMBER_OPS, type MemberOpKey } from '@/lib/work/members/operations';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

export default function CardOpApplyScreen() {
  const { type, cardId } = useScreenParams();
  // The key check must come first, because it proves that type is a valid index into MEMBER_OPS.
  // Operations that need no card are turned away here as well.
  if (!isMemberOpKey(type) || !MEMBER_OPS[type].needsCard) {
    return (
      <WorkScreen title="会员操作">
        <Empty icon="alert-circle-outline" title="没有这项操作" text="请从「会员操作」里重新选择。" />
      </WorkScreen>
    );
  }
  // A different operation or card remounts the flow, so picks made for one are not carried over to
  // another. A missing or unusable card id becomes 0, which stands for no preset.
  return (
    <RightsScope>
      <ApplyFlow key={`${type} ${cardId}`} type={type} presetCardId={routeId(cardId) ?? 0} />
    </RightsScope>
  );
}

interface Choice {
  member: CardHolder | null;
  card: WorkMemberCard | null;
}

function ApplyFlow({ type, presetCardId }: { type: MemberOpKey; presetCardId: number }) {
  const { title, hint, statuses, showStatus } = MEMBER_OPS[type];
  // Without a preset card the query stays disabled, and the picker opens straight away instead.
  const preset = useWorkQuery(membersApi.cardDetail, [presetCardId], {
    enabled: presetCardId > 0,
  });
  // Null means nothing has been picked yet, so the preset applies. An object with both fields null
  // means the choice was cleared, and then the preset no longer shows through.
  const [pick, setPick] = useState<Choice | null>(null);
  const [picking, setPicking] = useState(!presetCardId);
  const given = preset.data;
  // Worked out on each render, so the preset appears once its read completes. If the status of the
  // given card does not fit the operation, the card is dropped but the member is kept, and another
  // card can be picked from the strip.
  const { member, card } = pick ?? {
    member: given?.member ?? null,
    card: given && statuses.includes(given.card.status) ? given.card : null,
  };
  const { back } = usePaneBack();

  // With a preset card the user came for that one card and is taken back; otherwise the choice is
  // cleared and the picker opens for the next application.
  function finish() {
    if (presetCardId) return back();
    setPick({ member: null, card: null });
    setPicking(true);
  }

  // Closing the picker with no member chosen and no preset would leave nothing to work on, so it
  // also leaves the screen.
  function closePicker() {
    setPicking(false);
    if (!member && !presetCardId) back();
  }

  // Closing the refund sheet clears the card but keeps the member. It reads the latest choice
  // through an updater, so if finish has just cleared the member, the older one held by this
  // render is not put back.
  return (
    <WorkScreen title={title}>
      {!!preset.error && <RetryLine error={preset.error} onRetry={preset.reload} />}
      {!member && preset.loading && <Loading />}
      {!member && !preset.loading && (
        <>
          <Empty icon="person-outline" title="请先选择会员" text={hint} />
          <Button fullWidth title="选择会员" onPress={() => setPicking(true)} />
        </>
      )}
      {member && (
        <>
          <MemberHeaderCard member={member} onChange={() => setPicking(true)} />
          <Card padded>
            <CardOpCardStrip
              memberId={member.id}
              status={cardStatusParam(type)}
              selectedId={card?.id}
              hideType={type === 'transfer'}
              showStatus={showStatus}
              onPick={(picked) => setPick({ member, card: picked })}
            />
          </Card>
        </>
      )}
      {member && card && type !== 'refund' && (
        <Card padded>
          <CardOpForm card={card} type={type} onDone={finish} />
        </Card>
      )}
      <MemberPicker
        visible={picking}
        allowCreate={false}
        onPick={(picked) => {
          // The card is cleared because the previous one belongs to another member.
          setPick({ member: picked, card: null });
          // Sets the flag directly and does not call closePicker, which would still see the member
          // from before this pick and, on a first choice, go back.
          setPicking(false);
        }}
        onClose={closePicker}
      />
      <RefundApplySheet
        card={type === 'refund' && member && card ? withHolder(card, member) : null}
        onClose={() => setPick((held) => ({ member: held ? held.member : member, card: null }))}
        onDone={finish}
      />
    </WorkScreen>
  );
}

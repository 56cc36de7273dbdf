/*
 * Lists member card operations and lets a permitted reviewer approve or refuse those that wait. A
 * card opens the detail sheet, and the decision buttons on the card or in that sheet lead to the
 * review sheet through `startReview`. A finished review raises a counter that the list takes as
 * its reload key. `RightsScope` wraps the inner component, so the hooks that read the store and
 * route run beneath it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, Segmented, spacing } from '@/components/ui';
import { OperationCard } from '@/components/work/approvals/OperationCard';
import { OperationDetail } from '@/components/work/approvals/OperationDetail';
import { OperationReview } from '@/components/work/approvals/OperationReview';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { ChipStrip, HeaderAction, usePending, WorkList, WorkScreen } from '@/components/work/kit';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import type { CardOperationRecord } from '@/lib/work/approvals/cardOperation';
import {
  approveLabel,
  initialOperationFilter,
  isWaiting,
  loadOperations,
  OPERATION_TABS,
  operationKey,
  showsWaitingOnly,
  typesOffered,
  type OperationFilter,
} from '@/lib/work/approvals/operations';
import type { ReviewDecision } from '@/lib/work/core/types';
import { useScopeText } from '@/lib/work/core/useScopeText';
import { useAfterSheet } from '@/lib/work/kit/useAfterSheet';
import { cardHref } from '@/lib/work/members/links';
import { canReviewMemberOp } from '@/lib/work/members/operations';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';
import { selectActiveAccount, useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '会员操作记录';

export default function CardOpsApprovalScreen() {
  return (
    <RightsScope title={TITLE}>
      <CardOperations />
    </RightsScope>
  );
}

function CardOperations() {
  const params = useScreenParams();
  const nav = usePaneNav();
  const stadiumId = useStadiumParam();
  const scopeText = useScopeText();
  const portal = useWorkStore((s) => s.portal);
  const mayReview = useWorkStore((s) => canReviewMemberOp(s.access, s.portal));
  // The base role from the access data comes first; if it is missing or empty, the active
  // account's role is used. The result affects the approve label and the review sheet.
  const isOwner = useWorkStore((s) => (s.access?.baseRole || selectActiveAccount(s)?.role) === 'owner');
  // The route parameters are read for the first render only; later changes come from the filter
  // controls.
  const [filter, setFilter] = useState(() => initialOperationFilter(params));
  // Counts finished reviews. The value itself means nothing, but a change in it tells the list to
  // load again.
  const [decisions, setDecisions] = useState(0);
  // The chosen record and the visibility are separate values in both sheets, so a sheet can stay
  // mounted with its record while `visible` is false.
  const detail = usePending<CardOperationRecord | null>(null);
  const review = usePending<{ record: CardOperationRecord; decision: ReviewDecision } | null>(null);
  const afterSheet = useAfterSheet();

  // Opens the review directly when no detail sheet is showing. Otherwise the detail sheet is
  // closed first and the opening goes through `afterSheet`, so the two sheets are not opened on
  // top of each other. The cancel at the top runs on both paths, before a new choice is made.
  function startReview(record: CardOperationRecord, decision: ReviewDecision) {
    afterSheet.cancel();
    if (!detail.visible) return review.open({ record, decision });
    detail.close();
    afterSheet.run(() => review.open({ record, decision }));
  }

  // Yields false, which React renders as nothing, unless the user may review and the record still
  // waits. The card and the detail sheet both use it, so they agree on when a decision is offered.
  const buttonsOf = (record: CardOperationRecord, size: 'sm' | 'md') =>
    mayReview &&
    isWaiting(record) && (
      <DecisionButtons
        size={size}
        approveTitle={approveLabel(record, isOwner)}
        onPress={(decision) => startReview(record, decision)}
      />
    );

  // Returns a handler rather than navigating itself. Without a card id, or in the coach portal, it
  // returns undefined, so the detail sheet gets no way to open the card. The sheet is closed
  // before the push so that it does not stay over the new screen.
  function cardOpener({ cardId }: CardOperationRecord) {
    if (!cardId || portal === 'coach') return undefined;
    return () => {
      detail.close();
      nav.push(cardHref(portal, cardId, undefined));
    };
  }

  // The operations arrive as one complete list, hence `hasMore: false`. The status and type are
  // passed as `filters` because those are the two fields the controls can change; a `cardId` from
  // the initial filter is kept by the spread in `setFilter` and replaces the scope text in the
  // subtitle.
  return (
    <WorkScreen
      raw
      title={TITLE}
      subtitle={filter.cardId ? `会员卡：${filter.cardId}` : scopeText}
      right={
        portal !== 'coach' && (
          <HeaderAction
            icon="add"
            label="发起"
            accessibilityLabel="发起会员操作"
            onPress={() => nav.push('/work/sales/member-ops')}
          />
        )
      }
    >
      <WorkList
        fetcher={async () => ({ items: await loadOperations(filter, stadiumId), hasMore: false })}
        filters={[filter.status, filter.type]}
        reloadKey={decisions}
        keyExtractor={operationKey}
        renderItem={(record) => (
          <OperationCard
            record={record}
            buttons={buttonsOf(record, 'sm')}
            onOpen={() => detail.open(record)}
          />
        )}
        emptyTitle={showsWaitingOnly(filter) ? '没有待审核的会员操作' : '暂无记录'}
        emptyIcon="checkmark-done-outline"
        header={<Filters filter={filter} onChange={(changes) => setFilter({ ...filter, ...changes })} />}
      />
      {detail.choice && (
        <OperationDetail
          visible={detail.visible}
          record={detail.choice}
          buttons={buttonsOf(detail.choice, 'md')}
          onClose={detail.close}
          onViewCard={cardOpener(detail.choice)}
        />
      )}
      {review.choice && (
        <OperationReview
          key={review.choice.record.id}
          {...review.choice}
          visible={review.visible}
          isOwner={isOwner}
          onClose={review.close}
          onDone={() => setDecisions((count) => count + 1)}
        />
      )}
    </WorkScreen>
  );
}

/**
 * Sends up just the field that changed, and the parent merges it into the filter. The first chip
 * has the key undefined, so pressing it clears the type; the other chips depend on the current
 * filter through `typesOffered`.
 */
function Filters(props: { filter: OperationFilter; onChange: (changes: Partial<OperationFilter>) => void }) {
  const { filter, onChange } = props;
  return (
    <View style={styles.filters}>
      <Segmented options={OPERATION_TABS} value={filter.status} onChange={(status) => onChange({ status })} />
      <ChipStrip
        options={[{ key: undefined, label: '全部' }, ...typesOffered(filter)].map(({ key, label }) => ({
          value: key,
          label,
        }))}
        value={filter.type}
        onChange={(type) => onChange({ type })}
      />
    </View>
  );
}

interface DecisionButtonsProps {
  size: 'sm' | 'md';
  approveTitle: string;
  onPress: (decision: ReviewDecision) => void;
}

/**
 * Shows refuse before approve and reports the decision without acting on it; the caller opens the
 * review.
 */
function DecisionButtons({ size, approveTitle, onPress }: DecisionButtonsProps) {
  // In the "md" size the buttons fill the row with flex 1 and 2, so approving gets two thirds of
  // the width left after the gap. In "sm" no flex is set, and the buttons keep their natural width
  // at the end of the row.
  const wide = size === 'md';
  return (
    <View style={styles.buttons}>
      <Button
        size={size}
        variant="outline"
        title="拒绝"
        onPress={() => onPress('refuse')}
        style={wide && styles.refuse}
      />
      <Button
        size={size}
        title={approveTitle}
        onPress={() => onPress('approve')}
        style={wide && styles.approve}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  filters: { gap: spacing.sm },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: spacing.sm },
  refuse: { flex: 1 },
  approve: { flex: 2 },
});

/*
 * Draws one enrollment of a plan, or one member waiting for a place. An enrollment takes one of
 * two forms: a low row to tick in batch mode, or a full card with member, notes, charge, deeds
 * and, for a viewer who calls the roll, sign buttons. The imported rules decide which badges,
 * notes and deeds apply, and the components turn those answers into controls. Taps go to the
 * parent's callbacks and nothing is stored here, so progress shows only through props such as
 * busy, locked and rollCall.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Card, CheckMark, colors, Pressable, radius, spacing, textStyles, tintBg } from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { memberHref } from '@/lib/work/members/links';
import { nextSignStatus, SIGN_CHOICES } from '@/lib/work/plans/detailRules';
import { enrollmentDeductionLine } from '@/lib/work/plans/enrollmentDetail';
import {
  awaitsFeedback,
  badgesOf,
  deedsOf,
  type DeedTerms,
  memberLine,
  notesOf,
  waiterNote,
  whoOf,
  type EnrollmentDeed,
} from '@/lib/work/plans/enrollmentRules';
import { SIGN_STATUS } from '@/lib/work/plans/labels';
import type { PlanEnrollment } from '@/lib/work/plans/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { SignButton } from './SignButton';
import { SmallButton } from './SmallButton';

/** Only plain values and stable functions, so that a change to one enrollment does not redraw the other cards. */
interface EnrollmentCardProps extends DeedTerms {
  enrollment: PlanEnrollment;
  /**
   * Used only to word the deduction line in the charge.
   */
  planUnits: number;
  /** Absent where the viewer does not call the roll. */
  rollCall?: 'ready' | 'waiting' | 'sending';
  /** Absent outside batch mode. */
  ticked?: boolean;
  /** Somebody else in the lesson has this name. */
  hasNamesake: boolean;
  /**
   * Changes the title of the cancel button to a progress text. It disables nothing by itself; that
   * is the part of locked.
   */
  busy: boolean;
  /** This enrollment or another one is being changed. */
  locked: boolean;
  /**
   * Feedback for this enrollment is in progress: the feedback button shows an ellipsis and takes
   * no taps.
   */
  writing: boolean;
  onTick: (id: number) => void;
  /**
   * Receives the status to be set, not the answer that was tapped: nextSignStatus has already
   * combined the tapped answer with the current status.
   */
  onSign: (enrollment: PlanEnrollment, signStatus: number) => unknown;
  onDeed: (deed: EnrollmentDeed, enrollment: PlanEnrollment) => void;
  /**
   * Absent where the viewer writes no feedback. When present, the button still appears only if
   * awaitsFeedback agrees.
   */
  onFeedback?: (enrollment: PlanEnrollment) => unknown;
}

/**
 * Typed over the whole union, so a new deed without a title here fails to compile. The order on
 * the card comes from deedsOf, not from this table.
 */
const DEEDS: Record<EnrollmentDeed, { title: string; tint?: string }> = {
  detail: { title: '扣课详情' },
  cancel: { title: '取消报名', tint: colors.danger },
  withdraw: { title: '撤回转让' },
  transfer: { title: '名额转让' },
  collect: { title: '收款', tint: colors.primary },
};

export function EnrollmentCard(props: EnrollmentCardProps) {
  const {
    enrollment,
    planUnits,
    mayChange,
    mayCollect,
    takesWaitlist,
    rollCall,
    ticked,
    hasNamesake,
    busy,
    locked,
    writing,
    onTick,
    onSign,
    onDeed,
    onFeedback,
  } = props;
  // A status without an entry in the table gives no pill, in both forms of the card.
  const called = SIGN_STATUS[enrollment.signStatus];

  // Low, so that a whole class is in sight.
  if (ticked !== undefined) {
    // Tells namesakes apart by the end of the phone number: one ending in 5678 gives 尾号 5678. It
    // also goes into the spoken label, so the two rows do not sound alike. Without a namesake it
    // is false and left out.
    const tail = hasNamesake && `尾号 ${enrollment.memberPhone.slice(-4)}`;
    // A false tick still means batch mode, with this row unticked; only undefined leads on to the
    // full card. The whole row is the checkbox, and the deeds and sign buttons are left out of it.
    return (
      <Pressable
        role="checkbox"
        aria-checked={ticked}
        aria-label={joined([`勾选 ${whoOf(enrollment, '')}`, tail], ' ')}
        onPress={() => onTick(enrollment.id)}
        style={[styles.row, ticked && styles.ticked]}
      >
        <CheckMark checked={ticked} size={24} />
        <View style={[styles.wrap, styles.who]}>
          <Text numberOfLines={1} style={textStyles.title}>
            {whoOf(enrollment)}
          </Text>
          {!!tail && <Text style={textStyles.captionMuted}>{tail}</Text>}
          {badgesOf(enrollment).map((badge) => (
            <Pill key={badge.text} {...badge} />
          ))}
        </View>
        {called && <Pill {...called} />}
      </Pressable>
    );
  }

  // With a roll call the sign buttons below already mark the current status, so the pill in the
  // head is shown only to viewers who have no such buttons.
  return (
    <Card padded role="group" aria-label={whoOf(enrollment)} style={styles.card}>
      <View style={styles.head}>
        <MemberBlock enrollment={enrollment} />
        {!rollCall && called && <Pill {...called} />}
        {onFeedback && awaitsFeedback(enrollment) && (
          <SmallButton
            title={writing ? '…' : '写反馈'}
            tint={colors.primary}
            disabled={writing}
            onPress={() => onFeedback(enrollment)}
          />
        )}
      </View>
      {notesOf(enrollment).map((note) => (
        <Text key={note} style={styles.note}>
          {note}
        </Text>
      ))}
      {/* A single action fits at the end of the line with the charge. Several get the next line. */}
      <View style={styles.wrap}>
        <Charge enrollment={enrollment} planUnits={planUnits} />
        <Deeds
          enrollment={enrollment}
          mayChange={mayChange}
          mayCollect={mayCollect}
          takesWaitlist={takesWaitlist}
          busy={busy}
          locked={locked}
          onDeed={onDeed}
        />
      </View>
      {rollCall && <SignButtons enrollment={enrollment} rollCall={rollCall} onSign={onSign} />}
    </Card>
  );
}

function MemberBlock({ enrollment }: Pick<EnrollmentCardProps, 'enrollment'>) {
  const portal = useWorkStore((s) => s.portal);
  // For coaches the block is plain text: the press is disabled, and the link role and the hint go
  // with it, so that a screen reader announces no link that leads nowhere.
  const opens = portal !== 'coach';
  return (
    <Pressable
      role={opens ? 'link' : undefined}
      disabled={!opens}
      onPress={() => router.push(memberHref(portal, enrollment.memberId))}
      style={styles.member}
    >
      <View style={styles.wrap}>
        <Text style={textStyles.title}>{whoOf(enrollment)}</Text>
        {badgesOf(enrollment).map((badge) => (
          <Pill key={badge.text} {...badge} />
        ))}
      </View>
      <Text numberOfLines={2} style={textStyles.captionMuted}>
        {memberLine(enrollment)}
        {opens && <Text style={styles.link}>{'  查看会员 ›'}</Text>}
      </Text>
    </Pressable>
  );
}

function Charge({ enrollment, planUnits }: Pick<EnrollmentCardProps, 'enrollment' | 'planUnits'>) {
  // An empty line is not drawn. The note beneath depends on orderId alone, so the deduction line
  // and the note can appear together, and the note tells a trial booking from an enrollment that
  // has no order.
  const line = enrollmentDeductionLine(enrollment, planUnits);
  return (
    <View style={styles.charge}>
      {!!line && <Text style={textStyles.labelBold}>{line}</Text>}
      {!enrollment.orderId && (
        <Text style={textStyles.captionFaint}>
          {enrollment.isTrial ? '体验预约，无扣课订单' : '暂无扣课订单'}
        </Text>
      )}
    </View>
  );
}

function Deeds({
  enrollment,
  busy,
  locked,
  onDeed,
  ...terms
}: DeedTerms & Pick<EnrollmentCardProps, 'enrollment' | 'busy' | 'locked' | 'onDeed'>) {
  // Here terms holds the props not named above, that is the remaining permissions of DeedTerms. A
  // permission added to that type reaches the rule by itself, but EnrollmentCard has to pass it
  // on.
  const deeds = deedsOf(enrollment, terms);
  // An empty box would still take up a gap in the wrapping line beside the charge.
  if (deeds.length === 0) return null;
  // The detail deed stays open while locked. With another enrollment being changed, locked is true
  // and busy false: the other buttons are disabled and keep their titles.
  return (
    <View style={styles.wrap}>
      {deeds.map((deed) => (
        <SmallButton
          key={deed}
          title={busy && deed === 'cancel' ? '处理中…' : DEEDS[deed].title}
          tint={DEEDS[deed].tint}
          disabled={locked && deed !== 'detail'}
          onPress={() => onDeed(deed, enrollment)}
        />
      ))}
    </View>
  );
}

function SignButtons({
  enrollment,
  rollCall,
  onSign,
}: Pick<EnrollmentCardProps, 'enrollment' | 'rollCall' | 'onSign'>) {
  // Both waiting and sending disable the buttons, but only sending shows them as busy. The chosen
  // mark follows the enrollment's own status, so it moves when the parent passes an updated
  // enrollment, not at the tap.
  return (
    <View style={styles.signs}>
      {SIGN_CHOICES.map(({ value, label }) => (
        <SignButton
          key={value}
          answer={value}
          label={label}
          chosen={value === enrollment.signStatus}
          busy={rollCall === 'sending'}
          disabled={rollCall !== 'ready'}
          onPress={() => onSign(enrollment, nextSignStatus(enrollment.signStatus, value))}
          style={styles.sign}
        />
      ))}
    </View>
  );
}

export function WaiterCard({
  waiter,
  place,
  onCancel,
}: {
  waiter: PlanEnrollment;
  /**
   * Shown as given, so the caller has to count from 1.
   */
  place: number;
  /**
   * Without it the card has no cancel button.
   */
  onCancel?: () => void;
}) {
  // An empty name falls back to the phone number as well, not only a missing one.
  const name = waiter.memberName || waiter.memberPhone;
  return (
    <Card padded role="group" aria-label={`候补 ${name}`} style={styles.card}>
      <View style={styles.head}>
        <View style={styles.member}>
          <View style={styles.wrap}>
            <Text style={textStyles.title}>{name}</Text>
            <Pill text={`候补第 ${place} 位`} />
          </View>
          <Text style={textStyles.captionMuted}>{waiter.memberPhone}</Text>
        </View>
        {onCancel && <SmallButton title="取消候补" tint={colors.danger} onPress={onCancel} />}
      </View>
      <Text style={textStyles.captionMuted}>{waiterNote(waiter)}</Text>
    </Card>
  );
}

/**
 * The who, member and charge styles take the spare width, which pushes pills and buttons to the
 * far end of their line.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: spacing.xs,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  who: { flex: 1 },
  ticked: { borderColor: colors.primary },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  member: { flex: 1, gap: 3 },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  charge: { flexGrow: 1, gap: spacing.sm },
  link: { color: colors.primary },
  note: {
    ...textStyles.captionMuted,
    lineHeight: 18,
    padding: spacing.sm,
    borderRadius: radius.sm,
    backgroundColor: tintBg(colors.amber),
  },
  signs: { flexDirection: 'row', gap: spacing.sm, marginTop: 2 },
  sign: { flex: 1 },
});

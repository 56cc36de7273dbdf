/*
 * Shows an enrolment record as a list row and as a detail sheet. Both get the same `actions` from
 * the caller, which holds what is open and what is being sent: tapping a row calls `show(record)`,
 * and closing the sheet calls `show(null)`. What a record allows and how it reads come from the
 * record rules, while the portal the user works in decides which controls are added or withheld.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Button,
  Card,
  colors,
  HIT_SLOP_SMALL,
  Icon,
  radius,
  Sheet,
  spacing,
  textStyles,
} from '@/components/ui';
import { PayCountdown } from '@/components/work/checkout/PayCountdown';
import { KV, Pill, SectionTitle } from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { joined } from '@/lib/format/text';
import { paymentChannelLabel } from '@/lib/work/finance/labels';
import { cardHref } from '@/lib/work/members/links';
import {
  awaitsPayment,
  RECORD_ACTIONS,
  recordActions,
  recordCanSign,
  recordDetailSections,
  recordMember,
  recordMoney,
  recordPill,
  recordWhen,
} from '@/lib/work/plans/recordRules';
import { SIGN, type LessonRecord } from '@/lib/work/plans/types';
import type { RecordActions } from '@/lib/work/plans/useRecordActions';
import { useWorkStore } from '@/lib/workSession/workStore';

import { CancelWaitSheet } from './CancelWaitSheet';

/**
 * Shared by the row and the sheet. The store name may be missing, in which case both still render
 * without it.
 */
interface RecordProps {
  record: LessonRecord;
  storeName?: string;
  /**
   * Must be the same object for list and sheet, because opening, signing and cancelling are
   * tracked in it.
   */
  actions: RecordActions;
}

/**
 * The roll-call answers in the order they are drawn. `as const` keeps the icon names as literal
 * types instead of plain strings; the tint is used only for the answer that was given.
 */
const ANSWERS = [
  { code: SIGN.present, label: '已到', icon: 'checkmark-circle', tint: colors.teal },
  { code: SIGN.absent, label: '未到', icon: 'close-circle', tint: colors.accent },
] as const;

export function LessonRecordRow({ record, storeName, actions }: RecordProps) {
  // Roll call is hidden in the sales portal and for records that can't be signed. The hook stands
  // left of `&&` so it runs on each render; swapped round, it would be skipped for some records
  // and break the order of hooks.
  const callsRoll = useWorkStore((s) => s.portal !== 'sales') && recordCanSign(record);
  const name = record.scheduleName || '教学计划';
  const member = recordMember(record);

  // The card and the answer buttons inside it are separately pressable: the card opens the
  // details, a button signs. `signingId` is compared with the record, not the answer, so both
  // buttons dim while either is being sent. A record with neither code shows both icons grey.
  return (
    <Card
      padded
      role="group"
      aria-label={`${member} ${name}`}
      onPress={() => actions.show(record)}
      style={styles.card}
    >
      <View style={styles.line}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Pill {...recordPill(record)} />
      </View>
      <Text style={textStyles.captionMuted}>{joined([storeName, recordWhen(record)])}</Text>
      <View style={styles.line}>
        <View style={styles.texts}>
          <View style={styles.member}>
            <Text style={textStyles.detail}>{joined([member, !!record.isTrial && '体验'])}</Text>
            <CustomerPhone phone={record.memberPhone} />
          </View>
          <Text style={textStyles.captionMuted}>{recordMoney(record)}</Text>
        </View>
        {callsRoll &&
          ANSWERS.map(({ code, label, icon, tint }) => (
            <Pressable
              key={code}
              role="radio"
              aria-label={label}
              aria-checked={record.signStatus === code}
              aria-busy={actions.signingId === record.id}
              hitSlop={HIT_SLOP_SMALL}
              // Not `disabled`: a second tap would then fall through to the card. The action's guard drops it.
              onPress={() => actions.sign(record, code)}
              style={[styles.answer, actions.signingId === record.id && styles.sending]}
            >
              <Icon name={icon} size={30} color={record.signStatus === code ? tint : colors.inkDisabled} />
            </Pressable>
          ))}
      </View>
    </Card>
  );
}

/**
 * Expects to be mounted only while a record is open, since the sheet it returns is permanently
 * `visible`.
 */
export function LessonRecordSheet({ record, storeName, actions }: RecordProps) {
  // Read before the early return below, as a hook must be. A hook added after that return would be
  // skipped whenever the waiting-list sheet is shown.
  const portal = useWorkStore((s) => s.portal);
  const { cardId, paymentId, orderRemark } = record;
  // Coaches get the read-only set of record actions and no link to the membership card. The link
  // to the plan stays.
  const readOnly = portal === 'coach';
  // Empty when there is no payment, and also when the channel has no label, because '' is passed
  // as the fallback.
  const paymentText = paymentId ? paymentChannelLabel(record.paymentProvider, '') : '';

  // Takes the place of the detail sheet, so the two aren't stacked. Finishing and backing out are
  // reported through separate callbacks, which lets the caller tell a cancelled wait from a kept
  // one.
  if (actions.cancelsWait) {
    return (
      <CancelWaitSheet
        entry={record}
        member={recordMember(record)}
        onDone={actions.waitCancelled}
        onClose={actions.keepWait}
      />
    );
  }

  // The rules return keys, and `RECORD_ACTIONS` turns each into button props. They share one
  // `busy` flag, so while one action runs they all show as loading. The card link tests `cardId`
  // against null and is left out for records without a card.
  const footer = (
    <View style={styles.buttons}>
      {recordActions(record, { readOnly }).map((key) => (
        <Button
          key={key}
          fullWidth
          {...RECORD_ACTIONS[key]}
          loading={actions.busy}
          onPress={() => actions.begin(key, record)}
        />
      ))}
      <View style={styles.line}>
        {cardId !== null && !readOnly && (
          <Button
            variant="outline"
            title="查看会员卡"
            onPress={() => actions.leaveFor(cardHref(portal, cardId, undefined))}
            style={styles.link}
          />
        )}
        <Button
          variant="soft"
          title="查看教学计划"
          onPress={() => actions.openPlan(record)}
          style={styles.link}
        />
      </View>
    </View>
  );

  // The sections arrive as titled rows ready to print. Their titles and labels serve as React
  // keys, so titles must differ within a record and labels within a section. The remark is skipped
  // when empty, and the countdown appears only while payment is awaited.
  return (
    <Sheet
      visible
      placement="center"
      title="报名详情"
      maxHeightRatio={0.9}
      footer={footer}
      onClose={() => actions.show(null)}
    >
      {recordDetailSections(record, { stadiumName: storeName, paymentText }).map(({ title, rows }) => (
        <View key={title} style={styles.section}>
          <SectionTitle title={title} />
          {rows.map(({ label, value }) => (
            <KV key={label} k={label} v={value} />
          ))}
        </View>
      ))}
      {!!orderRemark && <KV k="订单备注" v={orderRemark} />}
      {awaitsPayment(record) && <PayCountdown expiresAt={record.payExpiresAt} />}
    </Sheet>
  );
}

/**
 * `link` lets the two footer buttons share the width evenly; when the card link is withheld, the
 * plan button fills the line.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...textStyles.title, flex: 1 },
  texts: { flex: 1, gap: spacing.xs },
  member: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.sm },
  answer: { borderRadius: radius.pill },
  sending: { opacity: 0.4 },
  section: { marginBottom: spacing.md },
  buttons: { gap: spacing.sm },
  link: { flex: 1 },
});

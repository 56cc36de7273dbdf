/*
 * Shows the details of one lesson record, with the steps it allows in the footer. The record rules
 * supply the sections and the list of steps, and each tap goes to actions, which starts a step,
 * opens the plan or leaves for the member card. While actions.cancelsWait is set, the remark sheet
 * for leaving the waitlist takes the place of the details.
 */
import { StyleSheet, View } from 'react-native';

import { Button, Sheet, spacing } from '@/components/ui';
import { PayCountdown } from '@/components/work/checkout/PayCountdown';
import { KV, SectionTitle } from '@/components/work/kit';
import { paymentChannelLabel } from '@/lib/work/finance/labels';
import { cardHref } from '@/lib/work/members/links';
import {
  awaitsPayment,
  RECORD_ACTIONS,
  recordActions,
  recordDetailSections,
  recordMember,
} from '@/lib/work/plans/recordRules';
import { useWorkStore } from '@/lib/workSession/workStore';

import { CancelWaitSheet } from './CancelWaitSheet';
import type { RecordProps } from './LessonRecordRow';

export function LessonRecordSheet({ record, storeName, actions }: RecordProps) {
  const portal = useWorkStore((s) => s.portal);
  const { cardId, paymentId, orderRemark } = record;
  // Coaches lose the card link, and recordActions is told to leave out what they may not do. The
  // plan link stays.
  const readOnly = portal === 'coach';
  // Depends on the payment id, not the provider: without a payment no channel is looked up.
  const paymentText = paymentId ? paymentChannelLabel(record.paymentProvider, '') : '';

  // Replaces the details instead of covering them, so two sheets are never open together here.
  // Hooks must stay above this return.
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

  // One busy flag puts all the step buttons into their loading state, whichever was pressed. The
  // plan link has no condition, so the footer is never empty.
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

  // The remark and the countdown follow the sections as separate items: an empty remark gives no
  // row, and the countdown shows only while payment is awaited.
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
 * Both links grow equally and share the line; without a card the plan link fills it.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  section: { marginBottom: spacing.md },
  buttons: { gap: spacing.sm },
  link: { flex: 1 },
});

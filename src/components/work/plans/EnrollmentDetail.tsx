/*
 * Lays out one enrollment's payment: amount and status at the top, then sections of labelled rows,
 * then a receipt card where one applies. The texts come ready from enrollmentDetailView, built
 * from the enrollment and its plan. The component adds controls at two known spots, the phone row
 * and the payment section, and takes the viewer's portal from the work store to decide on the
 * receipt.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, radius, spacing, textStyles } from '@/components/ui';
import { PayCountdown } from '@/components/work/checkout/PayCountdown';
import { ReceiptPrintCard } from '@/components/work/checkout/ReceiptPrintCard';
import { KV, SectionTitle, ValueRow } from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { receiptPrintable } from '@/lib/work/checkout/receipts';
import { enrollmentDetailView, PAYMENT_SECTION, PHONE_ROW } from '@/lib/work/plans/enrollmentDetail';
import { isUnpaid } from '@/lib/work/plans/enrollmentRules';
import type { PlanEnrollment, TeachingPlan } from '@/lib/work/plans/types';
import { useWorkStore } from '@/lib/workSession/workStore';

interface EnrollmentDetailProps {
  enrollment: PlanEnrollment;
  schedule: TeachingPlan;
  /**
   * Goes into the detail texts only; the receipt card is given the stadium's id instead.
   */
  stadiumName?: string;
  /**
   * Absent where there is no card to open, and the button in the payment section is then left out.
   */
  onOpenCard?: () => void;
}

export function EnrollmentDetail({ enrollment, schedule, stadiumName, onOpenCard }: EnrollmentDetailProps) {
  const isCoach = useWorkStore((s) => s.portal === 'coach');
  // Sections and rows are matched by their text: a title or label that differs from
  // PAYMENT_SECTION or PHONE_ROW is drawn as an ordinary one, without its control. The same texts
  // serve as React keys, so titles must not repeat, nor labels within a section.
  const { paid, status, summary, sections } = enrollmentDetailView(enrollment, schedule, { stadiumName });
  // The receipt card needs three things at once: an order, a status for which show is set, and a
  // viewer who is not a coach. The null check on orderId also narrows it for the card's id.
  const receipt = receiptPrintable('schedule', enrollment.orderStatus);

  return (
    <View style={styles.body}>
      <View style={styles.head}>
        <View style={styles.headLine}>
          <Text style={textStyles.captionMuted}>实付金额</Text>
          {!!status && <Text style={textStyles.label}>{status}</Text>}
        </View>
        <Text style={textStyles.display}>{paid}</Text>
        <Text style={textStyles.captionMuted}>{summary}</Text>
        {isUnpaid(enrollment) && <PayCountdown expiresAt={enrollment.payExpiresAt} />}
      </View>
      {sections.map(({ title, rows }) => (
        <View key={title}>
          <SectionTitle title={title} />
          {rows.map(({ label, value }) =>
            label === PHONE_ROW ? (
              <ValueRow
                key={label}
                label={label}
                control={<CustomerPhone phone={value} />}
                style={styles.phone}
              />
            ) : (
              <KV key={label} k={label} v={value} />
            ),
          )}
          {title === PAYMENT_SECTION && onOpenCard && (
            <Button
              size="sm"
              variant="outline"
              title="查看这张会员卡（购卡订单、收款方式）"
              onPress={onOpenCard}
              style={styles.card}
            />
          )}
        </View>
      ))}
      {enrollment.orderId !== null && receipt.show && !isCoach && (
        <ReceiptPrintCard
          kind="schedule"
          id={enrollment.orderId}
          stadiumId={schedule.stadiumId}
          pending={receipt.pending}
        />
      )}
    </View>
  );
}

/**
 * The phone style centres the row's label against the phone control.
 */
const styles = StyleSheet.create({
  body: { gap: spacing.lg },
  head: { gap: 2, padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  headLine: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  phone: { alignItems: 'center' },
  card: { marginTop: spacing.sm },
});

/*
 * Draws a card operation as a short summary that opens its details when pressed. All texts are
 * derived from `record`, and phone changes take a different path from other operations. The parent
 * supplies the action buttons, which sit below the pressable area.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, spacing, textStyles } from '@/components/ui';
import { Hint, humanDateTime, Pill } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import type { CardOperationRecord } from '@/lib/work/approvals/cardOperation';
import { operationDetails, phoneChangeText } from '@/lib/work/approvals/operationRows';
import { holderName, shortTypeText, statusPill } from '@/lib/work/approvals/operations';

interface OperationCardProps {
  record: CardOperationRecord;
  /**
   * Rendered beside the `Pressable` and not inside it, so pressing a button does not also call
   * `onOpen`.
   */
  buttons: ReactNode;
  onOpen: () => void;
}

/**
 * Keeps a card short. The first rows win, so the order in which `operationDetails` returns them
 * decides what is seen.
 */
const SHOWN_ROWS = 3;

/**
 * The remark and the audit remark are left out when empty, so a record without them has no bare
 * label. The reviewer's name stands in the audit remark's line and is therefore not shown without
 * one.
 */
export function OperationCard({ record, buttons, onOpen }: OperationCardProps) {
  const { _phoneOperation: isPhone, remark, auditRemark } = record;
  // May be empty, in which case the head has no status pill.
  const status = statusPill(record);
  // A phone change has no rows, because its title already tells the change in place of the card
  // name. For others, five details are cut to three, and two stay two. Labels serve as keys and
  // must differ within a record.
  const rows = isPhone ? [] : operationDetails(record).slice(0, SHOWN_ROWS);

  return (
    <Card
      padded
      role="group"
      aria-label={`${holderName(record)} ${shortTypeText(record)}`}
      style={styles.card}
    >
      <Pressable role="button" onPress={onOpen} style={styles.body}>
        <View style={styles.head}>
          <Pill text={shortTypeText(record)} tint={colors.primary} />
          <Text numberOfLines={2} style={styles.title}>
            {isPhone ? phoneChangeText(record) : record.cardName}
          </Text>
          {status && <Pill {...status} />}
        </View>
        <Text style={textStyles.detail}>
          {joined([joined([holderName(record), record.memberPhone], ' '), record.stadiumName])}
        </Text>
        {rows.map(({ label, value }) => (
          <Text key={label} style={styles.line}>{`${label}：${value}`}</Text>
        ))}
        {!!remark && <Text style={styles.line}>{`备注：${remark}`}</Text>}
        <Hint lines={0}>{joined([record.appliedByName, humanDateTime(record.createdAt)])}</Hint>
        {!!auditRemark && (
          <Hint lines={0}>{joined([`审核备注：${auditRemark}`, record.reviewedByName])}</Hint>
        )}
      </Pressable>
      {buttons}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  body: { gap: spacing.xs },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, marginBottom: 2 },
  title: { ...textStyles.subtitle, flex: 1 },
  line: { ...textStyles.captionMuted, lineHeight: 18 },
});

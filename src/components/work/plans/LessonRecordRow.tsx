/*
 * Shows one lesson record as a card that opens its details when tapped and, where the roll may be
 * called, carries the two sign buttons. The texts and the status pill come from the record rules.
 * Both kinds of tap go to the shared actions object, whose signingId tells the row whether its own
 * answer is being sent.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, spacing, textStyles } from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { joined } from '@/lib/format/text';
import {
  recordCanSign,
  recordMember,
  recordMoney,
  recordPill,
  recordWhen,
} from '@/lib/work/plans/recordRules';
import { SIGN, type LessonRecord } from '@/lib/work/plans/types';
import type { RecordActions } from '@/lib/work/plans/useRecordActions';
import { useWorkStore } from '@/lib/workSession/workStore';

import { SignButton } from './SignButton';

export interface RecordProps {
  /**
   * The row and the detail sheet share these props, so a field added here reaches both.
   */
  record: LessonRecord;
  storeName?: string;
  actions: RecordActions;
}

/**
 * Listed in the order the buttons appear. The code is both what the record's status is compared
 * with and what is sent.
 */
const ANSWERS = [
  { code: SIGN.present, label: '已到' },
  { code: SIGN.absent, label: '未到' },
] as const;

export function LessonRecordRow({ record, storeName, actions }: RecordProps) {
  // Sales staff never get the buttons; for the rest the record decides. The hook stands before the
  // && so that it runs on every render, since behind it a record that cannot be signed would skip
  // it.
  const callsRoll = useWorkStore((s) => s.portal !== 'sales') && recordCanSign(record);
  // Also part of the card's spoken label, so a record without a plan name still gets a readable
  // one.
  const name = record.scheduleName || '教学计划';
  const member = recordMember(record);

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
          ANSWERS.map(({ code, label }) => (
            <SignButton
              key={code}
              answer={code}
              label={label}
              chosen={record.signStatus === code}
              busy={actions.signingId === record.id}
              // Not `disabled`: a second tap would then fall through to the card. The action's guard drops it.
              onPress={() => actions.sign(record, code)}
            />
          ))}
      </View>
    </Card>
  );
}

/**
 * The name and texts styles take the spare width, keeping the pill and the sign buttons at the end
 * of their lines.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...textStyles.title, flex: 1 },
  texts: { flex: 1, gap: spacing.xs },
  member: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.sm },
});

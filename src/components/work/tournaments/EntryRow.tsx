/*
 * Draws one tournament entry as a list row: its number, who entered, a call button, the status
 * pill and, where allowed, a cancel action. The row keeps no state of its own. Leaving out a
 * callback takes away its control: without onOpenMember the name is plain text, and without
 * onCancel there is no cancel action. The result of entryDialable decides whether the call button
 * shows and what pressing it does.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  colors,
  Icon,
  IconButton,
  radius,
  showAlert,
  spacing,
  TextAction,
  textStyles,
} from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { dial } from '@/lib/device/dial';
import { entryPill } from '@/lib/work/tournaments/labels';
import { entryDialable } from '@/lib/work/tournaments/rules';
import { entryNameText, entryPhoneText } from '@/lib/work/tournaments/texts';
import type { WorkTournamentEntry } from '@/lib/work/tournaments/types';

interface EntryRowProps {
  entry: WorkTournamentEntry;
  /** From 1. */
  number: number;
  onOpenMember?: () => void;
  onCancel?: () => void;
  /** The entry whose cancellation is running, if any. */
  cancellingId: string | number | null;
}

/**
 * A single number is dialled at once; with two or more an alert lists each name and phone above a
 * cancel button. EntryRow shows the call button only for a non-empty list, so the alert has
 * numbers to offer.
 */
function call(numbers: ReturnType<typeof entryDialable>) {
  if (numbers.length === 1 && numbers[0]) return dial(numbers[0].phone);
  return showAlert('拨打电话', '', [
    ...numbers.map(({ name, phone }) => ({ text: `${name} ${phone}`, onPress: () => void dial(phone) })),
    { text: '取消', style: 'cancel' },
  ]);
}

/**
 * Any running cancellation disables the cancel action, not just the one of its own entry. With
 * cancellingId 7, entry 7 reads 处理中… and a row for entry 8 keeps its label but cannot be pressed
 * until the id is null again. The ids are compared strictly, so the string 7 does not match the
 * number 7.
 */
export function EntryRow({ entry, number, onOpenMember, onCancel, cancellingId }: EntryRowProps) {
  const numbers = entryDialable(entry);
  // Falsy lines are filtered out below, so a missing payment status or group leaves no gap. Group
  // 2 gives 第 2 组.
  const lines = [entryPhoneText(entry), entry.paymentStatus, entry.groupNo ? `第 ${entry.groupNo} 组` : ''];
  // Shared by the pressable and the plain variant, so both show the same content apart from the
  // chevron.
  const who = (
    <>
      <View style={styles.nameLine}>
        <Text numberOfLines={1} style={styles.name}>
          {entryNameText(entry)}
        </Text>
        {onOpenMember && <Icon name="chevron-forward" size={13} color={colors.inkTertiary} />}
      </View>
      {lines.filter(Boolean).map((line) => (
        <Text key={line} style={textStyles.captionMuted}>
          {line}
        </Text>
      ))}
    </>
  );

  return (
    <View role="listitem" style={[styles.row, number > 1 && styles.divided]}>
      <Text style={styles.number}>{number}</Text>
      {onOpenMember ? (
        <Pressable
          role="link"
          aria-label={`查看${entry.memberName}的会员资料`}
          onPress={onOpenMember}
          style={styles.who}
        >
          {who}
        </Pressable>
      ) : (
        <View style={styles.who}>{who}</View>
      )}
      {numbers.length > 0 && (
        <IconButton
          icon="call-outline"
          label={`拨打${entry.memberName}的电话`}
          size={16}
          color={colors.primary}
          onPress={() => call(numbers)}
          style={styles.call}
        />
      )}
      <View style={styles.state}>
        <Pill {...entryPill(entry.status)} />
        {onCancel && (
          <TextAction
            label={cancellingId === entry.id ? '处理中…' : '取消报名'}
            disabled={cancellingId !== null}
            onPress={onCancel}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 10 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  number: { ...textStyles.detailFaint, minWidth: 18, textAlign: 'center', fontVariant: ['tabular-nums'] },
  who: { flex: 1, gap: 2 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  name: { ...textStyles.subtitle, flexShrink: 1 },
  call: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
  },
  state: { alignItems: 'flex-end', gap: spacing.sm, minWidth: 58 },
});

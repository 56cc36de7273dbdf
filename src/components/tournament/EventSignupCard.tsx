/*
 * Sums up one event of a tournament in a card, from its category and signup terms to the viewer's
 * own entry, and ends with the signup button. The texts come from the label helpers, which each
 * read what they need from the whole event, so the card works out no rule itself. Pressing the
 * button is left to the parent.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, colors, spacing, textStyles } from '@/components/ui';
import {
  birthRangeText,
  categoryText,
  feeText,
  quotaText,
  ratingRangeText,
  signupCountText,
  signupRequirementText,
  signupWindowText,
  TONES,
} from '@/lib/tournament/labels';
import { eventGate } from '@/lib/tournament/rules';
import type { TournamentEvent } from '@/lib/tournament/types';

import { Row } from './Row';
import { StatusBadge, Tag } from './StatusBadge';

export function EventSignupCard({ ev, onPress }: { ev: TournamentEvent; onPress: () => void }) {
  // The button's wording and whether it can be pressed come from the same call, so a disabled
  // button carries the label that belongs to that state. Deciding one of them elsewhere could make
  // the two disagree.
  const { label, enabled } = eventGate(ev);
  return (
    <Card padded role="group" aria-label={ev.name} style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.name}>{ev.name}</Text>
        <Tag text={categoryText(ev.category)} />
        {ev.isQualify && <Tag text="预选" tone={TONES.waiting} />}
        {ev.isConsolation && <Tag text="安慰赛" tone={TONES.waiting} />}
      </View>
      <Row label="报名情况" value={signupCountText(ev)} />
      <Row label="报名时间" value={signupWindowText(ev)} />
      <Row label="报名要求" value={signupRequirementText(ev)} />
      <Row label="出生日期" value={birthRangeText(ev)} />
      <Row label="选手级别" value={ratingRangeText(ev)} />
      <Row label="名额限制" value={quotaText(ev)} />
      <Row label="报名费用" value={feeText(ev)} />
      <StatusBadge kind="entry" size="sm" status={ev.myEntryStatus} />
      <Button title={label} disabled={!enabled} onPress={onPress} style={styles.button} />
    </Card>
  );
}

/**
 * The name takes the free width, which pushes the tags to the right end of the head.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  head: {
    flexDirection: 'row',
    gap: 6,
    marginBottom: spacing.xs,
    paddingBottom: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  name: { ...textStyles.title, flex: 1, color: colors.primary },
  button: { marginTop: spacing.xs },
});

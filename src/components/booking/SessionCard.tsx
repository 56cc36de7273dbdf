import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, radius, spacing, textStyles, useLines } from '@/components/ui';
import type { SignUpState } from '@/lib/booking/services';

interface Props {
  picture?: ReactNode;
  name: string;
  /** Empty lines are left out. */
  lines: string[];
  price: string;
  state: SignUpState;
  waitlistFill?: string;
  dimmed?: boolean;
  onPress?: () => void;
}

const FILLS = { open: colors.primary, closed: colors.surfaceAlt };

/** A lesson or a group play in the list of a day. */
export function SessionCard({
  picture,
  name,
  lines,
  price,
  state,
  waitlistFill = colors.accent,
  dimmed,
  onPress,
}: Props) {
  const closed = state.kind === 'closed';
  const linesEach = useLines(1);
  return (
    <Card padded role={onPress && 'button'} onPress={onPress} style={[styles.card, dimmed && styles.dimmed]}>
      {picture}
      <View style={styles.middle}>
        <Text numberOfLines={2} style={textStyles.title}>
          {name}
        </Text>
        {lines.filter(Boolean).map((line) => (
          <Text key={line} numberOfLines={linesEach} style={styles.line}>
            {line}
          </Text>
        ))}
      </View>
      <View style={styles.right}>
        <Text style={styles.price}>{price}</Text>
        {(closed || !!onPress) && (
          <View
            style={[
              styles.state,
              { backgroundColor: state.kind === 'waitlist' ? waitlistFill : FILLS[state.kind] },
            ]}
          >
            <Text style={[styles.stateText, closed && styles.stateTextClosed]}>{state.text}</Text>
          </View>
        )}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  // On a zoomed page the price and the state get a line of their own.
  card: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: spacing.md,
  },
  dimmed: { opacity: 0.55 },
  middle: { flex: 1, minWidth: 64, gap: 3 },
  line: { ...textStyles.captionMuted, lineHeight: 17 },
  right: { alignItems: 'flex-end', gap: spacing.sm },
  price: { ...textStyles.title, fontWeight: font.weight.heavy, color: colors.accent },
  state: {
    minWidth: 60,
    alignItems: 'center',
    paddingHorizontal: spacing.md,
    paddingVertical: 5,
    borderRadius: radius.pill,
  },
  stateText: { ...textStyles.labelBold, color: colors.white },
  stateTextClosed: { color: colors.inkTertiary },
});

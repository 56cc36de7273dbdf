/*
 * Draws a row of days, each with a dot that is filled and ticked once the day is signed. Each day
 * is one element for a screen reader, which hears the full date and the state instead of the
 * shortened text.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import type { SignInfo } from '@/lib/points/types';

/**
 * With no days it returns null, so no empty card is left behind. Dates serve as keys and must
 * therefore be unique. slice(5) cuts the first five characters, which turns YYYY-MM-DD into MM-DD.
 */
export function SignStrip({ days }: { days: SignInfo['dateSigns'] }) {
  if (days.length === 0) return null;
  return (
    <Card style={styles.strip}>
      {days.map(({ date, isSign }) => (
        <View
          key={date}
          accessible
          role="img"
          aria-label={`${date} ${isSign ? '已签到' : '未签到'}`}
          style={styles.day}
        >
          <View style={[styles.dot, isSign && styles.signed]}>
            {isSign && <Icon name="checkmark" size={16} color={colors.white} />}
          </View>
          <Text numberOfLines={1} adjustsFontSizeToFit style={textStyles.microFaint}>
            {date.slice(5)}
          </Text>
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', paddingHorizontal: spacing.sm, paddingVertical: spacing.lg },
  day: { flex: 1, alignItems: 'center', gap: 6 },
  dot: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
  signed: { backgroundColor: colors.primary },
});

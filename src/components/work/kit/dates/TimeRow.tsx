import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Chip,
  colors,
  dimmedWhenPressed,
  font,
  Icon,
  pressedState,
  radius,
  spacing,
  textStyles,
} from '@/components/ui';
import { pad2 } from '@/lib/format/time';

interface TimeRowProps {
  label: string;
  /** "HH:mm"; null for an end that is left open. */
  time: string | null;
  expanded: boolean;
  onToggle: () => void;
  onClockShown: () => void;
  onChange: (time: string) => void;
}

const HOUR_ROWS = [0, 8, 16].map((first) => Array.from({ length: 8 }, (_, index) => pad2(first + index)));

export function TimeRow({ label, time, expanded, onToggle, onClockShown, onChange }: TimeRowProps) {
  return (
    <View style={styles.block}>
      <Pressable
        role="button"
        aria-label={`${label}：${time ?? '不限'}`}
        aria-expanded={!!time && expanded}
        disabled={!time}
        onPress={onToggle}
        style={dimmedWhenPressed(styles.line)}
      >
        <Text style={styles.label}>{label}</Text>
        <Text style={[textStyles.subtitle, !time && styles.open]}>{time ?? '不限'}</Text>
        {!!time && (
          <Icon name={expanded ? 'chevron-up' : 'chevron-down'} size={14} color={colors.inkTertiary} />
        )}
      </Pressable>
      {!!time && expanded && (
        <View onLayout={onClockShown}>
          <Clock time={time} onChange={onChange} />
        </View>
      )}
    </View>
  );
}

function Clock({ time, onChange }: { time: string; onChange: (time: string) => void }) {
  const hour = time.slice(0, 2);
  const minute = time.slice(3);
  return (
    <View style={styles.clock}>
      {HOUR_ROWS.map((hours) => (
        <View key={hours[0]} style={styles.cells}>
          {hours.map((one) => (
            <Pressable
              key={one}
              role="button"
              aria-label={`${one} 点`}
              {...pressedState(one === hour)}
              onPress={() => onChange(`${one}:${minute}`)}
              style={[styles.hour, one === hour && styles.chosenHour]}
            >
              <Text style={[textStyles.detail, one === hour && styles.chosenHourText]}>{one}</Text>
            </Pressable>
          ))}
        </View>
      ))}
      <View style={styles.cells}>
        {[...new Set(['00', '30', minute])].sort().map((one) => (
          <Chip
            key={one}
            size="sm"
            label={`${one} 分`}
            selected={one === minute}
            onPress={() => onChange(`${hour}:${one}`)}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { paddingHorizontal: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  line: { minHeight: 42, flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { ...textStyles.label, flex: 1, color: colors.inkSecondary },
  open: { fontWeight: font.weight.regular, color: colors.inkTertiary },
  clock: { gap: 6, paddingBottom: spacing.md },
  cells: { flexDirection: 'row', gap: 6 },
  hour: {
    flex: 1,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    backgroundColor: colors.surface,
  },
  chosenHour: { backgroundColor: colors.primary },
  chosenHourText: { fontWeight: font.weight.bold, color: colors.white },
});

import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Button,
  colors,
  ErrorLine,
  font,
  pressedState,
  PressShield,
  radius,
  Sheet,
  spacing,
  textStyles,
} from '@/components/ui';
import { minToHHMM, pad2 } from '@/lib/format/time';
import {
  autoEnd,
  hourOptions,
  joinMinutes,
  minuteOptions,
  splitMinutes,
  validRange,
  type RangeTab,
} from '@/lib/work/kit/timeRange';

interface TimeRangeSheetProps {
  visible: boolean;
  title?: string;
  startMin: number;
  endMin: number;
  duration?: number;
  onClose: () => void;
  onConfirm: (startMin: number, endMin: number) => void;
}

const TABS = [
  ['start', '开始时间'],
  ['end', '结束时间'],
] as const;

/** The start comes first; the end follows it by `duration` and can then be moved. */
export function TimeRangeSheet(props: TimeRangeSheetProps) {
  const { visible, title = '选择时间段', startMin, endMin, duration, onClose, onConfirm } = props;
  const fresh = { visible, tab: 'start' as RangeTab, start: startMin, end: endMin, error: '' };
  const [draft, setDraft] = useState(fresh);
  if (draft.visible !== visible) setDraft(visible ? fresh : { ...draft, visible });

  const { tab, start, end, error } = draft;
  const { hour, minute } = splitMinutes(draft[tab]);

  function pick(time: number) {
    const times = tab === 'start' ? { start: time, end: autoEnd(time, duration) } : { end: time };
    setDraft({ ...draft, ...times, error: '' });
  }

  function confirm() {
    if (tab === 'start') return setDraft({ ...draft, tab: 'end', end: autoEnd(start, duration), error: '' });
    if (!validRange(start, end)) return setDraft({ ...draft, error: '结束时间要大于开始时间' });
    onConfirm(start, end);
    onClose();
  }

  return (
    <Sheet
      visible={visible}
      title={title}
      maxHeightRatio={0.86}
      onClose={onClose}
      footer={
        <PressShield key={tab}>
          <Button fullWidth title={tab === 'start' ? '确认开始时间' : '确认'} onPress={confirm} />
        </PressShield>
      }
    >
      <View style={styles.body}>
        <View role="tablist" style={styles.tabs}>
          {TABS.map(([key, label]) => (
            <Pressable
              key={key}
              role="tab"
              aria-selected={key === tab}
              onPress={() => setDraft({ ...draft, tab: key })}
              style={[styles.tab, key === tab && styles.currentTab]}
            >
              <Text style={textStyles.captionMuted}>{label}</Text>
              <Text style={[styles.clock, key === tab && styles.currentClock]}>{minToHHMM(draft[key])}</Text>
            </Pressable>
          ))}
        </View>
        <Cells
          unit="时"
          values={hourOptions(tab)}
          chosen={hour}
          onPick={(value) => pick(joinMinutes(value, minute))}
        />
        <Cells
          unit="分"
          values={minuteOptions(minute)}
          chosen={minute}
          onlyZero={hour === 24}
          onPick={(value) => pick(joinMinutes(hour, value))}
        />
        <ErrorLine centered text={error} />
      </View>
    </Sheet>
  );
}

interface CellsProps {
  unit: string;
  values: number[];
  chosen: number;
  onlyZero?: boolean;
  onPick: (value: number) => void;
}

function Cells({ unit, values, chosen, onlyZero, onPick }: CellsProps) {
  return (
    <View style={styles.group}>
      <Text style={textStyles.captionMuted}>{unit}</Text>
      <View style={styles.grid}>
        {values.map((value) => {
          const disabled = onlyZero && value !== 0;
          return (
            <View key={value} style={styles.slot}>
              <Pressable
                role="button"
                aria-label={`${pad2(value)}${unit}`}
                {...pressedState(value === chosen)}
                disabled={disabled}
                onPress={() => onPick(value)}
                style={[styles.cell, value === chosen && styles.chosenCell, disabled && styles.dimmed]}
              >
                <Text style={[textStyles.body, value === chosen && styles.chosenText]}>{pad2(value)}</Text>
              </Pressable>
            </View>
          );
        })}
      </View>
    </View>
  );
}

const HALF_GAP = 3;

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  tabs: { flexDirection: 'row', gap: spacing.sm },
  tab: {
    flex: 1,
    alignItems: 'center',
    gap: 2,
    paddingVertical: spacing.sm,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  currentTab: { borderColor: colors.primary, backgroundColor: colors.primarySoft },
  clock: { ...textStyles.heading, fontVariant: ['tabular-nums'] },
  currentClock: { color: colors.primary },
  group: { gap: spacing.xs },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -HALF_GAP },
  slot: { width: '16.66%', padding: HALF_GAP },
  cell: {
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    backgroundColor: colors.surfaceAlt,
  },
  chosenCell: { backgroundColor: colors.primary },
  chosenText: { fontWeight: font.weight.bold, color: colors.white },
  dimmed: { opacity: 0.35 },
});

/*
 * Lets the member choose a start and an end hour, by preset chips or by a slider with two thumbs.
 * The hours belong to the parent: they arrive as props, and each change goes out through onChange
 * as a complete pair. A thumb only proposes a new hour, which withStart or withEnd turns into that
 * pair. The one piece of state is the slider's measured width, from which hours are converted to
 * pixels and back.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View, type KeyDownEvent } from 'react-native';

import { Chip, colors, radius, reachedByKeys, shadow, spacing, textStyles } from '@/components/ui';
import {
  formatHour,
  HOUR_MAX,
  HOUR_MIN,
  HOUR_PRESETS,
  liftWindow,
  withEnd,
  withStart,
  type HourWindow,
} from '@/lib/match/hours';

const TICKS = [6, 9, 12, 15, 18, 21, 23];
/**
 * Half of this is the slider's side margin and all of it is a tick label's width, so the first and
 * last labels are centred under the two ends of the track.
 */
const KNOB = 24;
/** How far from a knob's centre a touch still takes it. */
const REACH = KNOB / 2 + 12;

interface AITimeRangeProps {
  label?: string;
  startHour: number;
  endHour: number;
  /**
   * Presets that end at or before this hour are disabled, and the track is painted as passed up to
   * it.
   */
  minStartHour?: number;
  onChange: (startHour: number, endHour: number) => void;
}

export function AITimeRange({
  label,
  startHour,
  endHour,
  minStartHour = HOUR_MIN,
  onChange,
}: AITimeRangeProps) {
  // Zero until the first layout. The thumbs wait for a real width, because a drag divides by the
  // width of an hour.
  const [width, setWidth] = useState(0);
  const hours: HourWindow = [startHour, endHour];
  const hourWidth = width / (HOUR_MAX - HOUR_MIN);
  const xOf = (hour: number) => (hour - HOUR_MIN) * hourWidth;
  // Pixels between the two knob centres. With 20 px per hour and a window of one hour this is 20,
  // so each thumb reaches 10 px inward and 24 px outward, and the two touch areas meet halfway.
  const span = xOf(endHour) - xOf(startHour);
  // Knobs that are close together share the space between them, so that neither covers the other.
  const inward = Math.min(REACH, span / 2);

  return (
    <View role="group" aria-label={label} style={styles.field}>
      <View style={styles.head}>
        {!!label && <Text style={textStyles.label}>{label}</Text>}
        <Text style={styles.range}>{`${formatHour(startHour)} – ${formatHour(endHour)}`}</Text>
      </View>
      <View style={styles.presets}>
        {HOUR_PRESETS.map(({ label: name, hours: [start, end] }) => (
          <Chip
            key={name}
            size="sm"
            label={name}
            selected={start === startHour && end === endHour}
            disabled={end <= minStartHour}
            onPress={() => onChange(...liftWindow([start, end], minStartHour))}
          />
        ))}
      </View>
      <View>
        <View style={styles.slider} onLayout={(event) => setWidth(event.nativeEvent.layout.width)}>
          <View style={styles.track}>
            <View style={[styles.stretch, styles.passed, { width: xOf(minStartHour) }]} />
            <View style={[styles.stretch, styles.chosen, { left: xOf(startHour), width: span }]} />
          </View>
          {width > 0 && (
            <>
              <Thumb
                label="开始时间"
                hour={startHour}
                hourWidth={hourWidth}
                reach={[REACH, inward]}
                onMove={(hour) => onChange(...withStart(hours, hour, minStartHour))}
              />
              <Thumb
                label="结束时间"
                hour={endHour}
                hourWidth={hourWidth}
                reach={[inward, REACH]}
                onMove={(hour) => onChange(...withEnd(hours, hour))}
              />
            </>
          )}
        </View>
        <View aria-hidden style={styles.ticks}>
          {TICKS.map((hour) => (
            <Text key={hour} style={styles.tick}>
              {hour}
            </Text>
          ))}
        </View>
      </View>
    </View>
  );
}

interface ThumbProps {
  label: string;
  hour: number;
  hourWidth: number;
  /**
   * Pixels covered on each side of the knob's centre. With [24, 10] the thumb is 34 px wide and
   * the knob starts 12 px in, so its centre still lies exactly on the hour.
   */
  reach: [left: number, right: number];
  /**
   * Receives the wanted hour as it is: the thumb does not limit it, so a step or a drag past the
   * end of the track can ask for an hour out of range.
   */
  onMove: (hour: number) => void;
}

const STEPS = [{ name: 'increment' }, { name: 'decrement' }];
/**
 * Keys that are missing here give undefined and keep their normal effect, such as Tab moving the
 * focus.
 */
const KEY_STEPS: Record<string, number> = { ArrowLeft: -1, ArrowDown: -1, ArrowRight: 1, ArrowUp: 1 };

function Thumb({ label, hour, hourWidth, reach: [left, right], onMove }: ThumbProps) {
  // The hour and the finger's page position when the drag began. Moves are measured from here and
  // not from the current hour, which changes during the drag and would count the same distance
  // twice.
  const grabbed = useRef({ hour, x: 0 });

  function moveByKey(event: KeyDownEvent) {
    const step = KEY_STEPS[event.nativeEvent.key];
    if (!step) return;
    // Otherwise the page would scroll.
    event.preventDefault();
    onMove(hour + step);
  }

  return (
    <View
      {...reachedByKeys}
      accessible
      role="slider"
      aria-label={label}
      aria-valuemin={HOUR_MIN}
      aria-valuemax={HOUR_MAX}
      aria-valuenow={hour}
      aria-valuetext={formatHour(hour)}
      accessibilityActions={STEPS}
      onAccessibilityAction={({ nativeEvent }) =>
        onMove(hour + (nativeEvent.actionName === 'increment' ? 1 : -1))
      }
      onKeyDown={moveByKey}
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={({ nativeEvent }) => {
        // With 20 px per hour, a drag that starts at hour 9 and moves 45 px gives 9 + round(2.25)
        // = 11.
        grabbed.current = { hour, x: nativeEvent.pageX };
        // Keeps Android's scroll view from taking the drag over.
        return true;
      }}
      onResponderMove={({ nativeEvent }) =>
        onMove(grabbed.current.hour + Math.round((nativeEvent.pageX - grabbed.current.x) / hourWidth))
      }
      style={[styles.thumb, { left: (hour - HOUR_MIN) * hourWidth - left, width: left + right }]}
    >
      <View style={[styles.knob, { left: left - KNOB / 2 }]} />
    </View>
  );
}

// A browser would otherwise scroll the page or select text under the drag.
const DRAGS_ONLY = { touchAction: 'none', userSelect: 'none', cursor: 'pointer' } as const;

/**
 * The knob ignores pointers, so touches on it land on the thumb around it, whose area is larger.
 * The slider is 2 * REACH = 48 px high for the same reach vertically.
 */
const styles = StyleSheet.create({
  field: { gap: spacing.sm },
  head: { flexDirection: 'row', alignItems: 'center' },
  range: { ...textStyles.title, marginLeft: 'auto', color: colors.primary, fontVariant: ['tabular-nums'] },
  presets: { flexDirection: 'row', gap: spacing.sm },
  slider: { height: 2 * REACH, justifyContent: 'center', marginHorizontal: KNOB / 2 },
  track: { height: 6, overflow: 'hidden', borderRadius: radius.pill, backgroundColor: colors.primarySoft },
  stretch: { position: 'absolute', top: 0, bottom: 0 },
  passed: { backgroundColor: colors.borderStrong },
  chosen: { backgroundColor: colors.primary },
  thumb: { ...DRAGS_ONLY, position: 'absolute', top: 0, bottom: 0, justifyContent: 'center' },
  knob: {
    ...shadow.raised,
    width: KNOB,
    height: KNOB,
    borderWidth: 2,
    borderRadius: radius.pill,
    borderColor: colors.primary,
    backgroundColor: colors.white,
    pointerEvents: 'none',
  },
  ticks: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginTop: -spacing.sm,
    pointerEvents: 'none',
  },
  tick: { ...textStyles.microFaint, width: KNOB, textAlign: 'center' },
});

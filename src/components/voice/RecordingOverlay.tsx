/*
 * Paints the screen that shows while somebody holds to talk: a send disc, two half rings around it
 * for cancel and convert, and above them the heard words, the waveform and the clock. It only
 * displays and takes no touches. The store of the session supplies the mode, which decides the lit
 * zone, the colour of the bubble and the caption. All places are reckoned from the centre and
 * radius of the disc, so this view has to cover the same area that the disc was computed for.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';

import { colors, font, Icon, radius, spacing, textStyles, withAlpha, type IconName } from '@/components/ui';
import { recordingClock, releaseCaption, WAVEFORM_BARS, type SendDisc } from '@/lib/voice/rules';
import type { TalkSession } from '@/lib/voice/TalkSession';

/**
 * How far the ring reaches beyond the edge of the disc.
 */
const RING_WIDTH = 112;
/**
 * Left free on each side of the centre line, so the two halves stand 12 apart.
 */
const RING_GAP = 6;
/**
 * A fixed width, so that half of it can be taken off to centre the label on its point.
 */
const LABEL_WIDTH = 120;
/**
 * How far each label sits from straight above the disc, and also how far it is tilted.
 */
const LABEL_DEGREES = 14;

const TINT = {
  zone: '#5B6068',
  cancelZone: '#FF4D4F',
  bubble: '#4ADE6A',
  cancelBubble: '#FF7875',
  warning: '#FFCF5A',
};

interface RecordingOverlayProps {
  session: TalkSession;
  disc: SendDisc;
  /**
   * Keeps the card with the heard words on show in every mode, not just in convert.
   */
  textOnly: boolean;
}

/** The three places where the finger can let go, and the recorded sound. */
export function RecordingOverlay({ session, disc, textOnly }: RecordingOverlayProps) {
  // Takes the whole state without a selector, so each change of it, new levels included, draws the
  // overlay again.
  const { mode, seconds, liveText, levels } = useStore(session.store);
  const clock = recordingClock(seconds);
  // The column ends above the ring. With the disc's top at 700 the ring reaches up to 588, and the
  // column is that high less a margin. Its content is pushed to the lower end, so a longer text
  // grows upwards, away from the ring.
  const discTop = disc.cy - disc.radius;
  // Shared by the bubble and its tail, which must have one colour to look like one shape.
  const bubbleTint = { backgroundColor: mode === 'cancel' ? TINT.cancelBubble : TINT.bubble };

  return (
    <View style={styles.backdrop}>
      <Zone
        disc={disc}
        side={-1}
        icon="close"
        word="取消"
        tint={mode === 'cancel' ? TINT.cancelZone : TINT.zone}
      />
      <Zone
        disc={disc}
        side={1}
        icon="text"
        word="转文字"
        tint={mode === 'convert' ? colors.primary : TINT.zone}
      />
      <View style={[circle(disc.cx, disc.cy, disc.radius), styles.disc]}>
        <Text style={styles.caption}>{releaseCaption(mode, textOnly)}</Text>
      </View>

      <View style={[styles.column, { height: discTop - RING_WIDTH - spacing.xxl }]}>
        {(textOnly || mode === 'convert') && (
          <View style={styles.card}>
            <Text style={[styles.heard, !liveText && styles.listening]}>{liveText || '正在聆听…'}</Text>
          </View>
        )}
        <View style={[styles.bubble, bubbleTint]}>
          <View style={[styles.tail, bubbleTint]} />
          <Waveform levels={levels} />
        </View>
        <Text role="timer" style={[styles.clock, clock.warns && styles.warning]}>
          {clock.text}
        </Text>
      </View>
    </View>
  );
}

/**
 * Turns a centre and a radius into the box that styles need. A centre of 200, 700 with a radius of
 * 50 gives left 150, top 650 and a size of 100.
 */
const circle = (cx: number, cy: number, r: number) =>
  ({
    position: 'absolute',
    left: cx - r,
    top: cy - r,
    width: 2 * r,
    height: 2 * r,
    borderRadius: r,
  }) as const;

interface ZoneProps {
  disc: SendDisc;
  /**
   * Left is -1 and right is 1. The number is also the sign of the label's angle, so both sides
   * share one formula.
   */
  side: -1 | 1;
  icon: IconName;
  word: string;
  tint: string;
}

/** One half of the ring around the send disc, with its label. */
function Zone({ disc, side, icon, word, tint }: ZoneProps) {
  // Each half is a box that cuts a full circle down to its own side. Positions inside count from
  // the box, hence disc.cx - left: with a centre of 200 the right box starts at 206 and the
  // circle's centre lies at -6 in it. Both boxes are disc.cx - RING_GAP wide, so the right one
  // ends at twice disc.cx, which is the window's edge only if the disc is centred.
  const left = side < 0 ? 0 : disc.cx + RING_GAP;
  // Math.sin and Math.cos take radians: 14 degrees is about 0.244, and negative on the left.
  const angle = (side * LABEL_DEGREES * Math.PI) / 180;
  // Halfway through the ring's thickness. A disc radius of 200 gives 200 + 56 = 256, which puts
  // the label's point about 62 to the side of the centre and 248 above it.
  const reach = disc.radius + RING_WIDTH / 2;
  const labelPlace = {
    left: disc.cx - left + reach * Math.sin(angle) - LABEL_WIDTH / 2,
    top: disc.cy - reach * Math.cos(angle) - 22,
    transform: [{ rotate: `${side * LABEL_DEGREES}deg` }],
  };
  return (
    <View style={[styles.half, { left, width: disc.cx - RING_GAP }]}>
      <View style={[circle(disc.cx - left, disc.cy, disc.radius + RING_WIDTH), { backgroundColor: tint }]} />
      <View style={[styles.label, labelPlace]}>
        <Icon name={icon} size={22} color={colors.white} />
        <Text style={styles.word}>{word}</Text>
      </View>
    </View>
  );
}

/** The newest level is the rightmost bar. */
function Waveform({ levels }: { levels: number[] }) {
  // Negative positions count from the end of the list, so the last bar reads -1. While there are
  // fewer levels than bars, the bars on the left find nothing and stay at their least height of 4.
  // A level of 0.5 gives 19, and 1 gives 34, the full height of the row.
  return (
    <View style={styles.waveform}>
      {Array.from({ length: WAVEFORM_BARS }, (_, bar) => (
        <View key={bar} style={[styles.bar, { height: 4 + 30 * (levels.at(bar - WAVEFORM_BARS) ?? 0) }]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    overflow: 'hidden',
    backgroundColor: withAlpha(colors.black, 0.45),
    pointerEvents: 'none',
    userSelect: 'none',
  },
  half: { position: 'absolute', top: 0, bottom: 0, overflow: 'hidden' },
  label: { position: 'absolute', width: LABEL_WIDTH, alignItems: 'center', gap: 2 },
  word: { ...textStyles.subtitle, color: colors.white },
  disc: { alignItems: 'center', paddingTop: spacing.xl, backgroundColor: colors.bg },
  caption: textStyles.subtitle,
  column: {
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: spacing.lg,
    paddingHorizontal: spacing.xxxl,
  },
  card: { maxWidth: 480, padding: spacing.lg, borderRadius: radius.lg, backgroundColor: colors.surface },
  heard: { fontSize: font.size.lg, lineHeight: 24, color: colors.ink },
  listening: { color: colors.inkTertiary },
  bubble: {
    alignItems: 'center',
    paddingHorizontal: spacing.xl,
    paddingVertical: spacing.lg,
    borderRadius: radius.lg,
  },
  tail: {
    position: 'absolute',
    bottom: -5,
    width: 14,
    height: 14,
    borderRadius: 2,
    transform: [{ rotate: '45deg' }],
  },
  waveform: { flexDirection: 'row', alignItems: 'center', gap: 3, height: 34 },
  bar: { width: 3, borderRadius: 1.5, backgroundColor: colors.ink, opacity: 0.7 },
  clock: { ...textStyles.body, fontVariant: ['tabular-nums'], color: colors.white },
  warning: { color: TINT.warning },
});

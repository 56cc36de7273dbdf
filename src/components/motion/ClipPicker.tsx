/*
 * Previews a video and lets the user drag two handles along a track to choose the part to analyse.
 * `start` and `end` are milliseconds held by the parent: a drag turns the finger's place into a
 * time, moves a handle by the clip rules and reports both ends through `onChange`. The player
 * counts in seconds, hence the factor of 1000 in each exchange with it. A preview begins at
 * `start` and goes back there once it reaches `end`.
 */
import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, View, type GestureResponderEvent } from 'react-native';

import { colors, radius, spacing, textStyles } from '@/components/ui';
import { useVideoPlayer } from '@/lib/device/useVideoPlayer';
import { VideoSurface } from '@/lib/device/video';
import { clockText, lengthText, moveHandle, timeAt, type Clip, type ClipBounds } from '@/lib/motion/clip';

import { PlayBadge } from './PlayBadge';
import { prose } from './Remark';

interface ClipPickerProps extends Clip, ClipBounds {
  uri: string;
  onChange: (start: number, end: number) => void;
}

const HANDLE_WIDTH = 28;
/** At either end, half of a handle is outside the track, and must react to the finger there too. */
const OVERHANG = HANDLE_WIDTH / 2;

export function ClipPicker({ uri, durationMs, maxClipMs, start, end, onChange }: ClipPickerProps) {
  const player = useVideoPlayer(uri, { muted: true, positionEveryMs: 100 });
  const [playing, setPlaying] = useState(false);
  const [unplayable, setUnplayable] = useState(false);
  const [trackWidth, setTrackWidth] = useState(0);
  // A ref rather than state, since only `drag` reads it and nothing on screen depends on it.
  const trackLeft = useRef(0);

  // These effects return what `on` returns, so React runs it as the cleanup before subscribing
  // again. Without a player nothing is subscribed.
  useEffect(() => player?.on('playing', setPlaying), [player]);
  useEffect(() => player?.on('status', (status) => setUnplayable(status === 'error')), [player]);
  useEffect(
    () =>
      player?.on('position', (seconds) => {
        // With a clip from 2000 to 5000, a position of 4.9 s is 4900 and playback goes on; at 5 s
        // the player pauses and returns to 2 s. The effect depends on both ends, or it would
        // compare with old ones after a drag.
        if (seconds * 1000 < end) return;
        player.pause();
        player.seek(start / 1000);
      }),
    [player, start, end],
  );

  function togglePreview() {
    if (playing) return player?.pause();
    player?.seek(start / 1000);
    player?.play();
  }

  // Further moves are measured on the page, since a finger that has left the track reports its place in whatever it is
  // over.
  function grab({ nativeEvent }: GestureResponderEvent) {
    // `locationX` counts from the left edge of the touch area, which begins one overhang before
    // the track. For a touch at 100 on the page and 44 inside the area, the area begins at 56 and
    // the track at 70.
    trackLeft.current = nativeEvent.pageX - nativeEvent.locationX + OVERHANG;
    player?.pause();
  }

  function drag({ nativeEvent }: GestureResponderEvent) {
    // A move for which no time comes back is dropped. Otherwise the picture follows the handle
    // that moved, so the user sees the frame being chosen.
    const time = timeAt(nativeEvent.pageX - trackLeft.current, trackWidth, durationMs);
    if (time === null) return;
    const next = moveHandle({ start, end }, time, { durationMs, maxClipMs });
    onChange(next.start, next.end);
    player?.seek(next.moved / 1000);
  }

  // On a track 300 wide, 2500 of 10000 ms lies at 75, and its handle starts at 61 to be centred
  // there. An unknown duration of 0 gives 0 instead of dividing by it, and a time past the end
  // stays at the right edge.
  const offsetOf = (ms: number) => (durationMs > 0 ? Math.min(1, ms / durationMs) * trackWidth : 0);

  // Refusing termination keeps a surrounding scroll view from taking over a drag that has begun.
  return (
    <View style={styles.picker}>
      <Pressable
        role="button"
        aria-label={playing ? '暂停预览' : '预览'}
        disabled={unplayable}
        onPress={togglePreview}
        style={styles.stage}
      >
        {player && <VideoSurface player={player} style={StyleSheet.absoluteFill} />}
        {unplayable && <Text style={styles.unplayable}>无法预览，这个文件可能不是视频</Text>}
        {!unplayable && !playing && <PlayBadge />}
      </Pressable>
      <Text style={prose.hint}>点画面预览，确认是这段视频；拖两端只分析中间这一截</Text>
      <View
        aria-label="分析区间"
        onStartShouldSetResponder={() => true}
        onResponderTerminationRequest={() => false}
        onResponderGrant={grab}
        onResponderMove={drag}
        style={styles.reach}
      >
        <View onLayout={({ nativeEvent }) => setTrackWidth(nativeEvent.layout.width)} style={styles.track}>
          <View style={[styles.band, { left: offsetOf(start), width: offsetOf(end) - offsetOf(start) }]} />
          {[start, end].map((ms, n) => (
            <View key={n} style={[styles.handle, { left: offsetOf(ms) - OVERHANG }]}>
              <View style={styles.grip} />
            </View>
          ))}
        </View>
      </View>
      <View style={styles.times}>
        <Text style={styles.time}>{clockText(start)}</Text>
        <Text style={[styles.time, textStyles.link]}>{lengthText({ start, end }, maxClipMs)}</Text>
        <Text style={styles.time}>{clockText(end)}</Text>
      </View>
    </View>
  );
}

// A browser would otherwise scroll the page under a finger that does not stay level.
const DRAGS_ONLY = { touchAction: 'none', cursor: 'pointer' } as const;

/**
 * `reach` widens the touch area with a negative margin and gives the same amount back as padding,
 * so the track keeps its width. The track takes no touches itself, which leaves `reach` as the
 * element that `locationX` is measured from.
 */
const styles = StyleSheet.create({
  picker: { gap: spacing.sm, userSelect: 'none' },
  stage: {
    height: 220,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radius.md,
    backgroundColor: colors.black,
  },
  unplayable: { ...textStyles.detail, color: colors.white },
  reach: { ...DRAGS_ONLY, marginHorizontal: -OVERHANG, paddingHorizontal: OVERHANG },
  track: { height: 34, borderRadius: radius.sm, backgroundColor: colors.bg, pointerEvents: 'none' },
  band: { position: 'absolute', height: '100%', backgroundColor: colors.primarySoft },
  handle: {
    position: 'absolute',
    width: HANDLE_WIDTH,
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
  },
  grip: { width: 6, height: 26, borderRadius: 3, backgroundColor: colors.primary },
  times: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  time: { ...textStyles.captionMuted, fontVariant: ['tabular-nums'] },
});

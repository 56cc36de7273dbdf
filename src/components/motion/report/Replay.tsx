import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { colors, textStyles } from '@/components/ui';
import { useVideoPlayer } from '@/lib/device/useVideoPlayer';
import { VideoSurface } from '@/lib/device/video';
import { useShownEffect } from '@/lib/load/useShownEffect';

export interface ReplayProps {
  uri: string;
  startMs: number;
  /** 0 plays to the end. */
  endMs: number;
}

/** Plays the analysed part of the video as soon as it is mounted. */
export function Replay({ uri, startMs, endMs }: ReplayProps) {
  const player = useVideoPlayer(uri, { positionEveryMs: 100 });
  const [failed, setFailed] = useState(false);

  useEffect(() => {
    player?.seek(Math.max(0, startMs) / 1000);
    player?.play();
    return player?.on('status', (status) => setFailed(status === 'error'));
  }, [player, startMs]);

  useEffect(
    () =>
      player?.on('position', (seconds) => {
        if (endMs > 0 && seconds * 1000 >= endMs) player.pause();
      }),
    [player, endMs],
  );

  // Paused when another screen is opened, where it would still be heard.
  useShownEffect(useCallback(() => () => player?.pause(), [player]));

  if (failed) return <Text style={styles.failed}>视频暂时无法播放</Text>;
  return player && <VideoSurface controls player={player} style={StyleSheet.absoluteFill} />;
}

const styles = StyleSheet.create({
  failed: { ...textStyles.detail, margin: 'auto', color: colors.white },
});

/*
 * Draws one page of the feed in layers, from back to front: the video under its poster, a notice
 * if it failed, an area for taps that pause or play, a dark shade, and then the back button,
 * caption and actions. Which player the page has and whether it is paused is decided by the
 * parent. The only state here is in the stage, which remembers the player that has drawn a frame,
 * so that the poster can give way.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { RoundBackButton } from '@/components/community/RoundBackButton';
import { colors, Icon, Picture, radius, spacing, textStyles, withAlpha } from '@/components/ui';
import type { CommunityPost } from '@/lib/community/types';
import { VideoSurface } from '@/lib/device/video';
import type { VideoPlayer } from '@/lib/device/video.types';

import { VideoActions, type VideoHandlers } from './VideoActions';
import { VideoCaption } from './VideoCaption';

/**
 * One colour for each of the three locations of the gradient: clear at its top, 0.35 black at 55
 * percent of the way down, and 0.72 at the bottom, behind the white caption. The two lists must
 * stay equally long.
 */
const SHADE = ['transparent', withAlpha(colors.black, 0.35), withAlpha(colors.black, 0.72)] as const;

interface VideoItemProps extends VideoHandlers {
  post: CommunityPost;
  /** Only the page in view and its neighbours have one. */
  player?: VideoPlayer;
  /**
   * Brings up the notice and keeps the play sign away, which would otherwise lie over it.
   */
  failed: boolean;
  /**
   * Pages out of view are drawn ahead but hidden from screen readers, and they show no play sign.
   */
  isActive: boolean;
  paused: boolean;
  /**
   * What the insets and the lower margin leave of this is the room for the actions. A height of
   * 800 with insets of 50 and 34 leaves 800 - 50 - 34 - 30 = 686.
   */
  height: number;
  topInset: number;
  bottomInset: number;
  onBack: () => void;
  onTogglePlay: () => void;
}

export function VideoItem(props: VideoItemProps) {
  // Whatever is not named here ends up in handlers and is spread onto the actions, so a new prop
  // meant for the page itself has to be added to this list.
  const {
    post,
    player,
    failed,
    isActive,
    paused,
    height,
    topInset,
    bottomInset,
    onBack,
    onTogglePlay,
    ...handlers
  } = props;
  return (
    <View role="article" aria-label={post.title} aria-hidden={!isActive} style={{ height }}>
      <Stage player={player} poster={post.coverImage} />
      {failed && (
        <View role="alert" style={styles.failure}>
          <Icon name="cloud-offline-outline" size={36} color={colors.white} />
          <Text style={styles.failureTitle}>这条视频暂时播放不了</Text>
          <Text style={styles.failureHint}>上滑看下一条</Text>
        </View>
      )}
      <Pressable
        role="button"
        aria-label={paused ? '播放' : '暂停'}
        onPress={() => onTogglePlay()}
        style={styles.tapArea}
      >
        {isActive && paused && !failed && (
          <View style={styles.playSign}>
            <Icon name="play" size={40} color={colors.white} />
          </View>
        )}
      </Pressable>
      <LinearGradient colors={SHADE} locations={[0, 0.55, 1]} style={styles.shade} />
      <RoundBackButton topInset={topInset} onPress={onBack} />
      <VideoCaption post={post} bottom={bottomInset + 18} />
      <VideoActions
        post={post}
        bottom={bottomInset + 30}
        room={height - topInset - bottomInset - 30}
        {...handlers}
      />
    </View>
  );
}

/** The poster covers the picture until this video has drawn, since a reused player still shows another post's. */
function Stage({ player, poster }: { player?: VideoPlayer; poster: string }) {
  // Holds the player and not just a flag, so that a frame from an earlier player is not taken for
  // one from the present player.
  const [drawnBy, setDrawnBy] = useState<VideoPlayer>();
  // The page has lost its player or been given another one, so the poster comes back within the
  // same render. After that drawnBy is undefined and the check no longer applies.
  if (drawnBy && drawnBy !== player) setDrawnBy(undefined);
  // A pooled player can change its video while staying the same object, which the comparison above
  // cannot notice. The value returned by on serves as the clean-up of the effect.
  useEffect(() => player?.on('source', () => setDrawnBy(undefined)), [player]);

  return (
    <>
      {player && (
        <VideoSurface
          player={player}
          onFirstFrame={() => setDrawnBy(player)}
          style={StyleSheet.absoluteFill}
        />
      )}
      {!!poster && (
        <Picture uri={poster} contentFit="contain" style={[styles.poster, !!drawnBy && styles.gone]} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  poster: { position: 'absolute', inset: 0, backgroundColor: colors.black },
  gone: { opacity: 0 },
  failure: {
    position: 'absolute',
    top: '42%',
    alignSelf: 'center',
    alignItems: 'center',
    gap: spacing.xs,
    padding: spacing.lg,
    borderRadius: radius.lg,
    backgroundColor: withAlpha(colors.black, 0.6),
  },
  failureTitle: { ...textStyles.subtitle, color: colors.white },
  failureHint: { ...textStyles.detail, color: withAlpha(colors.white, 0.75) },
  tapArea: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  playSign: {
    width: 84,
    height: 84,
    alignItems: 'center',
    justifyContent: 'center',
    paddingLeft: 5,
    borderRadius: radius.pill,
    backgroundColor: withAlpha(colors.black, 0.4),
  },
  shade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: '42%', pointerEvents: 'none' },
});

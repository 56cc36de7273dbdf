/*
 * Lays out a draft's pictures or its video as a grid of square tiles, with a tile for adding more
 * and, for a video, a row for choosing its cover. The component keeps no copy of the media: each
 * pick or removal becomes a partial draft handed to onChange, and the grid shows the result once
 * the parent passes new props. Picking is asynchronous and goes through one helper, while removal
 * reports at once.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, Picture, radius, RemoveBadge, showAlert, spacing, textStyles } from '@/components/ui';
import { pickCover, pickImages, pickVideo } from '@/lib/community/drafts/picking';
import { isVideoNote, NO_COVER, NOTE_LIMITS } from '@/lib/community/drafts/rules';
import type { DraftMediaItem, PostDraft } from '@/lib/community/drafts/types';
import { useVideoPlayer } from '@/lib/device/useVideoPlayer';
import { VideoSurface } from '@/lib/device/video';

interface MediaGridProps extends Pick<PostDraft, 'media' | 'videoCover'> {
  onChange: (changes: Partial<PostDraft>) => void;
}

/**
 * A video note gets no add tile, and a picture note loses it as soon as NOTE_LIMITS.images is
 * reached. With a video present the cover row appears instead, whether or not a cover has been
 * picked.
 */
export function MediaGrid({ media, videoCover, onChange }: MediaGridProps) {
  const isVideo = isVideoNote(media);
  const addLabel = media.length === 0 ? '图片/视频' : '添加';

  // A picker that resolves to null changes nothing, so the draft stays as it was. Otherwise the
  // result goes to onChange unaltered, which lets images, videos and covers share this path.
  async function take(picking: Promise<Partial<PostDraft> | null>) {
    const changes = await picking;
    if (changes) onChange(changes);
  }

  // Only an empty draft offers the choice between pictures and a video. Once there is media, which
  // here must be pictures because the tile is hidden for a video, the image picker opens directly
  // and receives the current list.
  function add() {
    if (media.length > 0) return void take(pickImages(media));
    void showAlert('添加内容', '', [
      { text: '选择图片', onPress: () => take(pickImages(media)) },
      { text: '选择视频', onPress: () => take(pickVideo()) },
      { text: '取消', style: 'cancel' },
    ]);
  }

  // Compares by object identity, not by uri, so two entries with the same uri can be removed one
  // by one. Removing the video also spreads NO_COVER into the same change, so that no cover
  // outlives its video; for a picture the spread of false adds nothing.
  const remove = (item: DraftMediaItem) =>
    onChange({ media: media.filter((other) => other !== item), ...(item.type === 'video' && NO_COVER) });

  // The key joins position and uri, since a uri alone could occur twice. Removing the first of two
  // tiles turns the key "1 b" into "0 b", so the later tile is mounted anew.
  return (
    <>
      <View style={styles.grid}>
        {media.map((item, at) => (
          <View key={`${at} ${item.uri}`} style={styles.cell}>
            <View style={styles.tile}>
              {item.type === 'video' ? (
                <VideoStill uri={item.uri} />
              ) : (
                <Picture uri={item.uri} alt={`图片 ${at + 1}`} style={StyleSheet.absoluteFill} />
              )}
              <RemoveBadge label={isVideo ? '移除视频' : `移除图片 ${at + 1}`} onPress={() => remove(item)} />
            </View>
          </View>
        ))}
        {!isVideo && media.length < NOTE_LIMITS.images && (
          <View style={styles.cell}>
            <Pressable role="button" aria-label={addLabel} onPress={add} style={styles.tile}>
              <Icon name="add" size={30} color={colors.inkTertiary} />
              <Text style={textStyles.captionFaint}>{addLabel}</Text>
            </Pressable>
          </View>
        )}
      </View>

      {isVideo && (
        <Pressable role="button" onPress={() => take(pickCover())} style={styles.coverRow}>
          <View style={styles.cover}>
            {videoCover ? (
              <Picture uri={videoCover} style={StyleSheet.absoluteFill} />
            ) : (
              <Icon name="image-outline" size={20} color={colors.inkTertiary} />
            )}
          </View>
          <View style={styles.coverTexts}>
            <Text style={textStyles.subtitle}>视频封面</Text>
            <Text style={textStyles.captionFaint}>
              {videoCover ? '已选择自定义封面' : '不选则发布后自动生成'}
            </Text>
          </View>
          <Text style={textStyles.link}>{videoCover ? '更换' : '选择'}</Text>
        </Pressable>
      )}
    </>
  );
}

/**
 * Until the hook returns a player, only the dark ground and the play icon show. The icon comes
 * after the surface so that it lies on top of the picture.
 */
function VideoStill({ uri }: { uri: string }) {
  const player = useVideoPlayer(uri, { muted: true });
  return (
    <View role="img" aria-label="视频" style={styles.still}>
      {player && <VideoSurface player={player} style={StyleSheet.absoluteFill} />}
      <Icon name="play-circle" size={34} color={colors.white} />
    </View>
  );
}

/**
 * Without `as const` the values would widen to string, which the style types refuse when this is
 * spread into them.
 */
const CENTRED = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * The grid's negative margin cancels the padding of the outer cells, so the tiles line up with the
 * content around them while keeping twice spacing.xs between each other.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -spacing.xs },
  cell: { width: '33.33%', maxWidth: 136, padding: spacing.xs },
  tile: {
    ...CENTRED,
    aspectRatio: 1,
    overflow: 'hidden',
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  still: { ...CENTRED, position: 'absolute', inset: 0, backgroundColor: colors.ink },
  coverRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  cover: {
    ...CENTRED,
    width: 52,
    height: 52,
    overflow: 'hidden',
    borderRadius: radius.sm,
    backgroundColor: colors.surfaceAlt,
  },
  coverTexts: { flex: 1, gap: 2 },
});

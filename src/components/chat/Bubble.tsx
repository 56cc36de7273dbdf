/*
 * Draws one chat message as a row: the user's own on the right, the other side's on the left
 * behind an avatar. The kind of the message picks the body, and a notice leaves early as a plain
 * centred line. Long presses, photo presses and avatar presses are handed up to the parent, while
 * a voice note plays and folds its transcript right here. Photo ratios, playback, played marks and
 * transcripts come from shared state outside the props, so a bubble can change on its own although
 * it is memoised.
 */
import { memo, useSyncExternalStore } from 'react';
import {
  Image,
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
  type GestureResponderEvent,
} from 'react-native';

import { Avatar, colors, Icon, Picture, radius, spacing, textStyles } from '@/components/ui';
import { rememberPhotoSize, usePhotoRatios } from '@/lib/chat/photoRatios';
import { kindOf, mediaOf, noticeText, photoFrame, voiceBarWidth, voiceSeconds } from '@/lib/chat/rules';
import { stickerForUrl } from '@/lib/chat/stickers';
import type { ChatMessage } from '@/lib/chat/types';
import { foldTranscript, markPlayed, useVoiceNotes } from '@/lib/chat/voiceNotes';
import { playingVoiceId, subscribeVoice, toggleVoice } from '@/lib/voice/player';

/**
 * Shorter than React Native's default of 500 ms. The voice bar uses it too, so the hold feels the
 * same on every kind of message.
 */
const LONG_PRESS_MS = 280;

/**
 * The bubble is memoised and compares its props by identity. A parent that makes these functions
 * anew on each render has every bubble drawn again.
 */
export interface BubbleHandlers {
  /** Absent where the other side has no page. */
  onAvatar?: () => void;
  /**
   * The touch goes along with the message because it tells where the press was, which a menu needs
   * in order to stand there.
   */
  onLongPress: (message: ChatMessage, touch: GestureResponderEvent) => void;
  onImagePress: (uri: string) => void;
}

interface BubbleProps extends BubbleHandlers {
  m: ChatMessage;
  /** Lends its initial to an avatar without a picture. */
  peerName: string;
  quoted: string;
}

/** A message that comes or goes has the list ask for all the others again, which are the same. */
export const Bubble = memo(function Bubble(props: BubbleProps) {
  const { m, peerName, quoted, onAvatar, onLongPress, onImagePress } = props;
  const kind = kindOf(m);
  // A notice has no avatar, no quote and no long press. Leaving here is allowed because this
  // component calls no hooks; a hook added further down would break React's rule that the same
  // hooks run on every render.
  if (kind === 'notice') return <Text style={styles.notice}>{noticeText(m)}</Text>;

  const media = mediaOf(m);
  // Looked up for every kind but read only for a sticker, where a missing result leaves the image
  // without a source.
  const sticker = stickerForUrl(media);
  // Spread into the text, sticker and photo pressables. A voice note takes only the handler from
  // it and sets the delay itself.
  const holdable = {
    delayLongPress: LONG_PRESS_MS,
    onLongPress: (touch: GestureResponderEvent) => onLongPress(m, touch),
  };
  const avatar = <Avatar uri={m.senderAvatar} name={peerName} size={34} />;

  // The group is labelled with the speaker, since side and colour alone tell a screen reader
  // nothing. The user's own messages get no avatar.
  return (
    <View
      role="group"
      aria-label={m.isMine ? '我' : peerName}
      style={[styles.row, m.isMine && styles.rowMine]}
    >
      {!m.isMine &&
        (onAvatar ? (
          <Pressable role="button" aria-label={`${peerName}的主页`} onPress={onAvatar}>
            {avatar}
          </Pressable>
        ) : (
          avatar
        ))}
      <View style={[styles.column, m.isMine && styles.columnMine]}>
        {kind === 'text' && (
          <Pressable {...holdable} style={[styles.bubble, m.isMine ? styles.mine : styles.theirs]}>
            <Text style={[styles.text, m.isMine && styles.textMine]}>{m.content}</Text>
          </Pressable>
        )}
        {quoted !== '' && (
          <View style={styles.quoted}>
            <Text numberOfLines={2} style={textStyles.captionMuted}>
              {quoted}
            </Text>
          </View>
        )}
        {kind === 'sticker' && (
          <Pressable {...holdable} role="img" aria-label={`表情：${sticker?.name}`}>
            <Image source={sticker?.asset} resizeMode="contain" style={styles.sticker} />
          </Pressable>
        )}
        {kind === 'photo' && (
          <Pressable {...holdable} role="button" aria-label="查看图片" onPress={() => onImagePress(media)}>
            <ChatImage uri={media} />
          </Pressable>
        )}
        {kind === 'voice' && <Voice m={m} onLongPress={holdable.onLongPress} />}
      </View>
    </View>
  );
});

/**
 * The frame is first worked out without a ratio, as the size of a photo is known only once it has
 * loaded. The load then records the size under the same uri the ratio is read by, and the frame is
 * worked out again from the real proportions.
 */
function ChatImage({ uri }: { uri: string }) {
  const { width } = useWindowDimensions();
  const ratio = usePhotoRatios((ratios) => ratios[uri]);
  return (
    <Picture
      uri={uri}
      transition={120}
      onLoad={({ source }) => rememberPhotoSize(uri, source)}
      style={[styles.photo, photoFrame(width, ratio)]}
    />
  );
}

/**
 * Two things sit here under one fragment: the bar that plays the note, and below it the
 * transcript, which appears once there is one that is not folded. Pressing the transcript folds
 * it; unfolding is an action of the message menu.
 */
function Voice({ m, onLongPress }: { m: ChatMessage; onLongPress: (touch: GestureResponderEvent) => void }) {
  // The snapshot is a yes or no rather than the id. When playback moves from note A to note B, A
  // turns false and B turns true, and those two render again; for the others the answer stays
  // false and React leaves them alone.
  const playing = useSyncExternalStore(subscribeVoice, () => playingVoiceId() === m.id);
  // The user's own notes never get the dot, whatever the list of played ids holds.
  const unplayed = useVoiceNotes(({ playedIds }) => !m.isMine && !playedIds.includes(m.id));
  // Transcripts are filed under the media address, not the message id. The message menu reads them
  // by the same key, so both must change together.
  const transcript = useVoiceNotes(({ transcripts }) => transcripts[mediaOf(m)]);
  const seconds = voiceSeconds(m);

  // The note counts as played from the press, not from the end of playback, so the dot goes at
  // once. The press that stops a note comes through here as well.
  function play() {
    markPlayed(m.id);
    void toggleVoice(m.id, mediaOf(m));
  }

  return (
    <>
      <View style={styles.voiceLine}>
        <Pressable
          role="button"
          aria-label={`${playing ? '停止' : '播放'}语音，${seconds} 秒`}
          delayLongPress={LONG_PRESS_MS}
          onLongPress={onLongPress}
          onPress={play}
          style={[
            styles.bubble,
            styles.voice,
            m.isMine ? [styles.mine, styles.voiceMine] : styles.theirs,
            { width: voiceBarWidth(seconds) },
          ]}
        >
          <Icon
            name={playing ? 'volume-high' : 'volume-low-outline'}
            size={18}
            color={m.isMine ? colors.white : playing ? colors.primary : colors.ink}
            style={m.isMine && styles.mirrored}
          />
          <Text style={[styles.text, m.isMine && styles.textMine]}>{seconds}″</Text>
        </Pressable>
        {unplayed && <View role="img" aria-label="未播放" style={styles.dot} />}
      </View>
      {transcript && !transcript.collapsed && (
        <Pressable role="button" onPress={() => foldTranscript(m, true)} style={styles.transcript}>
          {transcript.loading ? (
            <Text style={textStyles.detailFaint}>转文字中…</Text>
          ) : (
            <>
              <Text style={styles.text}>{transcript.text}</Text>
              <View style={styles.fold}>
                <Icon name="chevron-up" size={12} color={colors.inkTertiary} />
                <Text style={textStyles.microFaint}>收起</Text>
              </View>
            </>
          )}
        </Pressable>
      )}
    </>
  );
}

/**
 * The column takes at most 76% of the row, and a bubble at most the whole column: in a row 300
 * wide that is 228. Stickers and photos ignore pointer events so that touches reach the pressable
 * around them. The user's own voice bar runs in reverse, and its icon is mirrored so that the
 * sound waves still point towards the seconds.
 */
const styles = StyleSheet.create({
  notice: { ...textStyles.captionFaint, paddingVertical: spacing.sm, textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.sm, paddingVertical: 6 },
  rowMine: { justifyContent: 'flex-end' },
  column: { maxWidth: '76%', alignItems: 'flex-start', gap: spacing.xs },
  columnMine: { alignItems: 'flex-end' },
  bubble: { maxWidth: '100%', paddingHorizontal: spacing.md, paddingVertical: 9, borderRadius: radius.lg },
  mine: { borderTopRightRadius: 4, backgroundColor: colors.primary },
  theirs: { borderTopLeftRadius: 4, backgroundColor: colors.surface },
  // Its padding is no part of the text: there, the browser would show the top of a third line.
  quoted: {
    maxWidth: '100%',
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  // A long press opens the menu, and must not begin a selection as well.
  text: { ...textStyles.body, lineHeight: 22, userSelect: 'none' },
  textMine: { color: colors.white },
  sticker: { width: 104, height: 104, pointerEvents: 'none' },
  photo: { borderRadius: radius.md, pointerEvents: 'none' },
  voiceLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  voice: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs, paddingHorizontal: 10 },
  voiceMine: { flexDirection: 'row-reverse' },
  mirrored: { transform: [{ scaleX: -1 }] },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.accent },
  transcript: {
    maxWidth: '100%',
    gap: 2,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  fold: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-end', gap: 2 },
});

/*
 * Lays out one review: avatar, name and stars, then text, thumbnails and date, each of these three
 * left out when empty. The row keeps no state. A tapped thumbnail goes up through onView, and the
 * parent decides how to show the pictures.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Avatar, colors, Picture, radius, RatingStars, spacing, textStyles } from '@/components/ui';
import { wholeStars } from '@/lib/venue/rules';
import type { StadiumReview } from '@/lib/venue/types';

/**
 * Limits the thumbnails only. With five images three are drawn, but a tap on the second passes all
 * five with index 1, so the viewer can reach the rest. The index fits the full list because the
 * slice starts at its beginning.
 */
const THUMBNAILS = 3;

export interface ViewedPictures {
  urls: string[];
  index: number;
}

interface ReviewRowProps {
  review: StadiumReview;
  /** Whether a thin line separates it from the row above. */
  divided: boolean;
  onView: (pictures: ViewedPictures) => void;
}

export function ReviewRow({ review, divided, onView }: ReviewRowProps) {
  const { avatar, nickname, score, content, images, date } = review;
  return (
    <View role="article" style={[styles.row, divided && styles.divided]}>
      <Avatar uri={avatar} name={nickname} size={36} />
      <View style={styles.body}>
        <View style={styles.head}>
          <Text numberOfLines={1} style={textStyles.label}>
            {nickname}
          </Text>
          <RatingStars score={wholeStars(score)} size={10} />
        </View>
        {!!content && <Text style={styles.content}>{content}</Text>}
        {images.length > 0 && (
          <View style={styles.thumbnails}>
            {images.slice(0, THUMBNAILS).map((uri, index) => (
              <Pressable
                key={index}
                role="button"
                aria-label={`查看第 ${index + 1} 张图片`}
                onPress={() => onView({ urls: images, index })}
                style={styles.thumbnail}
              >
                <Picture uri={uri} style={StyleSheet.absoluteFill} />
              </Pressable>
            ))}
          </View>
        )}
        {!!date && <Text style={textStyles.microFaint}>{date.slice(0, 10)}</Text>}
      </View>
    </View>
  );
}

/**
 * A thumbnail is 92 wide at most, so three with two gaps of 6 need 288. On less space flexShrink
 * narrows them, and aspectRatio keeps them square.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, paddingVertical: 14 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  body: { flex: 1, gap: spacing.sm },
  head: { gap: spacing.xs },
  content: { fontSize: 14, lineHeight: 21, color: colors.ink },
  thumbnails: { flexDirection: 'row', gap: 6 },
  thumbnail: { width: 92, flexShrink: 1, aspectRatio: 1, borderRadius: radius.sm, overflow: 'hidden' },
});

/*
 * Lays the words of a post over the lower left of a video. The content is first split into plain
 * words and share pages: the words go to a text that folds to two lines, the pages to the links
 * below it. A title, text or place that is empty takes no room. Author, title and place take no
 * touches, and the block itself passes them on, so a tap there reaches what lies behind.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { PostLinks } from '@/components/community/PostLinks';
import { colors, Icon, spacing, textStyles, withAlpha } from '@/components/ui';
import type { CommunityPost } from '@/lib/community/types';
import { splitSharePages } from '@/lib/startup/linkRules';

/**
 * Line height of the folded text, and the measure for telling whether a line is hidden.
 */
const LINE = 20;
const SOFT_WHITE = withAlpha(colors.white, 0.8);

export function VideoCaption({ post, bottom }: { post: CommunityPost; bottom: number }) {
  const { words, pages } = splitSharePages(post.content);
  return (
    <View style={[styles.block, { bottom }]}>
      <Text style={styles.author}>{`@${post.authorName}`}</Text>
      {!!post.title && (
        <Text numberOfLines={2} style={styles.title}>
          {post.title}
        </Text>
      )}
      {!!words && <FoldedText text={words} />}
      <PostLinks pages={pages} color={colors.white} />
      {!!post.locationName && (
        <View style={styles.place}>
          <Icon name="location" size={13} color={SOFT_WHITE} />
          <Text numberOfLines={1} style={styles.placeName}>
            {post.locationName}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * The same text is laid out twice: the visible copy gives the folded height, and an unseen copy
 * without a line limit gives the whole one. The folded height is noted only while the text is
 * folded. Once expanded, both copies are equally tall, and noting that would make isLong false and
 * take the hint and the way to fold away.
 */
function FoldedText({ text }: { text: string }) {
  // These start values keep isLong false until both copies have been measured, whichever reports
  // first.
  const [heights, setHeights] = useState({ whole: 0, folded: Infinity });
  const [expanded, setExpanded] = useState(false);
  // Half a line of slack keeps small differences in measuring from counting as a hidden line. Five
  // lines against two give 100 > 40 + 10, so the text is long; two lines give 40 > 50, so it is
  // not.
  const isLong = heights.whole > heights.folded + LINE / 2;
  // Builds on the held state, since both layouts can report before the next render and neither may
  // wipe out the other's height.
  const note = (which: keyof typeof heights, height: number) =>
    setHeights((held) => ({ ...held, [which]: height }));

  return (
    <Pressable
      role={isLong ? 'button' : undefined}
      onPress={() => isLong && setExpanded(!expanded)}
      style={styles.folded}
    >
      <Text
        numberOfLines={expanded ? undefined : 2}
        onLayout={(event) => !expanded && note('folded', event.nativeEvent.layout.height)}
        style={styles.content}
      >
        {text}
      </Text>
      {isLong && <Text style={styles.hint}>{expanded ? '收起' : '展开'}</Text>}
      <View aria-hidden style={styles.unseen}>
        <Text onLayout={(event) => note('whole', event.nativeEvent.layout.height)} style={styles.content}>
          {text}
        </Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  block: { position: 'absolute', left: 14, right: 84, maxWidth: 560, gap: 6, pointerEvents: 'box-none' },
  author: { ...textStyles.heading, color: colors.white, pointerEvents: 'none' },
  title: { ...textStyles.subtitle, color: colors.white, pointerEvents: 'none' },
  folded: { overflow: 'hidden' },
  content: { ...textStyles.detail, lineHeight: LINE, color: colors.white },
  hint: { ...textStyles.label, marginTop: 2, color: SOFT_WHITE },
  unseen: { position: 'absolute', top: 0, left: 0, right: 0, opacity: 0, pointerEvents: 'none' },
  place: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs, pointerEvents: 'none' },
  placeName: { ...textStyles.caption, flexShrink: 1, color: SOFT_WHITE },
});

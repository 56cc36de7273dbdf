import { StyleSheet, Text, View } from 'react-native';

import { colors, font, Icon, radius, spacing, textStyles } from '@/components/ui';
import type { CommunityPost } from '@/lib/community/types';
import { splitSharePages } from '@/lib/startup/linkRules';

import { PostLinks } from './PostLinks';

/** What a post says, and the divider before its comments. */
export function PostText({ post }: { post: CommunityPost }) {
  const { words, pages } = splitSharePages(post.content);
  return (
    <View style={styles.block}>
      {!!post.title && (
        <Text role="heading" style={styles.title}>
          {post.title}
        </Text>
      )}
      {!!words && <Text style={styles.content}>{words}</Text>}
      <PostLinks pages={pages} color={colors.primary} />
      {post.topics.length > 0 && (
        <View style={styles.topics}>
          {post.topics.map((topic, at) => (
            <Text key={at} style={styles.topic}>{`#${topic}`}</Text>
          ))}
        </View>
      )}
      {!!post.locationName && (
        <View style={styles.place}>
          <Icon name="location" size={13} color={colors.inkSecondary} />
          <Text numberOfLines={1} style={styles.placeName}>
            {post.locationName}
          </Text>
        </View>
      )}
      {!!post.createdAt && <Text style={textStyles.captionFaint}>{post.createdAt.slice(0, 10)}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.md, padding: spacing.lg, borderBottomWidth: 8, borderBottomColor: colors.bg },
  title: { ...textStyles.headline, fontWeight: font.weight.heavy, lineHeight: 28 },
  content: { ...textStyles.body, lineHeight: 25 },
  topics: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.md, rowGap: spacing.xs },
  topic: { ...textStyles.body, color: colors.primary },
  place: {
    maxWidth: '100%',
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
  placeName: { ...textStyles.captionMuted, flexShrink: 1 },
});

import { StyleSheet, Text, View } from 'react-native';

import { colors, HIT_SLOP_SMALL, Icon, type IconName, Pressable, textStyles } from '@/components/ui';
import type { CommunityPost, ReactionKind } from '@/lib/community/types';
import { formatCount } from '@/lib/format/display';

import { share } from './postActions';

interface PostActionRowProps {
  post: CommunityPost;
  onToggle: (kind: ReactionKind) => void;
  /** Left out where the comments are on show. */
  onComments?: () => void;
}

export function PostActionRow({ post, onToggle, onComments }: PostActionRowProps) {
  const { liked, favorited } = post;
  return (
    <View style={styles.row}>
      <Action
        icon={liked ? 'heart' : 'heart-outline'}
        label={liked ? '取消点赞' : '点赞'}
        caption={formatCount(post.likeCount)}
        tint={liked ? colors.accent : colors.ink}
        onPress={() => onToggle('like')}
      />
      <Action
        icon={favorited ? 'star' : 'star-outline'}
        label={favorited ? '取消收藏' : '收藏'}
        caption={formatCount(post.favoriteCount)}
        tint={favorited ? colors.star : colors.ink}
        onPress={() => onToggle('favorite')}
      />
      {onComments && (
        <Action
          icon="chatbubble-outline"
          label="评论"
          caption={formatCount(post.commentCount)}
          onPress={onComments}
        />
      )}
      <Action icon="share-social-outline" label="分享" caption="分享" onPress={() => share(post)} />
    </View>
  );
}

interface ActionProps {
  icon: IconName;
  label: string;
  caption: string;
  tint?: string;
  onPress: () => void;
}

function Action({ icon, label, caption, tint = colors.ink, onPress }: ActionProps) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      hitSlop={HIT_SLOP_SMALL}
      onPress={() => onPress()}
      style={styles.action}
    >
      <Icon name={icon} size={22} color={tint} />
      <Text style={textStyles.microMuted}>{caption}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  action: { minWidth: 42, alignItems: 'center' },
});

import { postCardBodyHeight, postCoverHeight } from '@/lib/community/masonry';
import { postHref } from '@/lib/community/rules';
import type { CommunityPost } from '@/lib/community/types';
import { usePaneNav } from '@/lib/navigation/pane';

import { PostCard, type PostHandlers } from './PostCard';
import { Waterfall, type WaterfallProps } from './Waterfall';

const keyOf = (post: CommunityPost) => post.postId;

const heightOf = (post: CommunityPost, width: number) =>
  postCoverHeight(post, width) + postCardBodyHeight(post, width);

interface PostWaterfallProps
  extends
    Omit<WaterfallProps<CommunityPost>, 'keyOf' | 'heightOf' | 'renderItem'>,
    Omit<PostHandlers, 'onPress'> {
  hrefOf?: (post: CommunityPost) => string;
}

export function PostWaterfall({ hrefOf = postHref, onLike, onAuthor, ...waterfall }: PostWaterfallProps) {
  const { push } = usePaneNav();
  const open = (post: CommunityPost) => push(hrefOf(post));
  return (
    <Waterfall
      {...waterfall}
      keyOf={keyOf}
      heightOf={heightOf}
      renderItem={(post, width) => (
        <PostCard post={post} width={width} onPress={open} onLike={onLike} onAuthor={onAuthor} />
      )}
    />
  );
}

import { sendOnce } from '@/lib/http/sendOnce';

import { createReviewReply, listReviewReplies } from './api';
import type { FeedReview, ReviewReply } from './types';

/**
 * A reply that arrived although its answer did not is found among the new ones, and not sent a second time. Who is
 * quicker than the earlier replies, so that none are held, waits for them here.
 */
export async function sendReply(
  { reviewId, scene }: FeedReview,
  content: string,
  answered: ReviewReply | undefined,
  held: readonly ReviewReply[] | null,
): Promise<ReviewReply> {
  const read = () => listReviewReplies(reviewId, scene);
  const earlierIds = (held ?? (await read())).map(({ replyId }) => replyId);
  return sendOnce(
    () => createReviewReply(reviewId, content, { scene, replyToId: answered?.replyId }),
    async (known) =>
      (await read()).find(
        (reply) => reply.isMine && reply.content === content && !known.includes(reply.replyId),
      ),
    earlierIds,
  );
}

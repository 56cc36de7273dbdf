import { sendOnce } from '@/lib/http/sendOnce';

import { createReviewReply, listReviewReplies } from './api';
import type { FeedReview, ReviewReply } from './types';

/** A reply that arrived although its answer did not is found among the new ones, and not sent a second time. */
export const sendReply = (
  { reviewId, scene }: FeedReview,
  content: string,
  answered: ReviewReply | undefined,
  shown: readonly ReviewReply[],
) =>
  sendOnce(createReviewReply(reviewId, content, { scene, replyToId: answered?.replyId }), async () =>
    (await listReviewReplies(reviewId, scene)).find(
      (reply) =>
        reply.isMine && reply.content === content && !shown.some(({ replyId }) => replyId === reply.replyId),
    ),
  );

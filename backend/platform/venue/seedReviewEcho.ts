/*
 * Adds likes and a short question and answer to the first review that `reviewsOf` gives for a
 * store, through the same functions that serve members.
 */
import { CROWD } from '../../core/cast.ts';
import { backdated, HOUR } from '../../core/clock.ts';
import { stores } from '../../core/stores.ts';
import { reviewsOf } from './records.ts';
import { replyToReview, toggleReviewLike } from './reviewEcho.ts';

const EXCHANGES: [question: string, answer: string][] = [
  ['请问工作日晚上人多吗？', '七点以后比较满，提前两天问一般都有。'],
  ['新手去合适吗？有点怕跟不上。', '合适的，刚学的人不少，大家都很友好。'],
  ['开车去方便吗？', '有车位，不过周末要早点到。'],
];

/** Each venue's latest review was found useful by some, and most were asked about. */
export function seedReviewEcho(): void {
  for (const { id: storeId } of stores.all()) {
    const [review] = reviewsOf(storeId);
    if (!review) continue;
    const readers = CROWD.filter(({ id }) => id !== review.memberId && (id + storeId) % 3 === 0);
    // Asks for 2 to 12 likes, as far as there are readers: store 1 gets up to 2 + 5 = 7.
    for (const { id } of readers.slice(0, 2 + ((storeId * 5) % 11))) toggleReviewLike(review, id);

    const asker = readers.at(-1);
    // The extra step in the modulus leaves every fourth store id, such as 4, without an exchange.
    const exchange = EXCHANGES[(storeId - 1) % (EXCHANGES.length + 1)];
    if (!asker || !exchange) continue;
    const [question, answer] = exchange;
    const asked = backdated(review.writtenAt + 2.3 * HOUR, () => replyToReview(review, asker.id, question));
    // Passing `asked` addresses the answer to the asker.
    backdated(review.writtenAt + 2.9 * HOUR, () => replyToReview(review, review.memberId, answer, asked));
  }
}

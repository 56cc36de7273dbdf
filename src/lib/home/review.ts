import { formatCount } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import type { StadiumDetail } from '@/lib/venue/types';

import type { FeedReview, ReviewHandoff } from './types';

export const isCoachReview = ({ scene }: FeedReview) => scene === 'coach';

export const reviewerName = ({ isAnonymous, authorName }: FeedReview) =>
  isAnonymous ? '匿名用户' : authorName;

export const reviewPhotos = ({ cover, images }: ReviewHandoff) =>
  [...new Set([cover, ...images])].filter(Boolean);

export const reviewTargetHref = (review: FeedReview) =>
  isCoachReview(review) ? `/coach/${review.targetId}` : `/venue/${review.targetId}`;

export const venueMetaText = ({ reviewCount, address }: StadiumDetail) =>
  joined([reviewCount > 0 && `${formatCount(reviewCount)} 条点评`, address]);

export interface FeedReview {
  /** "stadium" or "coach" */
  scene: string;
  targetId: number;
  targetName: string;
  images: string[];
  authorMemberId: number;
  authorName: string;
  authorAvatar: string;
  isAnonymous: boolean;
  /** Tenths of a star; 0 for none. */
  ratingScore: number;
  content: string;
  createdAt: string;
  reviewId: number;
  likeCount: number;
  likedByMe: boolean;
  replyCount: number;
}

/** All that the review screen knows of its review: it cannot be asked for by its id. */
export interface ReviewHandoff extends FeedReview {
  cover: string;
}

export interface FeedPost {
  postId: number;
  authorId: number;
  authorName: string;
  authorAvatar: string;
  content: string;
  images: string[];
  videoUrl: string;
  likeCount: number;
  commentCount: number;
  locationName: string;
  createdAt: string;
}

export interface HomeFeedItem {
  /** Unique only among the items of its type. */
  id: number;
  /** "post", "comment", "schedule", "space", "group_play" or "stadium" */
  type: string;
  title: string;
  coverImage: string;
  imageRatio: number;
  stadiumId: number;
  stadiumName: string;
  address: string;
  sportType: string;
  ratingScore: number;
  reviewCount: number;
  /** Kilometres. */
  distance: number;
  price: number;
  date: string;
  startTime: string;
  endTime: string;
  surplusCount: number;
  spaceCount: number;
  currentCount: number;
  maxCount: number;
  tags: string[];
  link: string;
  comment?: FeedReview;
  post?: FeedPost;
}

export interface HomeFeedQuery {
  cityCode: string;
  sportTypeId?: number;
  lat?: number;
  lon?: number;
  page: number;
  pageSize?: number;
}

export interface ReviewReply {
  replyId: number;
  authorId: number;
  authorName: string;
  authorAvatar: string;
  /** Empty when it answers the review itself. */
  replyToName: string;
  content: string;
  createdAt: string;
  isMine: boolean;
}

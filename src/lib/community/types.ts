export type RoleType = 'star' | 'talent' | 'coach' | 'caddie' | 'user';

export interface CommunityPost {
  postId: number;
  /** 1 published, 3 in review, 4 rejected */
  status: number;
  title: string;
  content: string;
  coverImage: string;
  images: string[];
  /** Empty unless it is a video post. */
  videoUrl: string;
  topics: string[];
  category: string;
  sportTypeId: number;
  sportName: string;
  cityName: string;
  locationName: string;
  authorId: number;
  authorName: string;
  authorAvatar: string;
  authorRoleType: RoleType;
  authorRoleLabel: string;
  liked: boolean;
  favorited: boolean;
  likeCount: number;
  favoriteCount: number;
  commentCount: number;
  viewCount: number;
  createdAt: string;
  /** The cover's width over its height. */
  aspectRatio: number;
}

export interface PostPage {
  posts: CommunityPost[];
  hasMore: boolean;
}

/** A like or a favourite as it stands after a toggle. */
export interface Reaction {
  active: boolean;
  count: number;
}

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

export type ReactionKind = 'like' | 'favorite';

/** A like or a favourite as it stands after a toggle. */
export interface Reaction {
  active: boolean;
  count: number;
}

export interface PostComment {
  commentId: number;
  authorId: number;
  authorName: string;
  authorAvatar: string;
  content: string;
  createdAt: string;
}

export interface FeedQuery {
  /** "recommend" unless told. */
  tab?: string;
  page: number;
  pageSize?: number;
  category?: string;
  keyword?: string;
  sportTypeId?: number;
  cityCode?: string;
  lat?: number;
  lon?: number;
  /** The same seed keeps the same order from page to page. */
  recommendSeed?: string;
}

export interface CommentPlace {
  ipLocation?: string;
  cityCode?: string;
  cityName?: string;
}

/** A new post as it is sent. */
export interface PostBody {
  title: string;
  content: string;
  /** None for a video post. */
  images: string[];
  cover_image: string;
  video_url: string;
  video_duration_seconds?: number;
  sport_type_id: number;
  sport_name: string;
  category: string;
  topics: string[];
  location_name: string;
  city_code: string;
  city_name: string;
  lat?: number;
  lon?: number;
}

/** Where an own post stands on its way to being published. */
export interface PostProgress {
  status: number;
  processing: boolean;
  /** 1 or 2 while its video is being processed. */
  videoStatus: number;
}

export interface ComposeRequest {
  mode: 'write' | 'polish';
  images?: string[];
  sportName?: string;
  topics?: string[];
  draft?: string;
  title?: string;
  locationName?: string;
}

export interface ComposedNote {
  title: string;
  content: string;
  topics: string[];
}

export type ReportTarget = 'post' | 'comment' | 'user';

export interface MemberRole {
  type: Exclude<RoleType, 'star'>;
  label: string;
}

/** A member as others see them. */
export interface CommunityMember {
  memberId: number;
  nickname: string;
  avatar: string;
  bio: string;
  ipLocation: string;
  coverImage: string;
  postCount: number;
  followerCount: number;
  followingCount: number;
  likeCount: number;
  followed: boolean;
  isMe: boolean;
  blocked: boolean;
  roleType: MemberRole['type'];
  roleLabel: string;
  sports: { name: string; level: number }[];
}

export interface MemberPage<Member = CommunityMember> {
  members: Member[];
  hasMore: boolean;
}

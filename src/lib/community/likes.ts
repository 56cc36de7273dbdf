export interface Like {
  liked: boolean;
  likeCount: number;
}

/** What a press on the heart shows until the backend has answered. */
export const flippedLike = ({ liked, likeCount }: Like): Like => ({
  liked: !liked,
  likeCount: Math.max(0, likeCount + (liked ? -1 : 1)),
});

/*
 * Plays videos starting from the post named in the route, taken from one member's videos when the
 * author id is above 0 and from the general feed otherwise. Each source hook sits in a component
 * of its own, so choosing between them never makes a hook call conditional.
 */
import { LightStatusBar, PageTitle } from '@/components/ui';
import { VideoFeed } from '@/components/video/VideoFeed';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { useFeedVideos, useMemberVideos } from '@/lib/video/sources';

export default function VideoScreen() {
  const params = useScreenParams();
  const startId = num(params.postId);
  const authorId = num(params.authorId);
  // The keys rebuild the feed when an id changes: author 7 starting at post 12 is keyed "7 12",
  // and a new start post mounts a new feed.
  return (
    <>
      <LightStatusBar />
      <PageTitle text="视频" />
      {authorId > 0 ? (
        <MemberVideos key={`${authorId} ${startId}`} authorId={authorId} startId={startId} />
      ) : (
        <FeedVideos key={startId} startId={startId} />
      )}
    </>
  );
}

function FeedVideos({ startId }: { startId: number }) {
  return <VideoFeed source={useFeedVideos(startId)} startId={startId} />;
}

function MemberVideos({ authorId, startId }: { authorId: number; startId: number }) {
  return <VideoFeed source={useMemberVideos(authorId, startId)} startId={startId} />;
}

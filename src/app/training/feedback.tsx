/*
 * Lists the member's lesson feedback as cards that link to the detail screen, with a ready-made
 * sentence as the snippet when a feedback has no text.
 */
import { withSignIn } from '@/components/session/withSignIn';
import { FollowUpCard } from '@/components/training/FollowUpCard';
import { AppHeader, LoadFace, Screen } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { listAllFeedback } from '@/lib/training/followUpsApi';

const TITLE = '课程反馈';

/**
 * Keys and links carry the stadium id along with the feedback id: feedback 7 at stadium 3 gets the
 * key `3-7` and the parameters `id=7&sid=3`, which the detail screen reads back. The fallback
 * snippet leaves out the coach's name when it is empty.
 */
function FeedbackListScreen() {
  const load = useLoad(listAllFeedback, []);
  return (
    <Screen scroll header={<AppHeader back title={TITLE} />}>
      <LoadFace
        load={load}
        empty={{
          icon: 'chatbubble-ellipses-outline',
          title: '暂无课程反馈',
          text: '教练课后会在这里留下教学反馈',
        }}
      >
        {(feedbacks) =>
          feedbacks.map((feedback) => (
            <FollowUpCard
              key={`${feedback.stadiumId}-${feedback.feedbackId}`}
              lesson={feedback}
              line={feedback.stadiumName}
              snippet={
                feedback.content || `您收到一条${feedback.coachName && ` ${feedback.coachName} `}教练的反馈`
              }
              href={`/training/feedback-detail?id=${feedback.feedbackId}&sid=${feedback.stadiumId}`}
            />
          ))
        }
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, FeedbackListScreen);

/*
 * Shows one lesson's feedback from the coach together with the member's reply. The record is
 * looked up by the `id` and `sid` parameters, and both texts go through the same `Note` block.
 */
import { Text } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import { ImageGrid } from '@/components/training/ImageGrid';
import { LessonHead } from '@/components/training/LessonHead';
import { AppHeader, Block, LoadFace, Screen, textStyles } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { getFeedbackDetail } from '@/lib/training/followUpsApi';

const TITLE = '课程反馈';

function FeedbackDetailScreen() {
  const { id, sid } = useScreenParams();
  // Both ids are dependencies because the pair identifies the record; a change in either loads
  // again.
  const load = useLoad(() => getFeedbackDetail(num(id), num(sid)), [id, sid]);
  return (
    <Screen scroll header={<AppHeader back title={TITLE} />}>
      <LoadFace load={load} empty={{ icon: 'chatbubble-ellipses-outline', title: '反馈不存在' }}>
        {(feedback) => (
          <>
            <LessonHead lesson={feedback} coachNote={feedback.contentTime} />
            <Note title="教练反馈" content={feedback.content || '暂无文字反馈'} images={feedback.images} />
            <Note title="我的回复" content={feedback.replyContent} images={feedback.replyImages} />
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, FeedbackDetailScreen);

function Note({ title, content, images }: { title: string; content: string; images: string[] }) {
  // A reply with neither text nor images shows no block, not even a title. The coach's block
  // always appears, since its caller fills in a fallback text when the content is empty.
  if (!content && images.length === 0) return null;
  return (
    <Block title={title}>
      {!!content && <Text style={textStyles.body}>{content}</Text>}
      <ImageGrid urls={images} />
    </Block>
  );
}

/*
 * Shows one growth record: the lesson, the recorded fields, the review and the pictures. Opening
 * it also marks the record as read, as a side effect of the load.
 */
import { Text } from 'react-native';

import { Stars } from '@/components/course/Stars';
import { withSignIn } from '@/components/session/withSignIn';
import { GrowthField } from '@/components/training/GrowthField';
import { ImageGrid } from '@/components/training/ImageGrid';
import { LessonHead } from '@/components/training/LessonHead';
import { AppHeader, Block, LoadFace, Screen, textStyles } from '@/components/ui';
import { REVIEW_DIMENSIONS } from '@/lib/course/labels';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { getGrowthRecord, markGrowthRecordRead } from '@/lib/training/followUpsApi';

const TITLE = '成长档案';

/**
 * Marking waits until a record has actually come back, so a missing one isn't marked. The call is
 * not awaited and its failure is swallowed, so it can neither delay nor break the page.
 */
async function readRecord(recordId: number, stadiumId: number) {
  const record = await getGrowthRecord(recordId, stadiumId);
  if (record) markGrowthRecordRead(recordId, stadiumId).catch(() => {});
  return record;
}

/**
 * The record's own images appear when no field has any, so pictures placed inside fields aren't
 * followed by a second grid. With two fields and one picture between them, the grid is left out.
 * `every` is true for an empty list, so a record without fields still shows its images.
 */
function GrowthDetailScreen() {
  const { id, sid } = useScreenParams();
  const load = useLoad(() => readRecord(num(id), num(sid)), [id, sid]);
  return (
    <Screen scroll header={<AppHeader back title={TITLE} />}>
      <LoadFace load={load} empty={{ icon: 'leaf-outline', title: '记录不存在' }}>
        {({ fields, review, images, spaceName, ...lesson }) => (
          <>
            <LessonHead lesson={lesson} spaceName={spaceName} />
            {fields.length > 0 && (
              <Block title="档案内容">
                {fields.map((field, index) => (
                  <GrowthField key={index} field={field} />
                ))}
              </Block>
            )}
            {review && (
              <Block title="课程评价">
                {REVIEW_DIMENSIONS.map(({ key, label }) => (
                  <Stars key={key} label={label} value={review[key]} />
                ))}
                {!!review.content && <Text style={textStyles.body}>{review.content}</Text>}
              </Block>
            )}
            {fields.every((field) => field.images.length === 0) && <ImageGrid previews urls={images} />}
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, GrowthDetailScreen);

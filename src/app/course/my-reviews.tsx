/*
 * Lists the reviews the signed-in member has written, for reading only. The list is requested with
 * no dependencies, and each review becomes a block with its lesson, store, date, scores, text and
 * pictures.
 */
import { Text } from 'react-native';

import { Stars } from '@/components/course/Stars';
import { withSignIn } from '@/components/session/withSignIn';
import { ImageGrid } from '@/components/training/ImageGrid';
import { AppHeader, Block, LoadFace, Screen, TextPill, textStyles } from '@/components/ui';
import { REVIEW_DIMENSIONS } from '@/lib/course/labels';
import { listAllMyReviews } from '@/lib/course/reviewsApi';
import { joined } from '@/lib/format/text';
import { useLoad } from '@/lib/load/useLoad';

const TITLE = '我的评价';
/**
 * An upper limit, not a fixed count: `slice` turns nine pictures into the first four and leaves
 * two as they are.
 */
const SHOWN_IMAGES = 4;

function MyReviewsScreen() {
  const load = useLoad(listAllMyReviews, []);
  // The key joins the store's id with the review's id, so equal review ids from two stores cannot
  // clash. The stars are given no onChange, unlike those of the review form, and their values are
  // read by the same dimension keys.
  return (
    <Screen scroll header={<AppHeader back title={TITLE} />}>
      <LoadFace
        load={load}
        empty={{
          icon: 'chatbubble-ellipses-outline',
          title: '暂无评价',
          text: '上完课后可在「待评价」里写下你的评价',
        }}
      >
        {(reviews) =>
          reviews.map((review) => (
            <Block
              key={`${review.stadiumId}-${review.reviewId}`}
              title={review.scheduleName}
              aside={review.anonymous && <TextPill text="匿名" />}
            >
              <Text style={textStyles.captionFaint}>{joined([review.stadiumName, review.date])}</Text>
              {REVIEW_DIMENSIONS.map(({ key, shortLabel }) => (
                <Stars key={key} label={shortLabel} value={review[key]} />
              ))}
              {!!review.content && <Text style={textStyles.body}>{review.content}</Text>}
              <ImageGrid size={72} urls={review.images.slice(0, SHOWN_IMAGES)} />
            </Block>
          ))
        }
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, MyReviewsScreen);

/*
 * Draws one card of the home feed: a cover with its badges above a body that depends on what the
 * item holds. postOf and reviewOf decide this, and an item with neither gets the booking body. A
 * press on the card hands the item to the owner, while the like button in a review works through
 * useReviewLike without going through the owner. Sizes in the body come from CARD_BODY in
 * lib/home/feedCard, which also provides the cover's height.
 */
import { StyleSheet, Text, View } from 'react-native';

import {
  Avatar,
  Card,
  colors,
  font,
  Icon,
  type IconName,
  Picture,
  Pressable,
  radius,
  spacing,
  textStyles,
  withAlpha,
} from '@/components/ui';
import { distanceText, rating, withBranchInView } from '@/lib/format/display';
import {
  availabilityText,
  CARD_BODY,
  coverHeight,
  postOf,
  priceText,
  reviewOf,
  timeText,
} from '@/lib/home/feedCard';
import { reviewerName } from '@/lib/home/review';
import type { FeedPost, FeedReview, HomeFeedItem } from '@/lib/home/types';
import { useReviewLike } from '@/lib/home/useReviewLike';

/**
 * Kept outside the component, so that Picture receives the same object on each render.
 */
const PLACEHOLDER = { blurhash: 'L6Pj0^jE.AyE_3t7t7R**0o#DgR4' };

/**
 * Partial, so a lookup may give undefined and the compiler asks for a fallback; the cover then
 * uses the sport type.
 */
const FEED_TYPE_LABEL: Partial<Record<string, string>> = {
  schedule: '课程',
  stadium: '场馆',
  space: '场地',
  group_play: '球局',
  comment: '点评',
};

/**
 * A type without an entry gets its score in the footer in place of the action label. The label is
 * plain text: pressing it presses the card.
 */
const FEED_ACTION: Partial<Record<string, { label: string; tint: string }>> = {
  space: { label: '预订场地', tint: colors.primary },
  schedule: { label: '预约课程', tint: colors.violet },
  group_play: { label: '参加球局', tint: colors.teal },
  stadium: { label: '查看场馆', tint: colors.amber },
};

interface HomeFeedCardProps {
  item: HomeFeedItem;
  today: Date;
  width: number;
  onPress: (item: HomeFeedItem) => void;
}

export function HomeFeedCard({ item, today, width, onPress }: HomeFeedCardProps) {
  const post = postOf(item);
  const review = reviewOf(item);
  // For screen readers the card is named by the first text that is not empty: the review, the
  // title, the post, then the venue.
  return (
    <Card
      flat
      role="article"
      aria-label={review?.content || item.title || post?.content || item.stadiumName}
      onPress={() => onPress(item)}
      style={[styles.card, { width }]}
    >
      <Cover item={item} height={Math.round(coverHeight(item, width))} />
      <View style={styles.body}>
        {post && <PostBody title={item.title} post={post} />}
        {review && <ReviewBody venueName={item.stadiumName} review={review} />}
        {!post && !review && <BookingBody item={item} today={today} />}
      </View>
    </Card>
  );
}

/**
 * The picture fills the box and is drawn first, so the badges lie over it.
 */
function Cover({ item, height }: { item: HomeFeedItem; height: number }) {
  // A review's cover shows neither the kind nor the availability. The sport badge and the video
  // mark do not depend on this.
  const isReview = reviewOf(item) !== undefined;
  const kind = isReview ? '' : (FEED_TYPE_LABEL[item.type] ?? item.sportType);
  const availability = isReview ? '' : availabilityText(item);
  return (
    <View style={{ height }}>
      <Picture
        uri={item.coverImage}
        placeholder={PLACEHOLDER}
        transition={160}
        style={StyleSheet.absoluteFill}
      />
      <View style={styles.marks}>
        {!!postOf(item)?.videoUrl && (
          <View role="img" aria-label="视频" style={styles.play}>
            <Icon name="play" size={12} color={colors.white} />
          </View>
        )}
        {!!kind && <Text style={styles.badge}>{kind}</Text>}
        {!!item.sportType && <Text style={[styles.badge, styles.sport]}>{item.sportType}</Text>}
      </View>
      {!!availability && <Text style={[styles.badge, styles.availability]}>{availability}</Text>}
    </View>
  );
}

/**
 * A post without a title shows its content in the same place and style. The heart here is a mere
 * count, so it is left out at zero.
 */
function PostBody({ title, post }: { title: string; post: FeedPost }) {
  return (
    <>
      <Text numberOfLines={3} style={styles.title}>
        {title || post.content}
      </Text>
      <View style={styles.footer}>
        <Author avatar={post.authorAvatar} name={post.authorName} />
        {post.likeCount > 0 && <Count icon="heart-outline" count={post.likeCount} />}
      </View>
    </>
  );
}

/**
 * The venue line is as high as one line of the review. With a venue the review gets two lines,
 * without one three, which makes three lines of text either way.
 */
function ReviewBody({ venueName, review }: { venueName: string; review: FeedReview }) {
  // Liked state and count are read from the hook and not from the review, so they follow a tap.
  const { liked, likeCount, toggle } = useReviewLike(review);
  // The heart stays at zero likes, since it is the button itself. An undefined tint lets Count
  // fall back to its default colour. hitSlop widens the touch area of the small icon by 8 on each
  // side.
  return (
    <>
      {!!venueName && (
        <View style={styles.line}>
          <Icon name="storefront-outline" size={12} color={colors.primary} />
          <Text numberOfLines={1} style={styles.reviewed}>
            {withBranchInView(venueName)}
          </Text>
        </View>
      )}
      <Text numberOfLines={venueName ? 2 : 3} style={styles.review}>
        {review.content}
      </Text>
      <View style={styles.footer}>
        <Author avatar={review.authorAvatar} name={reviewerName(review)} />
        <Score tenths={review.ratingScore} />
        <Pressable role="button" aria-label={liked ? '取消有用' : '有用'} hitSlop={8} onPress={toggle}>
          <Count
            icon={liked ? 'heart' : 'heart-outline'}
            count={likeCount}
            tint={liked ? colors.accent : undefined}
          />
        </Pressable>
        {review.replyCount > 0 && <Count icon="chatbubble-outline" count={review.replyCount} />}
      </View>
    </>
  );
}

/**
 * For items that can be booked or visited. A title may take two lines, but just one when there is
 * a time line below it.
 */
function BookingBody({ item, today }: { item: HomeFeedItem; today: Date }) {
  const time = timeText(item, today);
  // A venue named exactly like the title is not repeated. If there is a distance, the line then
  // starts with the location icon and shows the distance without the leading dot.
  const venueName = item.stadiumName === item.title ? '' : item.stadiumName;
  const distance = distanceText(item.distance);
  // Undefined for types that are not in the table, which brings in the score.
  const action = FEED_ACTION[item.type];
  return (
    <>
      <Text numberOfLines={time ? 1 : 2} style={styles.title}>
        {item.title || item.stadiumName}
      </Text>
      {!!(venueName || distance) && (
        <View style={styles.line}>
          <Icon
            name={venueName ? 'storefront-outline' : 'location-outline'}
            size={12}
            color={colors.inkTertiary}
          />
          {!!venueName && (
            <Text numberOfLines={1} style={styles.shrinking}>
              {withBranchInView(venueName)}
            </Text>
          )}
          {!!distance && <Text style={styles.distance}>{venueName ? `· ${distance}` : distance}</Text>}
        </View>
      )}
      {!!time && (
        <View style={[styles.line, styles.time]}>
          <Icon name="time-outline" size={11} color={colors.primary} />
          <Text numberOfLines={1} adjustsFontSizeToFit style={styles.timeText}>
            {time}
          </Text>
        </View>
      )}
      <View style={styles.footer}>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.price}>
          {priceText(item)}
        </Text>
        {action ? (
          <Text style={[styles.action, { backgroundColor: action.tint }]}>{action.label}</Text>
        ) : (
          <Score tenths={item.ratingScore} />
        )}
      </View>
    </>
  );
}

/**
 * Returns a fragment, so the avatar and the name become direct children of the footer row. The
 * name takes the free width there and pushes the counts to the right.
 */
function Author({ avatar, name }: { avatar: string; name: string }) {
  return (
    <>
      <Avatar uri={avatar} name={name} size={18} />
      <Text numberOfLines={1} style={styles.author}>
        {name}
      </Text>
    </>
  );
}

/**
 * At zero the icon stands alone, without a number.
 */
function Count({ icon, count, tint = colors.inkTertiary }: { icon: IconName; count: number; tint?: string }) {
  return (
    <View style={styles.count}>
      <Icon name={icon} size={13} color={tint} />
      {count > 0 && <Text style={[textStyles.micro, { color: tint }]}>{count}</Text>}
    </View>
  );
}

function Score({ tenths }: { tenths: number }) {
  // Zero counts as not rated, so no star is drawn.
  if (!tenths) return null;
  return (
    <View style={styles.count}>
      <Icon name="star" size={11} color={colors.star} />
      <Text style={textStyles.microMuted}>{rating(tenths)}</Text>
    </View>
  );
}

/**
 * Heights of lines and footer are taken from CARD_BODY, so a change there reaches the card; a
 * number typed in here would drift from it. On the venue line the name may shrink and the distance
 * may not, so a long name is cut before the distance is. The action's line height equals the
 * footer's height, which centres its text and fills the row.
 */
const styles = StyleSheet.create({
  card: { marginBottom: spacing.sm, borderRadius: radius.md, overflow: 'hidden' },
  marks: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs, padding: spacing.sm },
  play: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.overlay,
  },
  badge: {
    ...textStyles.tag,
    paddingHorizontal: spacing.sm,
    lineHeight: 20,
    borderRadius: radius.pill,
    backgroundColor: colors.overlay,
    color: colors.white,
  },
  sport: { marginLeft: 'auto', backgroundColor: withAlpha(colors.white, 0.92), color: colors.ink },
  availability: {
    position: 'absolute',
    right: spacing.sm,
    bottom: spacing.sm,
    backgroundColor: colors.accent,
  },
  body: { gap: CARD_BODY.gap, padding: CARD_BODY.padding },
  title: { ...textStyles.label, lineHeight: CARD_BODY.titleLine },
  review: { ...textStyles.detail, lineHeight: CARD_BODY.line },
  line: { height: CARD_BODY.line, flexDirection: 'row', alignItems: 'center', gap: 3 },
  shrinking: { ...textStyles.microMuted, flexShrink: 1 },
  distance: { ...textStyles.microMuted, flexShrink: 0 },
  reviewed: { ...textStyles.tag, flexShrink: 1, color: colors.primary },
  time: {
    alignSelf: 'flex-start',
    paddingHorizontal: 6,
    borderRadius: 5,
    backgroundColor: colors.primarySoft,
  },
  timeText: { ...textStyles.tag, color: colors.primary },
  footer: { height: CARD_BODY.footer, flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  author: { ...textStyles.microMuted, flex: 1 },
  count: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  price: { ...textStyles.title, flex: 1, fontWeight: font.weight.heavy, color: colors.accent },
  action: {
    ...textStyles.tag,
    paddingHorizontal: 10,
    lineHeight: CARD_BODY.footer,
    borderRadius: radius.pill,
    color: colors.white,
  },
});

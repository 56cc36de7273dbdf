/*
 * Shows one review with its photos, its target and its replies, and lets the reader answer or
 * delete a reply. The review itself is not fetched: it arrives through a handoff stored under its
 * id, and without one the screen has only an empty state to offer. Replies and venue details are
 * loaded separately around it. Sending and deleting both edit the loaded reply list in place, and
 * fall back to a reload when that list can't be relied on.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { ReviewBar } from '@/components/home/review/ReviewBar';
import { ReviewHeader } from '@/components/home/review/ReviewHeader';
import { ReviewPhotos } from '@/components/home/review/ReviewPhotos';
import { ReviewReplies } from '@/components/home/review/ReviewReplies';
import { ReviewTargetCard } from '@/components/home/review/ReviewTargetCard';
import {
  AppHeader,
  colors,
  confirmAction,
  Empty,
  PageTitle,
  Screen,
  spacing,
  textStyles,
} from '@/components/ui';
import { firstChars } from '@/lib/format/text';
import { createReviewReply, deleteReviewReply, listReviewReplies } from '@/lib/home/api';
import { isCoachReview, reviewPhotos, reviewTargetHref } from '@/lib/home/review';
import type { ReviewHandoff, ReviewReply } from '@/lib/home/types';
import { useAction } from '@/lib/load/useAction';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useLoad } from '@/lib/load/useLoad';
import { takeHandoff } from '@/lib/navigation/handoff';
import { useScreenParams } from '@/lib/navigation/pane';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';
import { shareStadium } from '@/lib/share/shares';
import { getStadiumDetail } from '@/lib/venue/api';

export default function ReviewScreen() {
  const { id } = useScreenParams();
  // The home tab hands the whole review over.
  const review = takeHandoff(`review:${id}`) as ReviewHandoff | undefined;
  // The key gives each review its own component state, so a reply target picked for one review
  // can't carry over to the next.
  if (review) return <Review key={id} review={review} />;
  return (
    <Screen header={<AppHeader back />}>
      <Empty icon="chatbubble-ellipses-outline" title="这条评价已经看不到了" text="回到首页再逛逛吧" />
    </Screen>
  );
}

function Review({ review }: { review: ReviewHandoff }) {
  const { reviewId, scene, targetId } = review;
  // A target id of 0 means there is no target. Coaches have target ids too, so they are excluded
  // here, or a coach id would be looked up as a venue and offered for sharing.
  const isOfVenue = targetId !== 0 && !isCoachReview(review);
  const photos = reviewPhotos(review);

  const readerId = useAuthStore((state) => state.user?.userId);
  // The reader's id is a dependency though the request doesn't take it, so the replies are read
  // again after signing in or out.
  const replies = useLoad(() => listReviewReplies(reviewId, scene), [reviewId, scene, readerId], {
    enabled: reviewId !== 0,
  });
  const venue = useLoad(() => getStadiumDetail(targetId), [targetId], { enabled: isOfVenue }).data;
  // The handed-over name fills in until the venue has loaded, and stays for coaches, whose venue
  // is never requested.
  const name = venue?.name || review.targetName;
  const [replyTo, setReplyTo] = useState<ReviewReply>();
  const sending = useAction();

  const append = (reply: ReviewReply) => replies.setData((shown) => [...(shown ?? []), reply]);

  async function send(content: string) {
    // Returns false before anything is sent when the review has no id or the reader isn't signed
    // in.
    if (!reviewId || !requireAuth()) return false;
    return sending.run({
      request: () =>
        createReviewReply(reviewId, content, { scene: review.scene, replyToId: replyTo?.replyId }),
      onDone(reply) {
        // Passes the target captured when sending began, since the reader may pick another reply
        // to answer while the request is still running.
        setReplyTo(unlessChanged(replyTo, undefined));
        // Appending to a list that never loaded would show this one reply as if it were the whole
        // thread, so in that case the thread is fetched instead.
        if (replies.data) append(reply);
        else void replies.reload();
      },
      onError: '回复失败',
    });
  }

  async function remove(reply: ReviewReply) {
    const message = firstChars(reply.content, 30);
    if (
      !(await confirmAction({ title: '删除这条回复？', message, confirmText: '删除', destructive: true }))
    ) {
      return;
    }
    if (replyTo === reply) setReplyTo(undefined);
    // The reply disappears before the server has answered. A list that hasn't loaded stays as it
    // is.
    replies.setData((shown) => shown && shown.filter(({ replyId }) => replyId !== reply.replyId));
    // On failure the reply is put back at once, though at the end of the list; the reload then
    // restores the server's order. With replies A, B, C and a failed delete of A, the list reads
    // B, C, A until the reload is done.
    await deleteReviewReply(reply.replyId).catch(() => {
      append(reply);
      return replies.reload();
    });
  }

  const openTarget = () => router.push(reviewTargetHref(review));
  const share = () => shareStadium(targetId, name, photos[0]);

  return (
    <Screen
      scroll
      background={colors.surface}
      contentStyle={styles.page}
      header={<ReviewHeader review={review} onShare={isOfVenue ? share : undefined} />}
      footer={
        <ReviewBar
          review={review}
          replyTo={replyTo}
          sending={sending.busy}
          onSend={send}
          onClearReplyTo={() => setReplyTo(undefined)}
          onOpenTarget={openTarget}
        />
      }
    >
      <PageTitle text="评价" />
      {photos.length > 0 && <ReviewPhotos photos={photos} />}
      <View style={styles.body}>
        <Text selectable style={styles.content}>
          {review.content}
        </Text>
        {targetId !== 0 && (
          <ReviewTargetCard name={name} isCoach={isCoachReview(review)} venue={venue} onPress={openTarget} />
        )}
        <Text style={textStyles.captionFaint}>{review.createdAt.slice(0, 10)}</Text>
        <ReviewReplies load={replies} onReply={setReplyTo} onDelete={remove} />
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { gap: 0, padding: 0 },
  body: { gap: spacing.lg, padding: spacing.lg },
  content: { ...textStyles.body, lineHeight: 25 },
});

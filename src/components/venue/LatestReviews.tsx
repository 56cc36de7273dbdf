/*
 * Shows the first few reviews of a venue, a button to write one and, when the total exceeds the
 * number that came with the detail, a link to the full list. Each ReviewRow reports a tapped
 * picture through onView into the state kept here, so one preview modal serves the whole section.
 * While the detail is null, only the plain title and the write button appear.
 */
import { router, type Href } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';

import { Button, colors, Icon, ImagePreviewModal, spacing, textStyles } from '@/components/ui';
import { requireAuth } from '@/lib/session/authStore';
import type { StadiumDetail } from '@/lib/venue/types';

import { ReviewRow, type ViewedPictures } from './ReviewRow';
import { Section } from './Section';

const SHOWN = 6;

interface LatestReviewsProps {
  stadiumId: number;
  detail: StadiumDetail | null;
}

export function LatestReviews({ stadiumId, detail }: LatestReviewsProps) {
  // Null means no preview. Closing sets it back to null, which unmounts the modal, so the next tap
  // mounts a new one with its own urls and index.
  const [viewed, setViewed] = useState<ViewedPictures | null>(null);
  // A null detail and a detail without reviews both end up as an empty list. That is why the line
  // for "no reviews yet" also tests detail: otherwise it would show before anything is known.
  const reviews = detail?.reviews ?? [];
  const count = detail?.reviewCount ?? 0;
  const write: Href = { pathname: '/course/pending', params: { sid: String(stadiumId) } };

  return (
    <Section
      title={count ? `用户评价 (${count})` : '用户评价'}
      action={
        <Button
          title="写评价"
          icon="create-outline"
          variant="soft"
          size="sm"
          onPress={() => requireAuth() && router.push(write)}
        />
      }
    >
      {reviews.slice(0, SHOWN).map((review, index) => (
        <ReviewRow key={index} review={review} divided={index > 0} onView={setViewed} />
      ))}
      {detail && reviews.length === 0 && <Text style={styles.none}>还没有评价，来写第一条吧～</Text>}
      {count > reviews.length && (
        <Pressable
          role="button"
          onPress={() => router.push({ pathname: '/venue/reviews', params: { id: String(stadiumId) } })}
          style={styles.all}
        >
          <Text style={textStyles.link}>{`查看全部 ${count} 条评价`}</Text>
          <Icon name="chevron-forward" size={14} color={colors.primary} />
        </Pressable>
      )}
      {viewed && <ImagePreviewModal {...viewed} onClose={() => setViewed(null)} />}
    </Section>
  );
}

const styles = StyleSheet.create({
  none: { ...textStyles.detailFaint, paddingVertical: spacing.xxl, textAlign: 'center' },
  all: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingTop: 14,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
});

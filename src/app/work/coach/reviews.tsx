/*
 * Lists customer reviews with filters and opens one in a sheet, where it may be answered. The
 * current portal decides the title, which filters are offered, whether the coach is shown and,
 * together with the user's right, whether a reply is allowed. Filter choices live in one object
 * that is turned into the request query, and the query's values tell the list when its data is for
 * a different selection. `reviewsChanged` is the signal the list reloads on.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ChipRow, spacing } from '@/components/ui';
import { LessonReviewSheet } from '@/components/work/coaching/LessonReviewSheet';
import { ChoiceFilter, MemberSearch, StaffFilter, StoreFilter } from '@/components/work/coaching/listFilters';
import { ReviewCard } from '@/components/work/coaching/ReviewCard';
import { RangeFilter, useToday, WorkList, WorkScreen } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { reviewsChanged } from '@/lib/work/coaching/api';
import {
  canReplyReview,
  noMatchTitle,
  REVIEW_STATUS,
  reviewFilters,
  reviewQuery,
  statusOptions,
  type ReviewChoice,
} from '@/lib/work/coaching/reviews';
import type { LessonReview } from '@/lib/work/coaching/types';
import { canWorkAction } from '@/lib/work/core/permissions';
import * as reviewsApi from '@/lib/work/facades/reviewsApi';
import { pageOfWhole } from '@/lib/work/kit/paging';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * Used both to cut pages from the full result and to tell the list how long a page is. The two
 * must agree for the list to know where the data ends.
 */
const PAGE_SIZE = 10;
/**
 * Filter options from five stars down to one, with the star number itself as the id, so a choice
 * such as `[5]` holds the rating directly.
 */
const STARS = [5, 4, 3, 2, 1].map((id) => ({ id, name: `${id} 星` }));
/**
 * The starting state, with nothing filtered. It is also the full shape that `choose` merges into,
 * so a new filter needs an entry here.
 */
const NO_CHOICE: ReviewChoice = {
  range: null,
  stadiumIds: [],
  coachIds: [],
  statuses: [],
  stars: [],
  keyword: '',
};

export default function ReviewsScreen() {
  const portal = useWorkStore((s) => s.portal);
  // Holds the general right to reply. Whether a particular review can be answered also depends on
  // the portal and the review itself, which `mayReply` adds.
  const hasRight = useWorkStore((s) => canWorkAction(s.access, 'reviews.reply', ['crm:review:reply']));
  const [choice, setChoice] = useState(NO_CHOICE);
  // The review open in the sheet, or null when it is closed. It is the object taken from the list
  // at the moment of the tap, not a lookup by id, so it stays available if the list reloads
  // without it.
  const [held, setHeld] = useOpened<LessonReview | null>(null);

  const today = useToday();
  const shown = reviewFilters(portal);
  // Built from the portal as well as the choices, so the same selection can lead to different
  // requests in different portals.
  const query = reviewQuery(portal, choice);
  // Replaces the named fields and keeps the rest: picking `stars: [5]` leaves the chosen statuses
  // and range as they were.
  const choose = (changes: Partial<ReviewChoice>) => setChoice({ ...choice, ...changes });
  // Shared by the cards and the sheet, so both reach the same answer for the same review.
  const mayReply = (review: LessonReview) => canReplyReview(portal, review, hasRight);

  // The endpoint is called without a page number and its whole result is cut locally, so 23
  // reviews become pages of 10, 10 and 3, with a request for each page fetched. The sheet is keyed
  // by review id, so its state does not pass from one review to another.
  return (
    <WorkScreen raw title={portal === 'coach' ? '收到的评价' : '客户评价'}>
      <WorkList
        fetcher={async (page) => pageOfWhole(await reviewsApi.reviews(query), page, PAGE_SIZE)}
        filters={Object.values(query)}
        pageSize={PAGE_SIZE}
        reloadOn={reviewsChanged}
        keyExtractor={({ id }) => String(id)}
        renderItem={(review) => (
          <ReviewCard
            review={review}
            today={today}
            withCoach={portal !== 'coach'}
            mayReply={mayReply(review)}
            onPress={() => setHeld(review)}
          />
        )}
        emptyIcon="star-outline"
        emptyTitle={noMatchTitle('评价', choice)}
        header={
          <View style={styles.filters}>
            <ChipRow>
              {shown.stadium && (
                <StoreFilter
                  single
                  value={choice.stadiumIds}
                  onChange={(stadiumIds) => choose({ stadiumIds })}
                />
              )}
              {shown.coach && (
                <StaffFilter
                  single
                  of="coaches"
                  value={choice.coachIds}
                  onChange={(coachIds) => choose({ coachIds })}
                />
              )}
              <RangeFilter label="时间范围" value={choice.range} onChange={(range) => choose({ range })} />
              <ChoiceFilter
                name="状态"
                options={statusOptions(REVIEW_STATUS)}
                value={choice.statuses}
                onChange={(statuses) => choose({ statuses })}
              />
              <ChoiceFilter
                name="星级"
                options={STARS}
                value={choice.stars}
                onChange={(stars) => choose({ stars })}
              />
            </ChipRow>
            {shown.search && (
              <MemberSearch keyword={choice.keyword} onSearch={(keyword) => choose({ keyword })} />
            )}
          </View>
        }
      />
      {held && (
        <LessonReviewSheet
          key={held.id}
          opened={held}
          mayReply={mayReply(held)}
          onClose={() => setHeld(null)}
        />
      )}
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  filters: { gap: spacing.sm },
});

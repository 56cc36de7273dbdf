/*
 * Lists customer complaints with filters and a member search, and opens one on a tap. All choices
 * live in one object. The keyword and date range go to the server, while status, coach, advisor
 * and store are applied here to the full answer, which is then cut into pages. The portal decides
 * which filters are offered and which criteria count.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, ChipRow, spacing, textStyles } from '@/components/ui';
import { AuthorHead } from '@/components/work/coaching/AuthorRows';
import { ChoiceFilter, MemberSearch, StaffFilter, StoreFilter } from '@/components/work/coaching/listFilters';
import { ComplaintStatusPill } from '@/components/work/complaints/ComplaintStatusPill';
import { humanDateTime, RangeFilter, WorkList, WorkScreen, type DaySpan } from '@/components/work/kit';
import { noMatchTitle, statusOptions } from '@/lib/work/coaching/reviews';
import { COMPLAINT_STATUS, complaintTargetText } from '@/lib/work/complaints/labels';
import {
  complaintFilters,
  filterComplaints,
  memberSearchQuery,
  shownCriteria,
  type ComplaintCriteria,
} from '@/lib/work/complaints/rules';
import type { Complaint } from '@/lib/work/complaints/types';
import * as reviewsApi from '@/lib/work/facades/reviewsApi';
import { pageOfWhole } from '@/lib/work/kit/paging';
import { useWorkStore } from '@/lib/workSession/workStore';

const PAGE_SIZE = 10;

/**
 * Joins the criteria that are matched in memory with the two values that go into the request, so
 * one state object describes the whole search.
 */
type Choice = ComplaintCriteria & { range: DaySpan | null; keyword: string };

/**
 * The start state restricts nothing: no range, no keyword and empty id lists.
 */
const NO_CHOICE: Choice = {
  range: null,
  statuses: [],
  coachIds: [],
  advisorIds: [],
  stadiumIds: [],
  keyword: '',
};

export default function ComplaintsScreen() {
  const portal = useWorkStore((s) => s.portal);
  const [choice, setChoice] = useState(NO_CHOICE);
  // Says which of the store, coach and advisor filters to draw. The date range and status are
  // offered in every portal.
  const shown = complaintFilters(portal);
  // Replaces just the named fields, so choosing a coach keeps the dates and the keyword.
  const choose = (changes: Partial<Choice>) => setChoice({ ...choice, ...changes });

  // Each page asks for the complete list again and cuts its part out after filtering. The filter
  // has to come before the cut, or pages would come out short and the total would be wrong. With
  // 23 matches, the pages hold 10, 10 and 3.
  async function fetchPage(page: number) {
    const { keyword, range } = choice;
    // Without a chosen range, `start` and `end` are undefined.
    const all = await reviewsApi.complaints({
      ...memberSearchQuery(keyword),
      start: range?.start,
      end: range?.end,
    });
    // The criteria pass through `shownCriteria` with the portal, the counterpart of
    // `complaintFilters`, which decides on the visible controls. Keep the two in agreement, or a
    // filter the user cannot see could hide rows.
    return pageOfWhole(filterComplaints(all, shownCriteria(portal, choice)), page, PAGE_SIZE);
  }

  // The choice is given to the list as one JSON string, so it is compared by content. The arrays
  // in it are objects and would otherwise be compared by identity. The title for an empty list
  // also depends on the choice.
  return (
    <WorkScreen raw title="客户投诉">
      <WorkList
        fetcher={fetchPage}
        filters={[JSON.stringify(choice)]}
        pageSize={PAGE_SIZE}
        keyExtractor={({ id }) => String(id)}
        renderItem={(complaint) => <ComplaintCard complaint={complaint} />}
        emptyIcon="chatbox-ellipses-outline"
        emptyTitle={noMatchTitle('投诉', choice)}
        header={
          <View style={styles.stack}>
            <ChipRow>
              {shown.stadium && (
                <StoreFilter value={choice.stadiumIds} onChange={(stadiumIds) => choose({ stadiumIds })} />
              )}
              {shown.coach && (
                <StaffFilter
                  of="coaches"
                  value={choice.coachIds}
                  onChange={(coachIds) => choose({ coachIds })}
                />
              )}
              {shown.advisor && (
                <StaffFilter
                  of="advisors"
                  value={choice.advisorIds}
                  onChange={(advisorIds) => choose({ advisorIds })}
                />
              )}
              <RangeFilter label="时间范围" value={choice.range} onChange={(range) => choose({ range })} />
              <ChoiceFilter
                name="状态"
                options={statusOptions(COMPLAINT_STATUS)}
                value={choice.statuses}
                onChange={(statuses) => choose({ statuses })}
              />
            </ChipRow>
            <MemberSearch keyword={choice.keyword} onSearch={(keyword) => choose({ keyword })} />
          </View>
        }
      />
    </WorkScreen>
  );
}

/**
 * A complaint without text leaves out the text block and its gap. Longer text is cut at two lines,
 * and the detail page has the rest.
 */
function ComplaintCard({ complaint }: { complaint: Complaint }) {
  return (
    <Card
      padded
      role="button"
      onPress={() => router.push(`/work/store/complaint-detail?id=${complaint.id}`)}
      style={styles.stack}
    >
      <AuthorHead author={complaint}>
        <View>
          <ComplaintStatusPill status={complaint.status} />
        </View>
        <Text numberOfLines={1} style={textStyles.captionMuted}>
          {complaintTargetText(complaint)}
        </Text>
        <Text style={textStyles.captionFaint}>{humanDateTime(complaint.createdAt, true)}</Text>
      </AuthorHead>
      {!!complaint.content && (
        <Text numberOfLines={2} style={styles.content}>
          {complaint.content}
        </Text>
      )}
    </Card>
  );
}

/**
 * `stack` spaces both the filter header and the parts of a card.
 */
const styles = StyleSheet.create({
  stack: { gap: spacing.sm },
  content: { ...textStyles.body, lineHeight: 21 },
});

/*
 * Builds the coach's home from menus and figures. The view picks the parts: data leaves out both
 * menus, functions leaves out the figures, and any other value shows the figures between the two
 * menus.
 */
import { CommonMenuCard } from '@/components/work/home/CommonMenuCard';
import { GroupedQuickMenu } from '@/components/work/home/GroupedQuickMenu';
import { HeldRoom, useToday, ymd } from '@/components/work/kit';
import * as coachApi from '@/lib/work/facades/coachApi';
import type { DashboardProps } from '@/lib/work/home/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { CoachInvitations } from './CoachInvitations';
import { CoachTimetable } from './CoachTimetable';
import { CoachWork } from './CoachWork';

/** The height on a day with one or two lessons to fill. */
const INVITATIONS_HEIGHT = 560;

export function CoachHome({ access, reloadKey, view }: DashboardProps) {
  return (
    <>
      {view !== 'data' && <CommonMenuCard workspace="coach" access={access} />}
      {view !== 'functions' && <CoachFigures reloadKey={reloadKey} />}
      {view !== 'data' && <GroupedQuickMenu workspace="coach" access={access} />}
    </>
  );
}

function CoachFigures({ reloadKey }: { reloadKey: number }) {
  // The same day is both start and end of the query, so the workbench covers today alone.
  const day = ymd(useToday());
  // One reply feeds both the work figures and the invitations. The timetable gets just the reload
  // key, and the room held for the invitations follows this query's loading state.
  const { data, loading, error } = useWorkQuery(coachApi.coachWorkbench, [{ dateStart: day, dateEnd: day }], {
    reloadKey,
    cached: true,
  });
  return (
    <>
      <CoachWork day={day} workbench={data?.workbench} error={error} />
      <HeldRoom loading={loading} atFirst={INVITATIONS_HEIGHT}>
        <CoachInvitations today={data?.workbench.today} />
      </HeldRoom>
      <CoachTimetable reloadKey={reloadKey} />
    </>
  );
}

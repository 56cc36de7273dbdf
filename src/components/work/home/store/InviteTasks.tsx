/*
 * Offers today's open lessons that still have free places, so that staff can forward an
 * invitation. Each card leads two ways: opening it goes to the lesson's page, and forwarding it
 * puts the invitation's content into state, which the share sheet reads.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { InviteCard } from '@/components/work/home/InviteCard';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { Hint, Section, useStadiumNames } from '@/components/work/kit';
import * as coachApi from '@/lib/work/facades/coachApi';
import { lessonInviteContent, type InviteContent } from '@/lib/work/home/invite';
import type { StoreDay } from '@/lib/work/home/store/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { minToHm } from '@/lib/work/plans/labels';
import { PLAN_STATUS } from '@/lib/work/plans/types';

/**
 * Applied after the full lessons are dropped: of 30 lessons read, 12 with free places would give 8
 * cards.
 */
const MOST_SHOWN = 8;

export function InviteTasks({ today, reloadKey }: StoreDay) {
  const storeNames = useStadiumNames();
  // The sheet is mounted all the time and receives null while there is nothing to share.
  const [invite, setInvite] = useState<InviteContent | null>(null);
  // Reads one page of 30, so lessons beyond it are not considered even if fewer than `MOST_SHOWN`
  // are left.
  const { data, loading, error } = useWorkQuery(
    coachApi.schedules,
    [
      {
        date: today,
        status: String(PLAN_STATUS.open),
        availableForTrial: 1 as const,
        pageSize: 30,
      },
    ],
    { reloadKey, cached: true },
  );
  // Stays undefined until there is data, which keeps the hint for an empty list from showing while
  // the lessons load.
  const lessons = data?.list.filter(({ surplusCount }) => surplusCount > 0).slice(0, MOST_SHOWN);

  return (
    <Section title="邀约任务" hint="今天尚未开课且有空学位的课，转发拉人；成交与新客归转发人">
      {loading && <Hint>正在读取剩余学位…</Hint>}
      {!!error && <Hint tone="warn">{error}</Hint>}
      {lessons?.length === 0 && <Hint>今日暂无可邀约的剩余学位</Hint>}
      {lessons?.map((lesson) => (
        <InviteCard
          key={lesson.id}
          time={minToHm(lesson.startMin)}
          name={lesson.name}
          vacancy={lesson.surplusCount}
          coachName={lesson.coachName}
          onOpen={() => router.push(`/work/store/schedule/${lesson.id}`)}
          onForward={() => setInvite(lessonInviteContent(lesson, storeNames.get(lesson.stadiumId)))}
        />
      ))}
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </Section>
  );
}

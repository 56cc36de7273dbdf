/*
 * Shows which of a coach's lessons still have free seats and lets the coach forward an invitation
 * for one. Today's lessons come as cards from `today.invitations`, the coming days as an agenda
 * built from `openSeatPreview`. Both kinds of row put their lesson's content into the one `invite`
 * state, which the share sheet at the end reads and clears on closing. While `today` is missing,
 * neither the cards nor the "none left" hint appear, so loading is not mistaken for an empty day.
 */
import { router } from 'expo-router';
import { useState } from 'react';

import { InviteCard } from '@/components/work/home/InviteCard';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { Hint, Section, useToday } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import type { CoachToday, OpenLesson } from '@/lib/work/coaching/workbench';
import { coachInviteContent, coachPlanRoute, openSeatPreview, startText } from '@/lib/work/home/coach/rules';
import type { InviteContent } from '@/lib/work/home/invite';

import { LessonAgenda } from './LessonAgenda';

/** The free seats in a coach's own lessons: today's, and those of the next days. */
export function CoachInvitations({ today }: { today?: CoachToday | null }) {
  // Null means that no lesson is chosen; the sheet stays mounted and is told so through its
  // `content`.
  const [invite, setInvite] = useState<InviteContent | null>(null);
  const preview = openSeatPreview(today, useToday());
  // Returns a handler rather than acting at once, so the content is built on the press and not on
  // each render.
  const share = (lesson: OpenLesson) => () => setInvite(coachInviteContent(lesson));

  return (
    <Section
      title="课程邀约任务"
      hint={`本人今天尚未开课的课程${today ? `，剩余 ${formatNumber(today.vacancies)} 个学位可邀约` : ''}`}
    >
      {today?.invitations.length === 0 && <Hint>今日暂无可邀约的剩余学位</Hint>}
      {today?.invitations.map((lesson) => (
        <InviteCard
          key={lesson.scheduleId}
          time={startText(lesson.startMin)}
          name={lesson.name}
          vacancy={lesson.vacancy}
          onForward={share(lesson)}
        />
      ))}
      {preview.lessons.length > 0 && (
        <LessonAgenda
          title={`未来 3 天邀约预览 · 共 ${preview.seats} 个空余学位`}
          rows={preview.lessons.map((lesson) => ({
            ...lesson,
            key: String(lesson.scheduleId),
            title: lesson.name,
            sub: `已约 ${lesson.reserved}/${lesson.capacity}`,
            right: `空 ${lesson.open}`,
            rightTone: 'ok',
            // Pressing the row opens the lesson's plan, while the row's share button forwards it.
            onPress: () => router.push(coachPlanRoute(lesson.scheduleId)),
            onShare: share(lesson),
          }))}
        />
      )}
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </Section>
  );
}

import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, spacing, textStyles } from '@/components/ui';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { SectionTitle, useToday } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import type { CoachToday, OpenLesson } from '@/lib/work/coaching/workbench';
import { coachInviteContent, coachPlanRoute, openSeatPreview, startText } from '@/lib/work/home/coach/rules';
import type { InviteContent } from '@/lib/work/home/invite';

import { LessonAgenda } from './LessonAgenda';

/** The free seats in a coach's own lessons: today's, and those of the next days. */
export function CoachInvitations({ today }: { today?: CoachToday | null }) {
  const [invite, setInvite] = useState<InviteContent | null>(null);
  const preview = openSeatPreview(today, useToday());
  const share = (lesson: OpenLesson) => () => setInvite(coachInviteContent(lesson));

  return (
    <>
      <SectionTitle
        title="课程邀约任务"
        hint={`本人今天尚未开课的课程${today ? `，剩余 ${formatNumber(today.vacancies)} 个学位可邀约` : ''}`}
      />
      {today?.invitations.length === 0 && (
        <Text style={textStyles.detailFaint}>今日暂无可邀约的剩余学位</Text>
      )}
      {today?.invitations.map((lesson) => (
        <Card key={lesson.scheduleId} flat style={styles.card}>
          <View style={styles.texts}>
            <Text style={textStyles.label}>{`${startText(lesson.startMin)} · ${lesson.name}`}</Text>
            <Text style={textStyles.captionMuted}>{`剩余 ${formatNumber(lesson.vacancy)} 个学位`}</Text>
          </View>
          <Button
            size="sm"
            variant="outline"
            icon="share-social-outline"
            title="转发邀约"
            onPress={share(lesson)}
          />
        </Card>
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
            onPress: () => router.push(coachPlanRoute(lesson.scheduleId)),
            onShare: share(lesson),
          }))}
        />
      )}
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, padding: spacing.md },
  texts: { flex: 1, gap: 2 },
});

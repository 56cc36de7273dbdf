import { router } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';

import { Button, Card, spacing, textStyles } from '@/components/ui';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { Hint, SectionTitle, useStadiumNames } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import * as coachApi from '@/lib/work/facades/coachApi';
import { lessonInviteContent, type InviteContent } from '@/lib/work/home/invite';
import type { StoreDay } from '@/lib/work/home/store/types';
import { useHomeQuery } from '@/lib/work/home/useHomeQuery';
import { minToHm } from '@/lib/work/plans/labels';
import { PLAN_STATUS } from '@/lib/work/plans/types';

const MOST_SHOWN = 8;

export function InviteTasks({ today, reloadKey }: StoreDay) {
  const storeNames = useStadiumNames();
  const [invite, setInvite] = useState<InviteContent | null>(null);
  const { data, loading, error } = useHomeQuery(
    () =>
      coachApi.schedules({
        date: today,
        status: String(PLAN_STATUS.open),
        availableForTrial: 1,
        pageSize: 30,
      }),
    [reloadKey, today],
    { cacheKey: 'components/work/home/StoreHome:invites' },
  );
  const lessons = data?.list.filter(({ surplusCount }) => surplusCount > 0).slice(0, MOST_SHOWN);

  return (
    <>
      <SectionTitle title="邀约任务" hint="今天尚未开课且有空学位的课，转发拉人；成交与新客归转发人" />
      {loading && <Hint>正在读取剩余学位…</Hint>}
      {!!error && <Hint tone="warn">{error}</Hint>}
      {lessons?.length === 0 && <Hint>今日暂无可邀约的剩余学位</Hint>}
      {lessons?.map((lesson) => (
        <Card key={lesson.id} padded style={styles.card}>
          <Pressable
            role="button"
            onPress={() => router.push(`/work/store/schedule/${lesson.id}`)}
            style={styles.texts}
          >
            <Text
              numberOfLines={1}
              style={textStyles.label}
            >{`${minToHm(lesson.startMin)} · ${lesson.name}`}</Text>
            <Text numberOfLines={1} style={textStyles.captionMuted}>
              {joined([`剩余 ${formatNumber(lesson.surplusCount)} 个学位`, lesson.coachName])}
            </Text>
          </Pressable>
          <Button
            title="转发邀约"
            icon="share-social-outline"
            variant="outline"
            size="sm"
            onPress={() => setInvite(lessonInviteContent(lesson, storeNames.get(lesson.stadiumId)))}
          />
        </Card>
      ))}
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
});

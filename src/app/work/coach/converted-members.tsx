/*
 * Lists trial records in the converted stage, 30 to a page, with a search by name or phone number.
 * The search text passes through two states, and only the submitted one reaches the query and the
 * list's filters. Rows are trial records rather than people, so one member can appear several
 * times.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, spacing, textStyles } from '@/components/ui';
import { Hint, SearchField, WorkList, WorkScreen } from '@/components/work/kit';
import * as coachApi from '@/lib/work/facades/coachApi';
import { askPage } from '@/lib/work/kit/paging';
import type { TrialRecord } from '@/lib/work/trials/types';

const PAGE_SIZE = 30;

export default function ConvertedMembers() {
  // Follows each keystroke in the field without touching the list.
  const [typed, setTyped] = useState('');
  // Set when a search is submitted, with outer spaces removed, so " Li " searches for "Li".
  // Submitting an empty field sets an empty keyword again, as at the start.
  const [keyword, setKeyword] = useState('');

  return (
    <WorkScreen raw title="成单会员">
      <WorkList
        fetcher={(page) =>
          askPage(coachApi.trials, { lifecycle: 'converted', keyword, page, pageSize: PAGE_SIZE })
        }
        filters={[keyword]}
        keyExtractor={({ id }) => String(id)}
        renderItem={(trial) => <ConvertedRow trial={trial} />}
        emptyIcon="people-outline"
        emptyTitle="暂无成交体验记录"
        header={
          <View style={styles.header}>
            <SearchField
              placeholder="搜索姓名或手机号"
              value={typed}
              onChangeText={setTyped}
              onSearch={() => setKeyword(typed.trim())}
            />
            <Hint>按已有成交体验记录展示，同一会员多次成交体验可能有多条记录；不推算业绩归属。</Hint>
          </View>
        }
      />
    </WorkScreen>
  );
}

/**
 * Names, phone and the other details may be missing, so each has a fallback text and the row keeps
 * its shape.
 */
function ConvertedRow({ trial }: { trial: TrialRecord }) {
  // Prefers the appointment time, then the schedule date, then a dash. With `||`, an empty string
  // counts as missing, just like null.
  const when = trial.appointAt || trial.scheduleDate || '—';
  return (
    <Card padded style={styles.card}>
      <View style={styles.top}>
        <Text selectable style={styles.name}>
          {trial.trialNickname || '未记录姓名'}
        </Text>
        <Text selectable style={textStyles.detailMuted}>
          {trial.trialPhone || '—'}
        </Text>
      </View>
      <Text numberOfLines={2} style={styles.line}>
        {`体验教练：${trial.coachName || '—'} · 门店：${trial.stadiumName || '—'}`}
      </Text>
      <Text numberOfLines={2} style={styles.line}>
        {`体验时间：${when} · 体验课程：${trial.scheduleName || trial.courseName || '—'}`}
      </Text>
    </Card>
  );
}

/**
 * The name's flex fills the row, which places the phone number at the right edge.
 */
const styles = StyleSheet.create({
  header: { gap: spacing.sm },
  card: { gap: spacing.xs },
  top: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  name: { ...textStyles.title, flex: 1 },
  line: { ...textStyles.captionMuted, lineHeight: 18 },
});

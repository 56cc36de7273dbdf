/*
 * Shows the summary card at the top of a class: name, dates, times, enrolment, coaches and a few
 * details. It only reads what it is given, and its single action opens the edit page. Lines whose
 * data is missing or needless are left out instead of being shown blank.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Card, InfoLine, spacing, TextAction } from '@/components/ui';
import { Divider, FilterRow, KV, Pill, STATUS_TINT, useStadiumNames } from '@/components/work/kit';
import { beforeTimeLabel, OPEN_MODE, openModeText } from '@/lib/work/classes/labels';
import { classEditHref } from '@/lib/work/classes/links';
import { useInStorePortal } from '@/lib/work/classes/lookups';
import { classSpaceText, classTimeText, coachCountText, isEnabled } from '@/lib/work/classes/rules';
import type { FixedClass } from '@/lib/work/classes/types';

import { TitleLine } from './TitleLine';

interface ClassHeadProps {
  row: FixedClass;
  students: number;
  /**
   * May be empty. The pill then falls back to the text coachCountText makes from the row, and
   * after that to "未安排".
   */
  coachText: string;
  courseName?: string;
  /**
   * Decided by the caller; here it only shows or hides the edit link.
   */
  canEdit: boolean;
}

export function ClassHead({ row, students, coachText, courseName, canEdit }: ClassHeadProps) {
  // The store line is dropped in the in-store portal.
  const inStore = useInStorePortal();
  const storeNames = useStadiumNames();
  // Only automatic scheduling has a lead time to show. For the other modes this is blank, so it
  // can be appended to the mode text without a check.
  const lead = row.openMode === OPEN_MODE.auto ? `（${beforeTimeLabel(row.beforeTime)}排课）` : '';

  // With 8 students and no totalNumber the pill reads 8/—, whereas a total of 0 is still shown as
  // 0.
  return (
    <Card padded style={styles.card}>
      <TitleLine name={row.name}>
        {!isEnabled(row) && <Pill text="已停用" tint={STATUS_TINT.failed} />}
        {canEdit && (
          <TextAction
            label="修改"
            accessibilityLabel="修改班级"
            onPress={() => router.push(classEditHref(row.id))}
          />
        )}
      </TitleLine>
      <InfoLine icon="calendar-outline" text={`开班日期：${row.startDate} 至 ${row.endDate}`} />
      <InfoLine icon="time-outline" text={`开班时间：${classTimeText(row)}`} />
      <FilterRow>
        <Pill text={`开班情况：${students}/${row.totalNumber ?? '—'}`} tint={STATUS_TINT.active} />
        <Pill text={`教练/老师：${coachText || coachCountText(row) || '未安排'}`} tint={STATUS_TINT.ready} />
      </FilterRow>
      <Divider />
      <View>
        <KV k="开课场地" v={classSpaceText(row)} />
        <KV k="排课方式" v={openModeText(row.openMode) + lead} />
        {!!courseName && <KV k="课程" v={courseName} />}
        {!inStore && <KV k="门店" v={storeNames.get(row.stadiumId)} />}
        {!!row.classLabel && <KV k="年龄段/级别" v={row.classLabel} />}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm },
});

/*
 * Holds what opens over a calendar of plans: a filter by status, a leap to another week and a plan
 * in brief. The filter, the week and the plan belong to the caller and choices go back through
 * callbacks; kept here are only whether the filter is open and which month is being leafed
 * through. The summary also asks the server for the plan's coaches, and makes do with the name in
 * the plan until they are there.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Avatar, Button, Chip, MonthGrid, Sheet, spacing, textStyles } from '@/components/ui';
import { FilterEntry, FilterRow, Hint, KV, useStadiumNames } from '@/components/work/kit';
import { monthOf } from '@/lib/format/calendar';
import { joined } from '@/lib/format/text';
import { parseDay, timeSpanText } from '@/lib/format/time';
import { serverDate } from '@/lib/http/serverClock';
import { useLoad } from '@/lib/load/useLoad';
import * as coachApi from '@/lib/work/facades/coachApi';
import { weekRange, type Week } from '@/lib/work/plans/calendar';
import { SCHEDULE_STATUS, SCHEDULE_STATUS_FILTERS } from '@/lib/work/plans/labels';
import { planHref } from '@/lib/work/plans/links';
import { numbersIn, statusFilterLabel, toggleStatusFilter } from '@/lib/work/plans/listRules';
import { signSummary } from '@/lib/work/plans/rules';
import { PLAN_STATUS, type TeachingPlan } from '@/lib/work/plans/types';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * `value` holds the chosen codes as one text, and an empty text means all statuses. Each tap is
 * reported at once, so the button in the footer only closes the sheet, and closing it another way
 * loses nothing.
 */
export function StatusSelect({ value, onChange }: { value: string; onChange: (status: string) => void }) {
  const [open, setOpen] = useState(false);
  const label = statusFilterLabel(value);
  // Read back from the text on each render, for the count on the entry as well as for the ticks,
  // so the two cannot disagree.
  const codes = numbersIn(value);
  const close = () => setOpen(false);
  return (
    <View style={styles.select}>
      <FilterEntry
        text={label}
        active={!!value}
        count={codes.length}
        accessibilityLabel={`上课状态，当前${label}`}
        onPress={() => setOpen(true)}
      />
      <Sheet
        visible={open}
        title="上课状态（可多选）"
        onClose={close}
        footer={<Button fullWidth title="完成" onPress={close} />}
      >
        <FilterRow>
          <Chip label="全部状态" selected={!value} onPress={() => onChange('')} />
          {SCHEDULE_STATUS_FILTERS.map((entry) => (
            <Chip
              checkbox
              key={entry.code}
              label={entry.label}
              selected={codes.includes(entry.code)}
              onPress={() => onChange(toggleStatusFilter(value, entry.code))}
            />
          ))}
        </FilterRow>
      </Sheet>
    </View>
  );
}

interface WeekSheetProps {
  /**
   * A pair of days: the Monday first, then the Sunday.
   */
  week: Week;
  today: string;
  onPick: (week: Week) => void;
  onClose: () => void;
}

/** Mounted for each opening, so that it begins at the month of the week that is shown. */
export function WeekSheet({ week: [monday, sunday], today, onPick, onClose }: WeekSheetProps) {
  // Worked out once, on mounting; a later change of `week` would not move the month. If the Monday
  // cannot be read as a day, the server's current month is shown.
  const [month, setMonth] = useState(() => monthOf(parseDay(monday) ?? serverDate()));

  // Any day stands for its whole week, so a Wednesday and the Friday after it give the same
  // result. The button back to this week takes the same path with today.
  function pick(day: string) {
    onPick(weekRange(day));
    onClose();
  }

  return (
    <Sheet
      visible
      title="选择日期"
      onClose={onClose}
      footer={<Button fullWidth variant="outline" title="回到本周" onPress={() => pick(today)} />}
    >
      <Hint>点一个日期，跳到它所在的那一周。</Hint>
      <MonthGrid
        yearArrows
        month={month}
        onMonthChange={setMonth}
        selected={monday}
        rangeEnd={sunday}
        today={today}
        onPick={pick}
      />
    </Sheet>
  );
}

interface PlanSummaryProps {
  plan: TeachingPlan;
  visible: boolean;
  onClose: () => void;
}

/**
 * Stays mounted while hidden, if the caller so wishes: `visible` is passed on to the sheet, and
 * the coaches are read either way.
 */
export function PlanSummary({ plan, visible, onClose }: PlanSummaryProps) {
  const portal = useWorkStore((s) => s.portal);
  const storeName = useStadiumNames().get(plan.stadiumId);
  // The coach's name is among the dependencies because a plan can change its coach and keep its
  // id. While there is no data, be it still loading or failed, the list is empty and the row below
  // falls back on the name in the plan; no error is shown.
  const coaches = useLoad(() => coachApi.schedule(plan.id), [plan.id, plan.coachName]).data?.coaches ?? [];
  // Follows the count without a space: 12 of 12 with 3 waiting reads `12/12（候补 3）`. With nobody
  // waiting it adds nothing.
  const waiting = plan.alternateCount > 0 ? `（候补 ${plan.alternateCount}）` : '';

  // Closes first, since the calendar stays beneath the pushed page and would otherwise still show
  // the sheet on return.
  function openDetail() {
    onClose();
    router.push(planHref(portal, plan.id));
  }

  // A coach without a name is shown by id. The state of the roll call is left out for a cancelled
  // plan, while its enrolment is still shown.
  return (
    <Sheet
      visible={visible}
      placement="center"
      title={plan.name}
      onClose={onClose}
      footer={<Button fullWidth title="查看详情" onPress={openDetail} />}
    >
      <Text style={styles.place}>{joined([storeName, plan.spaceName], ' ') || '未排场地'}</Text>
      {coaches.map(({ id, name, avatar, intro }) => (
        <View key={id} style={styles.coach}>
          <Avatar uri={avatar} name={name} size={44} />
          <View style={styles.coachTexts}>
            <Text style={textStyles.subtitle}>{name || `教练 ${id}`}</Text>
            {!!intro && <Text style={textStyles.captionMuted}>{intro}</Text>}
          </View>
        </View>
      ))}
      {coaches.length === 0 && <KV k="教练/老师" v={plan.coachName || '待安排'} />}
      <KV k="上课时间" v={`${plan.date} ${timeSpanText(plan.startMin, plan.endMin)}`} />
      <KV k="状态" v={SCHEDULE_STATUS[plan.status]?.text} />
      <KV k="报名情况" v={`${plan.useCount}/${plan.totalCount}${waiting}`} />
      {plan.status !== PLAN_STATUS.cancelled && (
        <KV k="点到状态" v={signSummary(plan.participantCount, plan.signCount).text} />
      )}
    </Sheet>
  );
}

/**
 * `coachTexts` takes the width left beside the picture, so a long introduction wraps there instead
 * of running out of the sheet.
 */
const styles = StyleSheet.create({
  select: { maxWidth: '50%' },
  place: { ...textStyles.detailMuted, marginBottom: spacing.md },
  coach: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, marginBottom: spacing.md },
  coachTexts: { flex: 1, gap: 2 },
});

/*
 * Sets when and where the plan takes place. Date and time go straight into the shared draft, and
 * courts are chosen in a sheet that marks which are taken at that time. Availability is asked for
 * by store and day, then compared on the device with the chosen period. Without a period, or
 * without an answer, a court's state is simply unknown and it can still be chosen. Choices take
 * effect as they are tapped, so closing the sheet discards nothing.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Button,
  Card,
  CheckMark,
  colors,
  ErrorLine,
  RetryLine,
  Sheet,
  spacing,
  textStyles,
} from '@/components/ui';
import { FormInput } from '@/components/work/kit/formFields';
import {
  DayStrip,
  Hint,
  pickedCountText,
  PickRow,
  PickRowLabel,
  TimeRangeField,
} from '@/components/work/kit';
import { toggleValue } from '@/lib/format/toggleValue';
import { spaceBusyReason } from '@/lib/work/courts/occupancy';
import * as businessApi from '@/lib/work/facades/businessApi';
import { rangeDuration } from '@/lib/work/kit/timeRange';
import {
  chosenCourts,
  courtText,
  durationHint,
  periodOf,
  timeFields,
  type PlanDraft,
} from '@/lib/work/plans/form';
import type { PlanForm } from '@/lib/work/plans/usePlanForm';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

/**
 * Length of the day strip. The chosen date is also printed above it, so it can be read even if the
 * strip doesn't reach that day.
 */
const DAYS_OFFERED = 30;

export function TimeAndPlaceCard({ form }: { form: PlanForm }) {
  const { draft, change, course, setting } = form;
  // Start and end are numbers, or null until chosen, so they are tested against null below: 0 is a
  // real value and must not count as missing.
  const { date, startMin, endMin } = draft;
  const [choosing, setChoosing] = useState(false);
  const hint = durationHint(draft, course);

  // A new time passes through `timeFields`, which sees the draft, the course and whether the plan
  // is already saved, and its result is applied in one change. The error line needs both ends: 600
  // to 600 shows it, 600 to 660 doesn't. It informs the user but blocks nothing here.
  return (
    <Card padded>
      <View style={styles.date}>
        <PickRowLabel required text="开课日期" />
        <Text style={textStyles.label}>{date}</Text>
      </View>
      <DayStrip days={DAYS_OFFERED} value={date} onChange={(day) => change({ date: day })} />
      <View style={styles.rows}>
        <TimeRangeField
          bare
          required
          label="上课时间"
          placeholder="选择上课时间"
          startMin={startMin}
          endMin={endMin}
          duration={rangeDuration(course?.courseMinute)}
          onChange={(start, end) => change(timeFields(draft, course, start, end, !!setting.plan))}
        />
        {startMin !== null && endMin !== null && endMin <= startMin && (
          <ErrorLine text="结束时间要大于开始时间" />
        )}
        {!!hint && <Hint lines={0}>{hint}</Hint>}
        <PickRow
          label="上课地点"
          value={courtText(draft, setting)}
          count={pickedCountText(chosenCourts(draft, setting).length, '个')}
          placeholder="可不选，可多选"
          onPress={() => setChoosing(true)}
        />
      </View>
      <CourtSheet form={form} visible={choosing} onClose={() => setChoosing(false)} />
    </Card>
  );
}

function CourtSheet({ form, visible, onClose }: { form: PlanForm; visible: boolean; onClose: () => void }) {
  const { draft, change, courts, setting } = form;
  const { stadiumId, date } = draft;
  // Empty while the draft has no period to check. That disables the query and leaves the state of
  // the courts unknown.
  const period = periodOf(draft);
  // Runs only while the sheet is open and a period is set. The time isn't among the arguments, so
  // moving from 600–660 to 660–720 reuses the same day's slots and just compares them again.
  const slots = useWorkQuery(businessApi.spaceAvailability, [stadiumId ?? 0, date], {
    enabled: visible && !!period,
  });
  // Until the court list has loaded, the ids are taken from the draft as they are. An edit made in
  // that time, such as typing a place, then keeps the saved courts instead of dropping them.
  const chosenIds = courts.data ? chosenCourts(draft, setting).map(({ id }) => id) : draft.courtIds;
  // Writes the resolved ids along with each edit and marks the courts as touched. `fields` comes
  // last so it can override: with [3, 5] chosen, passing `courtIds: [3]` stores [3], while passing
  // only `typedPlaces` stores [3, 5] and the text.
  const edit = (fields: Partial<PlanDraft>) => change({ courtIds: chosenIds, courtsEdited: true, ...fields });

  // Gives no reason unless both the period and the slots are there. The id of the plan being
  // edited is handed over so that its own booking can be told apart from those of others.
  const reasonOf = (id: number) =>
    period && slots.data && spaceBusyReason(slots.data, id, period.startMin, period.endMin, setting.plan?.id);

  // The footer button just closes, since edits are already in the draft. The button for locking no
  // court empties the ids but leaves hand-typed places, which are kept in a separate field. A
  // failed availability query warns without barring the rows, whereas a failed court list offers a
  // retry.
  return (
    <Sheet
      visible={visible}
      title="选择上课场地"
      onClose={onClose}
      footer={<Button fullWidth title="完成" onPress={onClose} />}
    >
      <View style={styles.sheet}>
        <Hint lines={0}>
          选了场地，保存时会直接锁定这些场地的上课时段，取消教学计划时自动释放；也可以先不锁定，之后再修改补上。
        </Hint>
        <Button size="sm" variant="outline" title="先不锁定场地" onPress={() => edit({ courtIds: [] })} />
        {!period && <Hint>先选好上课日期和时间，这里才能标出哪些场地空着。</Hint>}
        {slots.loading && <Hint>正在查看场地占用…</Hint>}
        {!!slots.error && (
          <Hint tone="warn" lines={0}>{`场地占用没查到（${slots.error}），仍可选择，保存时会再校验。`}</Hint>
        )}
        {!!courts.error && <RetryLine error={courts.error} onRetry={courts.reload} />}
        <View>
          {setting.courts.map(({ id, name }) => (
            <CourtRow
              key={id}
              name={name}
              reason={reasonOf(id)}
              chosen={chosenIds.includes(id)}
              onPress={() => edit({ courtIds: toggleValue(chosenIds, id) })}
            />
          ))}
        </View>
        {courts.data?.length === 0 && <Hint>本门店没有录入场地，可以在下面手填场地号。</Hint>}
        <FormInput
          label="手填场地号"
          placeholder="门店里没有的场地，如 3号场，多个用顿号隔开"
          maxLength={60}
          value={draft.typedPlaces}
          onChangeText={(typedPlaces) => edit({ typedPlaces })}
        />
        <Hint>手填的只记场地号，不锁定场地。</Hint>
      </View>
    </Sheet>
  );
}

interface CourtRowProps {
  name: string;
  /** Why it is taken: empty when it is free, null when that is not known. */
  reason: string | null;
  /**
   * Also keeps a taken court tappable, see `barred` below.
   */
  chosen: boolean;
  onPress: () => void;
}

function CourtRow({ name, reason, chosen, onPress }: CourtRowProps) {
  // Null prints nothing, '' prints the word for free, and a text prints itself. The null test has
  // to come first, or an unknown court would be shown as free.
  const state = reason === null ? '' : reason || '空闲';
  // A taken court can't be newly chosen, but one already chosen can still be unticked. Without the
  // second test, moving the time onto another booking would leave the user with a court they
  // couldn't remove.
  const barred = !!reason && !chosen;
  return (
    <Pressable
      role="checkbox"
      aria-label={`${name} ${state}`.trim()}
      aria-checked={chosen}
      disabled={barred}
      onPress={() => onPress()}
      style={[styles.court, barred && styles.barred]}
    >
      <CheckMark checked={chosen} size={20} />
      <Text style={textStyles.body}>{name}</Text>
      <Text style={[styles.state, !!reason && styles.taken]}>{state}</Text>
    </Pressable>
  );
}

/**
 * `taken` follows `state` in the style array, so its accent colour replaces the teal of a free
 * court.
 */
const styles = StyleSheet.create({
  date: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: spacing.sm },
  rows: { marginTop: spacing.xs },
  sheet: { gap: spacing.sm },
  court: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  barred: { opacity: 0.55 },
  state: { ...textStyles.caption, flex: 1, textAlign: 'right', color: colors.teal },
  taken: { color: colors.accent },
});

/*
 * Draws the sections of the form for organizing a tournament: the basics, the dates, and the
 * contact with its notes. The parent owns the draft; a card reads it and sends back only the
 * changed fields through `onChange`. The fields depend on each other in the dates card, where the
 * chosen match days limit the deadlines on offer. Both of its rows of days are drawn by `DayRow`.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Block,
  Chip,
  ChipRow,
  colors,
  LabeledChips,
  PhoneField,
  showAlert,
  spacing,
  TextField,
  textStyles,
  useChosenInSight,
} from '@/components/ui';
import { daysFrom } from '@/lib/format/time';
import { useToday } from '@/lib/load/useNow';
import { SPORTS } from '@/lib/sports/catalogue';
import { TENNIS, toggleDay, type OrganizeDraft } from '@/lib/tournament/organizeForm';

import { DayChip } from './DayChip';

const MATCH_DAYS = 90;
/**
 * Counts from the start of the match days' list, so a value above `MATCH_DAYS` would add nothing.
 */
const DEADLINE_DAYS = 45;

interface DraftProps {
  draft: OrganizeDraft;
  onChange: (fields: Partial<OrganizeDraft>) => void;
}

/**
 * `poster` is a finished element from the parent, and `city` only completes the label of the
 * address field, which does without the brackets when it is empty. Only the tennis chip writes to
 * the draft. The other sports are dimmed but can still be pressed, and answer with an alert that
 * leaves the draft as it was.
 */
export function BasicsCard({
  draft,
  onChange,
  city,
  poster,
}: DraftProps & { city: string; poster: ReactNode }) {
  return (
    <Block title="基本信息">
      {poster}
      <TextField
        label="赛事名称"
        placeholder="如「青禾俱乐部周末双打赛」"
        maxLength={60}
        value={draft.title}
        onChangeText={(title) => onChange({ title })}
      />
      <LabeledChips label="运动项目">
        {SPORTS.map(({ id, name }) =>
          id === TENNIS ? (
            <Chip
              key={id}
              size="sm"
              label={name}
              selected={draft.sportTypeId === id}
              onPress={() => onChange({ sportTypeId: id })}
            />
          ) : (
            <View key={id} style={styles.unsupported}>
              <Chip
                size="sm"
                label={name}
                onPress={() => showAlert('暂时还不支持', `${name}赛事暂未开放，目前仅支持网球。`)}
              />
            </View>
          ),
        )}
      </LabeledChips>
      <TextField
        label={city ? `比赛地点（${city}）` : '比赛地点'}
        placeholder="场馆名称或详细地址"
        value={draft.address}
        onChangeText={(address) => onChange({ address })}
      />
    </Block>
  );
}

export function DatesCard({ draft: { matchDates, deadline }, onChange }: DraftProps) {
  const days = daysFrom(useToday(), MATCH_DAYS).map(({ day }) => day);
  // A deadline may not lie after any match day. The days are compared as strings, so their format
  // must sort in date order. With match days 5 and 8, days up to 5 remain; with none chosen,
  // `every` is true and all stay. The current deadline passes even when a match day added later
  // makes it too late: deadline 6 and a new match day 4 leave the days up to 4 and also 6, so the
  // choice does not vanish from the row.
  const isInTime = (day: string) => day === deadline || matchDates.every((matchDay) => day <= matchDay);
  return (
    <Block
      title="比赛日期"
      aside={<Text style={textStyles.captionFaint}>{`可多选 · 已选 ${matchDates.length} 天`}</Text>}
    >
      <DayRow
        label="比赛日期"
        multiple
        days={days}
        chosen={matchDates}
        onPick={(day) => onChange({ matchDates: toggleDay(matchDates, day) })}
      />
      <Text style={styles.label}>报名截止（选填）</Text>
      <DayRow
        label="报名截止"
        days={days.slice(0, DEADLINE_DAYS).filter(isInTime)}
        chosen={[deadline]}
        onPick={(day) => onChange({ deadline: day })}
      >
        <DayChip day="不限" selected={!deadline} onPress={() => onChange({ deadline: '' })} />
      </DayRow>
    </Block>
  );
}

interface DayRowProps {
  label: string;
  days: readonly string[];
  chosen: readonly string[];
  /**
   * Only passed on to the chips. Whether a pick adds a day or replaces the last one is up to
   * `onPick`.
   */
  multiple?: boolean;
  onPick: (day: string) => void;
  /** Stands before the days. */
  children?: ReactNode;
}

/** Opens with its first chosen day in sight. */
function DayRow({ label, days, chosen, multiple, onPick, children }: DayRowProps) {
  // The initializer runs on the first render only, so later picks do not move the row under the
  // member's finger. It searches `days`, not `chosen`, and so finds the first in the row's order:
  // chosen days 9 and 3 give 3. It is undefined when nothing is chosen.
  const [first] = useState(() => days.find((day) => chosen.includes(day)));
  // The two belong together: `row` goes to the row that scrolls, and `place(day)` to the matching
  // chip's `onLayout`.
  const { row, place } = useChosenInSight(first);

  return (
    <View role="group" aria-label={label} style={styles.days}>
      <ChipRow ref={row} inset={spacing.lg}>
        {children}
        {days.map((day) => (
          <DayChip
            key={day}
            withWeekday
            multiple={multiple}
            day={day}
            selected={chosen.includes(day)}
            onPress={() => onPick(day)}
            onLayout={place(day)}
          />
        ))}
      </ChipRow>
    </View>
  );
}

/**
 * Checks nothing itself beyond the length limits of 2000 and 500 characters. The phone number is
 * the one field here not labelled as optional.
 */
export function ContactCard({ draft, onChange }: DraftProps) {
  return (
    <Block title="联系与说明">
      <TextField
        label="主办方（选填）"
        placeholder="俱乐部 / 个人名称"
        value={draft.organizerName}
        onChangeText={(organizerName) => onChange({ organizerName })}
      />
      <TextField
        label="联系人（选填）"
        placeholder="姓名"
        value={draft.contactName}
        onChangeText={(contactName) => onChange({ contactName })}
      />
      <PhoneField
        label="联系电话"
        placeholder="球友报名后联系你用"
        value={draft.contactPhone}
        onChangeText={(contactPhone) => onChange({ contactPhone })}
      />
      <TextField
        multiline
        label="赛事说明（选填）"
        placeholder="赛制、用球、集合时间、注意事项…"
        maxLength={2000}
        value={draft.rulesText}
        onChangeText={(rulesText) => onChange({ rulesText })}
      />
      <TextField
        multiline
        label="退款说明（选填）"
        placeholder="会以醒目样式展示给报名的球友"
        maxLength={500}
        value={draft.refundNote}
        onChangeText={(refundNote) => onChange({ refundNote })}
      />
    </Block>
  );
}

/**
 * The negative margin of `days` and the equal `inset` of the chip row cancel out: the chips start
 * in line with the card's text but scroll to its edges.
 */
const styles = StyleSheet.create({
  unsupported: { opacity: 0.45 },
  label: { ...textStyles.label, color: colors.inkSecondary },
  days: { marginHorizontal: -spacing.lg },
});

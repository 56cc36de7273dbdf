// The fields that publishing and editing a tournament share.
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Chip, LabeledChips, TextField } from '@/components/ui';
import { ChipStrip, dayStrip, FieldLabel, Hint, useToday } from '@/components/work/kit';
import {
  endTimeLabel,
  endTimeOptions,
  isInLevelRange,
  levelLabel,
  LEVELS,
  nextLevelRange,
  startTimeOptions,
  type PublishForm,
} from '@/lib/work/tournaments/form';
import { categoryText, drawText, levelLimitText } from '@/lib/work/tournaments/texts';
import { DOUBLES, SINGLES } from '@/lib/work/tournaments/types';

import { tournamentStyles } from './tournamentStyles';

/**
 * The fields hold no state: they show the form and report only what changed, so the owner has to
 * merge the changes into its form.
 */
interface FieldProps {
  form: PublishForm;
  onChange: (changes: Partial<PublishForm>) => void;
}

/**
 * Options are the raw values that onPick gives back; labelOf only changes how they read. The
 * children go below the strip, inside the same group.
 */
interface StripFieldProps {
  label: string;
  options: readonly string[];
  labelOf?: (option: string) => string;
  value: string;
  onPick: (option: string) => void;
  children?: ReactNode;
}

/**
 * Without labelOf an option is its own label. The group carries the label for screen readers too,
 * as the chips alone do not say what is being picked.
 */
function StripField({ label, options, labelOf = String, value, onPick, children }: StripFieldProps) {
  return (
    <View role="group" aria-label={label} style={tournamentStyles.field}>
      <FieldLabel text={label} />
      <ChipStrip
        options={options.map((option) => ({ value: option, label: labelOf(option) }))}
        value={value}
        onChange={onPick}
      />
      {children}
    </View>
  );
}

/**
 * Date, start and end of the match. Picking a start sets the end in the same change through
 * endAfter, so the form never passes through a state with the new start and the old end. Picking
 * an end leaves the start alone.
 */
export function WhenFields({
  form,
  onChange,
  endAfter,
  hint,
}: FieldProps & { endAfter: (start: string) => string; hint?: string }) {
  const today = useToday();
  // Maps each date of the strip to its chip text. A label that contains a digit would repeat the
  // date, so the weekday replaces it; a label without digits is kept. The slice drops the first
  // five characters, so 2030-03-05 is shown as 03-05.
  const labels = new Map(
    dayStrip(today, today).map(({ date, label, weekday }) => [
      date,
      `${/\d/.test(label) ? weekday : label} ${date.slice(5)}`,
    ]),
  );
  // A match date outside the strip, such as a past one, is put in front so that the current value
  // still has a chip. It is not in the map, so labelOf falls back to the raw date. The start and
  // end options are given the current times as well.
  return (
    <>
      <StripField
        label="比赛日期"
        options={[...(labels.has(form.matchDate) ? [] : [form.matchDate]), ...labels.keys()]}
        labelOf={(date) => labels.get(date) ?? date}
        value={form.matchDate}
        onPick={(matchDate) => onChange({ matchDate })}
      />
      <StripField
        label="开始时间"
        options={startTimeOptions(form.startTime)}
        value={form.startTime}
        onPick={(startTime) => onChange({ startTime, endTime: endAfter(startTime) })}
      />
      <StripField
        label="结束时间"
        options={endTimeOptions(form.startTime, form.endTime)}
        labelOf={endTimeLabel}
        value={form.endTime}
        onPick={(endTime) => onChange({ endTime })}
      >
        {!!hint && <Hint lines={0}>{hint}</Hint>}
      </StripField>
    </>
  );
}

/**
 * Two independent choices share one line of chips: the category and the draw size. Each press
 * changes only its own field. A draw size other than 4 or 8 leaves both size chips unselected.
 */
export function FormatField({ form, onChange }: FieldProps) {
  return (
    <LabeledChips label="项目 / 签位">
      {[SINGLES, DOUBLES].map((category) => (
        <Chip
          key={category}
          size="sm"
          label={categoryText(category)}
          selected={category === form.category}
          onPress={() => onChange({ category })}
        />
      ))}
      {[4, 8].map((drawSize) => (
        <Chip
          key={drawSize}
          size="sm"
          label={drawText(drawSize)}
          selected={drawSize === form.drawSize}
          onPress={() => onChange({ drawSize })}
        />
      ))}
    </LabeledChips>
  );
}

/**
 * The chips show a range rather than a single choice: each level within the form's range is
 * selected. A press does not simply toggle its chip; nextLevelRange works out the new range from
 * the old limits and the pressed level. The hint spells out the limit, or shows noLimitText when
 * levelLimitText returns nothing.
 */
export function LevelField({
  form,
  onChange,
  label,
  noLimitText,
}: FieldProps & { label: string; noLimitText: string }) {
  return (
    <View style={tournamentStyles.field}>
      <LabeledChips label={label}>
        {LEVELS.map((level) => (
          <Chip
            key={level}
            size="sm"
            label={levelLabel(level)}
            selected={isInLevelRange(form, level)}
            onPress={() => onChange(nextLevelRange(form.levelMin, form.levelMax, level))}
          />
        ))}
      </LabeledChips>
      <Hint lines={0}>{levelLimitText(form) || noLimitText}</Hint>
    </View>
  );
}

export function NameField({ form, onChange, maxLength }: FieldProps & { maxLength?: number }) {
  return (
    <TextField
      label="比赛名称"
      placeholder="如 周三 3.0 级单打赛"
      maxLength={maxLength}
      value={form.name}
      onChangeText={(name) => onChange({ name })}
    />
  );
}

/**
 * The fee stays the text that was typed, so partial input such as "12." survives while typing;
 * turning it into an amount is left to the form's owner. With withFee off the court field takes
 * the full width.
 */
export function CourtAndFee({
  form,
  onChange,
  courtLength,
  withFee = true,
}: FieldProps & { courtLength?: number; withFee?: boolean }) {
  return (
    <View style={tournamentStyles.pair}>
      <View style={tournamentStyles.grow}>
        <TextField
          label="场地号"
          placeholder="如 3号场"
          maxLength={courtLength}
          value={form.courtNo}
          onChangeText={(courtNo) => onChange({ courtNo })}
        />
      </View>
      {withFee && (
        <View style={tournamentStyles.grow}>
          <TextField
            label="报名费（元，0=免费）"
            placeholder="0"
            inputMode="decimal"
            value={form.fee}
            onChangeText={(fee) => onChange({ fee })}
          />
        </View>
      )}
    </View>
  );
}

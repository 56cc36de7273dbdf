/*
 * Draws the weekday chips and the filter buttons above a list of classes. The filter belongs to
 * the caller: a press sends up only the keys that change, and null stands for no restriction on a
 * single-choice key. Each button keeps just its own open state and passes the rest of its props to
 * the option sheet.
 */
import { useState } from 'react';

import { Chip, ChipRow } from '@/components/ui';
import { FilterEntry, FilterRow } from '@/components/work/kit';
import { FormOptionSheet } from '@/components/work/kit/formPickers';
import { OPEN_MODE_OPTIONS, openModeText, WEEK_SHORT, type NumberOption } from '@/lib/work/classes/labels';
import { classSpaceOptions, coachLabel, type ClassFilter } from '@/lib/work/classes/rules';
import type { FixedClass } from '@/lib/work/classes/types';
import { labeled, type NamedOption } from '@/lib/work/kit/options';
import { useWorkStore } from '@/lib/workSession/workStore';

interface ClassFiltersProps {
  filter: ClassFilter;
  /**
   * Receives a partial filter, which the caller has to merge into the current one.
   */
  onChange: (fields: Partial<ClassFilter>) => void;
  /** Only their courses and courts are offered. */
  classes: readonly FixedClass[];
  courses: readonly NamedOption[];
  /**
   * Offered in full, unlike the courses, which are narrowed to those that have a class.
   */
  coaches: readonly NamedOption[];
}

export function ClassFilters({ filter, onChange, classes, courses, coaches }: ClassFiltersProps) {
  // In the coach portal the coach button is left out.
  const coaching = useWorkStore((s) => s.portal === 'coach');
  // Builds the button and sheet props for one single-choice key. With courseId 7, selected is [7]
  // and text is that course's label; with null, selected is empty and text is the clear label. An
  // id without a matching option also reads as the clear label, though the button still counts as
  // active.
  const oneOf = (key: 'courseId' | 'coachId' | 'spaceId', options: NumberOption[], clearLabel: string) => ({
    options,
    clearLabel,
    text: options.find(({ value }) => value === filter[key])?.label ?? clearLabel,
    selected: filter[key] === null ? [] : [filter[key]],
    // An empty array means the choice was cleared, so the missing id becomes null.
    onChange: ([id]: number[]) => onChange({ [key]: id ?? null }),
  });
  const taught = courses.filter(({ id }) => classes.some(({ courseId }) => courseId === id));
  const coachOptions = coaches.map((coach) => ({ value: coach.id, label: coachLabel(coach) }));

  // The chip index is the week value, with 0 for the whole week. If week is 3, pressing chip 5
  // sends 5, while pressing chip 3 again or chip 0 sends null.
  return (
    <>
      <ChipRow>
        {WEEK_SHORT.map((label, week) => (
          <Chip
            key={label}
            size="sm"
            label={label || '全周'}
            selected={week === (filter.week ?? 0)}
            onPress={() => onChange({ week: week === 0 || week === filter.week ? null : week })}
          />
        ))}
      </ChipRow>
      <FilterRow>
        <FilterButton title="课程" {...oneOf('courseId', labeled(taught), '全部课程')} />
        {!coaching && <FilterButton title="教练" {...oneOf('coachId', coachOptions, '全部教练')} />}
        <FilterButton
          title="场地"
          emptyText="班级都还没设置上课场地"
          {...oneOf('spaceId', classSpaceOptions(classes), '全部场地')}
        />
        <FilterButton
          multiple
          title="排课方式"
          text={filter.openModes.map(openModeText).join('、') || '排课方式'}
          options={OPEN_MODE_OPTIONS}
          selected={filter.openModes}
          onChange={(openModes) => onChange({ openModes })}
        />
      </FilterRow>
    </>
  );
}

/**
 * Taken from the sheet's own props, so the two stay in step. The omitted pair is supplied by
 * FilterButton.
 */
type SheetProps = Omit<Parameters<typeof FormOptionSheet<number>>[0], 'visible' | 'onClose'>;

function FilterButton({ text, ...sheet }: SheetProps & { text: string }) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <FilterEntry
        text={text}
        accessibilityLabel={`筛选：${text}`}
        active={sheet.selected.length > 0}
        count={sheet.selected.length}
        onPress={() => setOpen(true)}
      />
      <FormOptionSheet {...sheet} visible={open} onClose={() => setOpen(false)} />
    </>
  );
}

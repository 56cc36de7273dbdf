/*
 * Renders a row of chips that narrow the candidate list, plus a sheet with position, source and
 * store choices. The filters live with the caller: a press hands `onChange` the changed fields,
 * and the new selection comes back through the `filters` prop. Local state is just whether the
 * sheet is open, which also gates the two lookups that fill its options. `Ticks` draws both
 * multi-choice groups in the same way.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { Chip, LabeledChips, Sheet } from '@/components/ui';
import { FilterFooter } from '@/components/work/hr/FilterFooter';
import { HrPick } from '@/components/work/kit';
import { toggleValue } from '@/lib/format/toggleValue';
import { CANDIDATE_POSITIONS } from '@/lib/work/approvals/hrFlow';
import * as storeApi from '@/lib/work/facades/storeApi';
import { hrApi } from '@/lib/work/hr/hrApi';
import { NO_TALENT_FILTERS, talentFilterCount, type HrFilters } from '@/lib/work/hr/list';
import { filterCountText, idOptions } from '@/lib/work/kit/options';
import { stadiumsInScope } from '@/lib/workSession/choice';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { ErrorLines } from '../ErrorLines';
import { sheetStyles } from '../sheetStyles';

interface TalentChipsProps {
  filters: HrFilters;
  /**
   * Receives only the fields that changed, so the caller must merge them over the filters it
   * already has. Replacing the whole object would drop the others.
   */
  onChange: (changes: Partial<HrFilters>) => void;
}

const ARCHIVE_CHOICES = [
  ['', '全部人才'],
  ['active', '未归档'],
  ['archived', '已归档'],
] as const;

/** The filters of the candidates' list. Every choice in their sheet takes effect at once. */
export function TalentChips({ filters, onChange }: TalentChipsProps) {
  const [open, setOpen] = useState(false);
  // Tied to the open sheet, since the chips outside it need no options. Until data arrives the
  // names fall back to an empty list, so only the "all" chip shows, and it is unselected if
  // sources are already ticked.
  const sources = useWorkQuery(hrApi.recruitSources, [], { enabled: open, cached: true });
  const campuses = useWorkQuery(storeApi.staffStadiumOptions, [], { enabled: open, cached: true });
  const access = useWorkStore((s) => s.access);
  const count = talentFilterCount(filters);

  // Reset sends the cleared fields through the same `onChange` and leaves the sheet open. Done has
  // nothing to submit and merely closes it.
  const footer = <FilterFooter onReset={() => onChange(NO_TALENT_FILTERS)} onDone={() => setOpen(false)} />;

  return (
    <>
      <Chip size="sm" label={filterCountText(count)} selected={count > 0} onPress={() => setOpen(true)} />
      {ARCHIVE_CHOICES.map(([archive, label]) => (
        <Chip
          key={archive}
          size="sm"
          tone="soft"
          label={label}
          selected={archive === filters.archive}
          onPress={() => onChange({ archive })}
        />
      ))}
      <Sheet visible={open} title="筛选简历库" footer={footer} onClose={() => setOpen(false)}>
        <View style={sheetStyles.stack}>
          <Ticks
            label="岗位类别"
            all="全部岗位"
            names={CANDIDATE_POSITIONS}
            ticked={filters.positions}
            onChange={(positions) => onChange({ positions })}
          />
          <Ticks
            label="招聘渠道"
            all="全部渠道"
            names={sources.data ?? []}
            ticked={filters.sources}
            onChange={(ticked) => onChange({ sources: ticked })}
          />
          <HrPick
            label="归属门店"
            value={filters.campus}
            options={[
              { value: '', label: '全部门店' },
              ...idOptions(stadiumsInScope(campuses.data ?? [], access)),
            ]}
            onChange={(campus) => onChange({ campus })}
          />
          <ErrorLines errors={[sources.error, campuses.error]} />
        </View>
      </Sheet>
    </>
  );
}

interface TicksProps {
  label: string;
  all: string;
  names: readonly string[];
  ticked: string[];
  onChange: (ticked: string[]) => void;
}

/**
 * An empty `ticked` stands for no restriction: the `all` chip is selected exactly then, and
 * pressing it sends an empty list. Every other press sends a complete new list from `toggleValue`,
 * not just the name that was pressed.
 */
function Ticks({ label, all, names, ticked, onChange }: TicksProps) {
  return (
    <LabeledChips label={label}>
      <Chip size="sm" label={all} selected={ticked.length === 0} onPress={() => onChange([])} />
      {names.map((name) => (
        <Chip
          key={name}
          checkbox
          size="sm"
          label={name}
          selected={ticked.includes(name)}
          onPress={() => onChange(toggleValue(ticked, name))}
        />
      ))}
    </LabeledChips>
  );
}

/*
 * Draws the form in which staff narrow a member list. Each field reads the pending choice and
 * hands its changes to one merge function, so edits stay in `props.pending`, which the frame
 * receives too, along with the initial filters. The advisor, group and channel fields appear only
 * where the portal's filter keys include them; the rest do not depend on the portal.
 */
import { Chip } from '@/components/ui';
import { ChipsField, ChoiceField } from '@/components/work/kit';
import * as membersApi from '@/lib/work/facades/membersApi';
import { memberFilterKeys, memberFiltersInitial, type MemberFilters } from '@/lib/work/members/filters';
import { MEMBER_BUSINESS_TYPES, MEMBER_STATUS_OPTIONS, MEMBER_TYPE_OPTIONS } from '@/lib/work/members/labels';
import { useWorkStore } from '@/lib/workSession/workStore';

import { DaysField } from './dayFields';
import { FilterSheetFrame, type FilterSheetProps } from './FilterSheetFrame';
import { TickChips } from './TickChips';
import { ManyOptionsField } from './ManyOptionsField';

/**
 * Keyed by the filter field that an entry edits, so one key picks the texts, the loader, the
 * current ids and the field to change.
 */
const LISTS = {
  advisorId: { label: '销售', placeholder: '全部销售（可多选）', load: membersApi.allAdvisors },
  groupId: { label: '客户分组', placeholder: '全部分组（可多选）', load: membersApi.groups },
  channelId: { label: '客户来源', placeholder: '全部来源（可多选）', load: membersApi.channels },
};

/**
 * Null stands for no restriction by type and gets a chip of its own at the head of the list.
 */
const MEMBER_TYPES = [{ value: null, label: '全部客户' }, ...MEMBER_TYPE_OPTIONS];

export function MemberFilterSheet(props: FilterSheetProps<MemberFilters>) {
  const { choice: filters, setChoice } = props.pending;
  const keys = memberFilterKeys(useWorkStore((s) => s.portal));
  // Merges into the filters of this render, so fields that change together, such as the two dates,
  // must go in one call.
  const change = (changes: Partial<MemberFilters>) => setChoice({ ...filters, ...changes });

  // Gives false, which renders nothing, if the portal's keys lack this one. Picking ids 3 and 5
  // for `groupId` calls `change({ groupId: [3, 5] })` and leaves the other filters alone.
  const listField = (key: keyof typeof LISTS) =>
    keys.includes(key) && (
      <ManyOptionsField {...LISTS[key]} ids={filters[key]} onChange={(ids) => change({ [key]: ids })} />
    );

  return (
    <FilterSheetFrame {...props} maxHeightRatio={0.85} initial={memberFiltersInitial()}>
      {listField('advisorId')}
      <ChipsField label="状态" hint="可多选；不选只看正常和停用的客户">
        <Chip
          size="sm"
          label="全部状态"
          selected={filters.statuses.length === 0}
          onPress={() => change({ statuses: [] })}
        />
        <TickChips
          options={MEMBER_STATUS_OPTIONS}
          ticked={filters.statuses}
          onChange={(statuses) => change({ statuses })}
        />
      </ChipsField>
      <ChoiceField
        label="业务类型"
        options={MEMBER_BUSINESS_TYPES}
        value={filters.businessType}
        onChange={(businessType) => change({ businessType })}
      />
      <ChipsField label="客户类型" hint="按上面选的业务类型算">
        {MEMBER_TYPES.map(({ value, label }) => (
          <Chip
            key={label}
            size="sm"
            label={label}
            selected={filters.memberType === value}
            onPress={() => change({ memberType: value })}
          />
        ))}
      </ChipsField>
      {listField('groupId')}
      {listField('channelId')}
      <DaysField
        label="加入时间"
        placeholder="选择加入时间"
        start={filters.dateStart}
        end={filters.dateEnd}
        onChange={(dateStart, dateEnd) => change({ dateStart, dateEnd })}
      />
    </FilterSheetFrame>
  );
}

/*
 * Builds the filter sheet for the card list, along with the category chips it uses. The sheet
 * edits the pending choice owned by its caller: Fields reads the filters and answers a change with
 * a complete new filters object. The portal decides whether advisor and coach can be filtered on.
 * Package and card item are linked, as the chosen package narrows the items on offer.
 */
import { useState } from 'react';

import { Chip } from '@/components/ui';
import { ChipsField, OneOptionField, pickedOptionsText, useMemberOptions } from '@/components/work/kit';
import { DaysField } from '@/components/work/members/dayFields';
import { FilterSheetFrame, type FilterSheetProps } from '@/components/work/members/FilterSheetFrame';
import { TickChips } from '@/components/work/members/TickChips';
import { ManyOptionsField } from '@/components/work/members/ManyOptionsField';
import {
  cardFilterKeys,
  cardFiltersInitial,
  cardTypesOfPackage,
  pickCardPackage,
  type CardFilters,
} from '@/lib/work/cards/filters';
import { CARD_CATEGORY_OPTIONS, CARD_FILTER_STATUS_OPTIONS } from '@/lib/work/cards/labels';
import type { CardItem } from '@/lib/work/cards/types';
import * as membersApi from '@/lib/work/facades/membersApi';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * null stands for no category filter and selects the chip named by allLabel.
 */
interface CategoryChipsProps {
  allLabel: string;
  value: number | null;
  onChange: (category: number | null) => void;
}

/**
 * Returns a bare array of chips, so the caller supplies the row around them. The label is the
 * React key, which means allLabel must differ from the category labels.
 */
export const CategoryChips = ({ allLabel, value, onChange }: CategoryChipsProps) =>
  [{ value: null, label: allLabel }, ...CARD_CATEGORY_OPTIONS].map((option) => (
    <Chip
      key={option.label}
      size="sm"
      label={option.label}
      selected={option.value === value}
      onPress={() => onChange(option.value)}
    />
  ));

/**
 * The initial filters are built from the memberId in the pending choice, so a sheet opened for one
 * member keeps that member in its starting state.
 */
export function CardFilterSheet(props: FilterSheetProps<CardFilters>) {
  const { choice: filters, setChoice } = props.pending;
  return (
    <FilterSheetFrame {...props} maxHeightRatio={0.88} initial={cardFiltersInitial(filters.memberId)}>
      <Fields filters={filters} onChange={setChoice} />
    </FilterSheetFrame>
  );
}

function Fields({ filters, onChange }: { filters: CardFilters; onChange: (filters: CardFilters) => void }) {
  // These keys are tested twice for advisor and coach: once for the option load and once for
  // showing the field. Both tests must name the same key.
  const keys = cardFilterKeys(useWorkStore((s) => s.portal));
  // Merges into the filters of the current render. Two calls in a row would both start from the
  // same object and the second would undo the first, which is why a start and end day are changed
  // in one call.
  const change = (changes: Partial<CardFilters>) => onChange({ ...filters, ...changes });
  // The full card items are kept beside the option list because matching them to a package needs
  // more than an option's value and label. Until they load this is empty, and so is the list of
  // items on offer.
  const [items, setItems] = useState<CardItem[]>([]);
  const advisors = useMemberOptions(keys.includes('advisorId'), membersApi.allAdvisors);
  const coaches = useMemberOptions(keys.includes('coachId'), membersApi.coaches);
  const packages = useMemberOptions(true, membersApi.cardPackages);
  // Fills items as a side effect of loading the options, so both come from the same response.
  const types = useMemberOptions(true, async () => {
    const loaded = await membersApi.cardTypes();
    setItems(loaded);
    return loaded;
  });
  // Ids of the items that belong to the chosen package. The card item field keeps the options
  // whose value is among them: with options 1, 2, 3 and offered 2, 3, it lists 2 and 3.
  const offered = cardTypesOfPackage(items, filters.packageId).map(({ id }) => id);

  // Gives false, which React renders as nothing, when the portal lacks the key. Otherwise one
  // field serves both roles, and the computed property writes the id under the key it was given.
  const staffField = (key: 'advisorId' | 'coachId', label: string, list: typeof advisors) =>
    keys.includes(key) && (
      <OneOptionField
        label={label}
        placeholder={`请选择${label}`}
        title={`请选择${label}`}
        clearLabel={`全部${label}`}
        list={list}
        value={filters[key]}
        onChange={(id) => change({ [key]: id })}
      />
    );

  // The package field is the one that calls onChange directly. pickCardPackage needs the items to
  // work out the whole new filters object, since a change of package also concerns the card item
  // picked before.
  return (
    <>
      <ChipsField label="卡类型">
        <CategoryChips
          allLabel="全部"
          value={filters.category}
          onChange={(category) => change({ category })}
        />
      </ChipsField>
      {staffField('advisorId', '销售', advisors)}
      {staffField('coachId', '教练', coaches)}
      <ChipsField label="状态" hint="默认不含已取消；可多选，不选 = 全部">
        <TickChips
          options={CARD_FILTER_STATUS_OPTIONS}
          ticked={filters.statuses}
          onChange={(statuses) => change({ statuses })}
        />
      </ChipsField>
      <ManyOptionsField
        label="来源渠道"
        placeholder="全部渠道（可多选）"
        load={membersApi.channels}
        ids={filters.channelIds}
        textOf={(options) => pickedOptionsText(options, filters.channelIds, '')}
        onChange={(channelIds) => change({ channelIds })}
      />
      <DaysField
        label="购买时间"
        start={filters.buyStart}
        end={filters.buyEnd}
        onChange={(buyStart, buyEnd) => change({ buyStart, buyEnd })}
      />
      <DaysField
        label="过期时间"
        start={filters.expireStart}
        end={filters.expireEnd}
        onChange={(expireStart, expireEnd) => change({ expireStart, expireEnd })}
      />
      <OneOptionField
        label="会员分类"
        placeholder="会员卡类型"
        title="选择会员卡类型"
        clearLabel="全部会员卡类型"
        list={packages}
        value={filters.packageId}
        onChange={(id) => onChange(pickCardPackage(filters, id, items))}
      />
      <OneOptionField
        label="卡项"
        placeholder={filters.packageId === null ? '会员卡卡项' : '该类型下的全部卡项'}
        title="选择会员卡卡项"
        clearLabel="全部卡项"
        list={{ ...types, options: types.options.filter(({ value }) => offered.includes(value)) }}
        value={filters.cardTypeId}
        onChange={(cardTypeId) => change({ cardTypeId })}
      />
    </>
  );
}

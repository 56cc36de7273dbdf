// What the lists of reviews and of complaints are filtered with.
import { useState } from 'react';

import { colors, IconButton } from '@/components/ui';
import {
  FilterEntry,
  OptionSheet,
  pickedNames,
  SearchField,
  useStadiumNames,
  type NamedOption,
} from '@/components/work/kit';
import * as reviewsApi from '@/lib/work/facades/reviewsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

interface Choice {
  value: number[];
  onChange: (ids: number[]) => void;
  single?: boolean;
}

interface ChoiceFilterProps extends Choice {
  name: string;
  options: NamedOption[];
  loading?: boolean;
}

export function ChoiceFilter({ name, options, loading, value, onChange, single }: ChoiceFilterProps) {
  const [open, setOpen] = useState(false);
  const all = `全部${name}`;
  const active = value.length > 0;
  const unnamed = single ? name : `${name} · ${value.length} 项`;
  return (
    <>
      <FilterEntry
        text={active ? pickedNames(options, value).join('、') || unnamed : all}
        active={active}
        count={single ? 0 : value.length}
        onPress={() => setOpen(true)}
        onClear={() => onChange([])}
      />
      <OptionSheet
        visible={open}
        title={single ? `选择${name}` : name}
        multiple={!single}
        clearLabel={all}
        options={options}
        loading={loading}
        value={value}
        onChange={onChange}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

export function StoreFilter(choice: Choice) {
  return (
    <ChoiceFilter
      {...choice}
      name="门店"
      options={[...useStadiumNames()].map(([id, name]) => ({ id, name }))}
    />
  );
}

const STAFF = {
  coaches: { name: '教练', request: reviewsApi.coaches },
  advisors: { name: '销售', request: reviewsApi.allAdvisors },
};

export function StaffFilter({ of, ...choice }: Choice & { of: keyof typeof STAFF }) {
  const { name, request } = STAFF[of];
  const { data, loading } = useWorkQuery(request, [], { cached: true });
  const options = (data ?? []).map((staff) => ({ id: staff.id, name: staff.name || `${name} #${staff.id}` }));
  return <ChoiceFilter {...choice} name={name} options={options} loading={loading} />;
}

export function MemberSearch({
  keyword,
  onSearch,
}: {
  keyword: string;
  onSearch: (keyword: string) => void;
}) {
  const [typed, setTyped] = useState(keyword);
  function search(wanted: string) {
    setTyped(wanted);
    onSearch(wanted);
  }
  return (
    <SearchField
      placeholder="姓名或手机号码查询会员"
      maxLength={100}
      value={typed}
      onChangeText={setTyped}
      onSearch={() => search(typed.trim())}
      right={
        !!keyword && (
          <IconButton
            icon="close-circle"
            label="清除搜索"
            size={20}
            color={colors.inkTertiary}
            onPress={() => search('')}
          />
        )
      }
    />
  );
}
